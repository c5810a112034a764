/*
 * Offers two cards, for notes and for receipts, and returns the chosen one as the data of the
 * modal. The actionPhoto input seeds the choice, a tap on a card replaces it, and the options are
 * computed again from it. Confirming sends the choice to the profile and closes the modal;
 * OnBoardService.checkFirstTimeCamera then reads the data to decide what becomes of the photo.
 */
import { Component, computed, inject, linkedSignal, input } from '@angular/core';
import { OwnWindow } from '@app/core/overlays/own-window';
import { type ActionPhoto, ProfilService } from '@app/domain/people/profil.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ButtonCheckComponent, type ButtonCheckData, TypeIconButtonCheckbox } from './button-check.component';
import { OnboardCardComponent } from './onboard-card.component';

/** Lets the user choose what the camera button of the home page does. */
@Component({
  selector: 'qel-onboard-modal',
  template: `
    <qel-onboard-card
      image="assets/icon/camera.svg"
      title="boutonAppareilPhoto"
      button="confirmer"
      [disabled]="chosen() === undefined"
      (submitted)="onSubmit()"
    >
      <p class="muted">{{ 'actionBoutonAppareilPhoto' | translate }}</p>
      <div class="choices" role="radiogroup" [attr.aria-label]="'boutonAppareilPhoto' | translate">
        @for (option of options(); track option.icon) {
          <qel-button-check [data]="option" (onSelected)="updateButtonCheckbox(option.icon)" />
        }
      </div>
    </qel-onboard-card>
  `,
  styles: `
    .choices {
      display: grid;
      gap: var(--space-3);
      margin-top: var(--space-4);
    }
  `,
  imports: [ButtonCheckComponent, OnboardCardComponent, TranslatePipe],
})
export class OnboardModalComponent {
  readonly actionPhoto = input<ActionPhoto>();

  private readonly ownWindow = inject(OwnWindow);
  private readonly profil = inject(ProfilService);

  /**
   * Writable, yet tied to the input: a tap overrides the value here without touching the input,
   * and a new input value would replace the tapped one.
   */
  protected readonly chosen = linkedSignal(this.actionPhoto);
  /**
   * Both flags come from one comparison, so exactly one card is selected: with chosen at 0
   * (justif) the flags are false, true; with 1 (note) they are true, false. The objects are new
   * after each change, but the template tracks them by icon and keeps its elements.
   */
  protected readonly options = computed((): ButtonCheckData[] => {
    const toReceipts = this.chosen() === TypeIconButtonCheckbox.justif;
    return [
      {
        title: 'ajouterDansMaNote',
        description: 'creerUnFraisImmediatement',
        icon: TypeIconButtonCheckbox.note,
        isSelected: !toReceipts,
      },
      {
        title: 'ajouterDansMesJustificatifs',
        description: 'creerUnFraisPlusTard',
        icon: TypeIconButtonCheckbox.justif,
        isSelected: toReceipts,
      },
    ];
  });

  protected updateButtonCheckbox(icon: TypeIconButtonCheckbox): void {
    this.chosen.set(icon);
  }

  protected onSubmit(): void {
    const actionPhoto = this.chosen();
    // Compared with undefined because 0 is a real choice, justif; a test for truthiness would drop
    // it.
    if (actionPhoto === undefined) return;
    // The photo goes where the user said, whether or not the setting could be saved.
    this.profil.setActionPhoto(actionPhoto).subscribe({ error: (error) => console.warn('setting not saved', error) });
    // Closes without waiting for the save. No role is passed: checkFirstTimeCamera goes by the
    // data, where 0 or 1 counts as a decision.
    void this.ownWindow.close(actionPhoto);
  }
}
