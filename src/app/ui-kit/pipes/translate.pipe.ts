import { Pipe, PipeTransform, inject } from '@angular/core';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';

/** Not pure: a text on screen follows the language. */
@Pipe({ name: 'translate', pure: false })
export class TranslatePipe implements PipeTransform {
  private readonly service = inject(TranslateService);

  transform(key: TextKey | null | undefined, ...args: unknown[]): string {
    return key ? this.service.translate(key, ...args) : '';
  }
}

/** A label before its value, or before what follows in the template. */
@Pipe({ name: 'labelled', pure: false })
export class LabelledPipe implements PipeTransform {
  private readonly service = inject(TranslateService);

  transform(label: TextKey, value?: string): string {
    return this.service.labelled(label, value);
  }
}
