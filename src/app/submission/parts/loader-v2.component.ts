import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import type { TextKey } from '@app/core/texts/text-key';
import { LoaderComponent } from '@app/ui-kit/widgets/loader.component';

/** Covers the page while its status says so, for a minute at most. */
@Component({
  selector: 'qel-loader-v2',
  template: `
    @if (status()) {
      <qel-loader stays [value]="message()" />
    }
  `,
  imports: [LoaderComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class LoaderV2Component {
  readonly message = input<TextKey>('');
  readonly status = input(false);
}
