import { ChangeDetectionStrategy, Component, input, output, signal } from '@angular/core';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { RoundButtonComponent } from '@app/ui-kit/widgets/round-button.component';

export type NewJustif = 'photo' | 'pdf' | 'import';

/** The button that adds receipts, and the ways it offers. */
@Component({
  selector: 'qel-justif-actions',
  templateUrl: './justif-actions.component.html',
  styleUrl: './justif-actions.component.scss',
  imports: [IonFab, IonFabButton, IonIcon, RoundButtonComponent, TranslatePipe],
  host: { '(keydown.escape)': 'isOpen.set(false)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JustifActionsComponent {
  readonly activationPdfLigne = input(false);
  readonly importEnCours = input(false);
  readonly createJustifForm = output<NewJustif>();

  protected readonly isOpen = signal(false);

  protected choose(way: NewJustif): void {
    this.isOpen.set(false);
    this.createJustifForm.emit(way);
  }
}
