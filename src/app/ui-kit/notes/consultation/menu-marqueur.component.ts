/*
 * Offers a single entry that switches the mark of an expense: release when it is on hold, hold in
 * any other case. The choice is sent through the approval service, and the answer closes the
 * popover with its data and a role, which the button that opened it reads to tell success from
 * refusal. The ids and the current status come in as inputs.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { untilAnswered } from '@app/core/http/or-stored';
import { accepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { ExpenseControleFraisService } from '@app/domain/approval/expense-controle-frais.service';
import { StatutMarqueur } from '@app/domain/notes/frais.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/**
 * "as const" keeps the labels as literal types rather than plain strings, so they can still be
 * checked as text keys.
 */
const HOLD = { statut: StatutMarqueur.EnAttente, icon: 'hourglass', label: 'marquerEnAttente' } as const;
const RELEASE = { statut: StatutMarqueur.Vu, icon: 'bookmark', label: 'enleverMarqueur' } as const;

/** Puts an expense on hold, or back among those that were only seen. Leaves with the new mark. */
@Component({
  selector: 'app-menu-marqueur',
  template: `
    <ion-list lines="none">
      <ion-item button [detail]="false" (click)="onSetMarqueur(entry().statut)">
        <ion-icon slot="start" aria-hidden="true" [name]="entry().icon" />
        <ion-label>{{ entry().label | translate }}</ion-label>
      </ion-item>
    </ion-list>
  `,
  imports: [IonIcon, IonItem, IonLabel, IonList, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuMarqueurComponent {
  /**
   * Left undefined for an expense that has no mark yet.
   */
  readonly marqueur = input<StatutMarqueur>();
  readonly idNote = input.required<number>();
  readonly idFrais = input.required<number>();

  private readonly actions = inject(ActionService);
  private readonly frais = inject(ExpenseControleFraisService);
  private readonly ownWindow = inject(OwnWindow);

  /**
   * Only EnAttente leads to a release; a status of Vu or none at all offers the hold.
   */
  protected readonly entry = computed(() => (this.marqueur() === StatutMarqueur.EnAttente ? RELEASE : HOLD));

  protected async onSetMarqueur(statut: StatutMarqueur): Promise<void> {
    // Saving, closing and checking the answer form one action, so an error in any of these steps
    // reaches the action service.
    await this.actions.run(async () => {
      // If this throws, the lines below are skipped and the popover is not closed from here.
      const answer = await untilAnswered(this.frais.updateMarqueur(this.idNote(), this.idFrais(), statut));
      // Closes before accepted looks at the answer, so the menu is left after a refusal too. The
      // role then is "cancel", which keeps the opener from taking the data for a new mark.
      await this.ownWindow.close(answer.data, answer.success ? 'success' : 'cancel');
      accepted(answer);
    });
  }
}
