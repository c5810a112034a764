import { ChangeDetectionStrategy, Component, ViewEncapsulation, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ControlErrorComponent } from './control-error.component';
import { FieldRowBase } from './field-row-base';

/** A value that is chosen elsewhere; the whole row opens the choice. */
@Component({
  selector: 'qel-choice-row',
  template: `
    <div class="qel-item" [class.is-mandatory]="isMandatory()" [class.has-error]="!!error()">
      <div class="body">
        <span class="label" [id]="labelId">{{ label() }}</span>
        <button
          type="button"
          class="value whole-row"
          aria-haspopup="dialog"
          [id]="inputId"
          [attr.aria-labelledby]="labelId + ' ' + inputId"
          [attr.aria-describedby]="error() ? line.id : null"
          (click)="choose.emit()"
        >
          {{ text() }}
        </button>
      </div>
      <ion-icon name="chevron-forward" color="primary" aria-hidden="true" />
      <qel-control-error #line [text]="error()" />
    </div>
  `,
  styleUrl: './field-box.scss',
  encapsulation: ViewEncapsulation.None,
  imports: [ControlErrorComponent, IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChoiceRowComponent extends FieldRowBase {
  readonly text = input<string | null>();
  readonly choose = output();
}
