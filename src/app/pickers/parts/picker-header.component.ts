/*
 * Sets a back toolbar above the banner and passes the toolbar's back event on as its own output.
 * It does not navigate: the parent decides what back means, and projected content lands inside the
 * toolbar.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';

/** Title and way back of a picker. Buttons with slot="end" stand on the right. */
@Component({
  selector: 'app-picker-header',
  template: `
    <qel-back-toolbar [text]="title()" (back)="back.emit()"><ng-content /></qel-back-toolbar>
    <qel-bandeau-travailler-pour />
  `,
  imports: [BackToolbarComponent, BandeauTravaillerPourComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickerHeaderComponent {
  readonly title = input('');
  readonly back = output();
}
