/*
 * Binds the remark row to the store: typed text goes straight into the remark signal, an emptied
 * row as an empty string, and the error set by the store's check goes as soon as the row gets the
 * focus.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { TextareaRowComponent } from '@app/ui-kit/forms/textarea-row.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { PerdiemStore } from '../perdiem.store';

@Component({
  selector: 'app-remark',
  template: `
    @let config = field();
    @if (config.isVisible) {
      <qel-textarea-row
        [field]="config"
        [maxLength]="config.maxLength"
        [text]="store.remark()"
        [error]="store.lacksRemark() ? ('fieldMandatory' | translate: config.libelleField) : null"
        (textChange)="store.remark.set($event ?? '')"
        (focusin)="store.lacksRemark.set(false)"
      />
    }
  `,
  imports: [TextareaRowComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class RemarkComponent {
  protected readonly store = inject(PerdiemStore);
  /**
   * The per diem must be loaded before this is rendered, since its field is read without a check.
   */
  protected readonly field = computed(() => this.store.perdiem()!.remarqueField);
}
