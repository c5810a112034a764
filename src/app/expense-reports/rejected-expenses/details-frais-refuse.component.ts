/*
 * Loads the full record of a rejected expense and lets the user delete it or put it into a note.
 * The input carries the expense from which the id is taken; the details come into a loader that
 * the computed values read. The component is shown in a window of its own and closes it when going
 * back, after a deletion or after a successful integration. A step that was not carried out leaves
 * the window open.
 */
import { Component, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { Loaded } from '@app/core/http/loaded';
import { DialogService } from '@app/core/overlays/dialog.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { escapeHtml } from '@app/core/texts/html';
import { TranslateService } from '@app/core/texts/translate.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { BadgeColor } from '@app/domain/format/state-texts';
import { ExpenseSaisieFraisRefuseService } from '@app/domain/notes/expense-saisie-frais-refuse.service';
import type { FraisRefuse, ResumeFraisRefuse } from '@app/domain/notes/frais-refuse.records';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { CONSULTATION } from '@app/ui-kit/notes/consultation/consultation';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { IntoNoteService } from '../into-note.service';
import { RefusDeletionService } from './refus-deletion.service';

/** A rejected expense in full, from where it goes into a note again. Leaves with the role "delete" once it is deleted. */
@Component({
  selector: 'app-details-frais-refuse',
  templateUrl: './details-frais-refuse.component.html',
  styles: `
    .page-card p {
      margin: 0;
    }
  `,
  imports: [
    BackToolbarComponent,
    BadgeComponent,
    BandeauTravaillerPourComponent,
    CONSULTATION,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonToolbar,
    LoadFailedComponent,
    TranslatePipe,
  ],
})
export class DetailsFraisRefuseComponent {
  readonly frais = input.required<FraisRefuse>();
  /** 0 outside any note. */
  readonly idNote = input(0);

  private readonly deletion = inject(RefusDeletionService);
  private readonly dialogs = inject(DialogService);
  private readonly fraisRefuses = inject(ExpenseSaisieFraisRefuseService);
  private readonly intoNote = inject(IntoNoteService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly translate = inject(TranslateService);

  protected readonly BadgeColor = BadgeColor;
  /**
   * Holds the loaded record. It is filled by load(), which can be called again after a failure.
   */
  protected readonly model = new Loaded<ResumeFraisRefuse>();
  /**
   * Renames value to montant. The assertion holds only once the record is there, so the template
   * must not read this, nor refusedBy, before then.
   */
  protected readonly amount = computed(() => {
    const { devise, value: montant } = this.model.value()!.montantSaisi;
    return { devise, montant };
  });
  /** Simple markup, of which the names are no part. */
  protected readonly refusedBy = computed(() => {
    const infos = this.model.value()!.infosRefus;
    // Escaped because the result is treated as markup: a '<' in a name must appear as text. The
    // trim removes the space left over when the first or last name is empty.
    const name = (prenom: string, nom: string) => escapeHtml(`${prenom} ${nom}`.trim());
    const signataire = name(infos.persRefPrenom, infos.persRefNom);
    // One name is enough when nobody acted for the signatory. With idPersRef 7, an idPersLogRef of
    // 0 or 7 gives the signatory alone, while 9 goes on to the sentence with both names.
    if (!infos.idPersLogRef || infos.idPersLogRef === infos.idPersRef) return signataire;
    const acting = name(infos.persLogRefPrenom, infos.persLogRefNom);
    // The order matters: the person who acted comes first, then the one in whose name it was done.
    // Both are already escaped before they enter the translated text.
    return this.translate.translate('fraisRefusParAppDetail', acting, signataire);
  });

  /**
   * An Ionic hook rather than the constructor, where the required input could not be read yet.
   */
  ionViewWillEnter(): void {
    void this.load();
  }

  protected async load(): Promise<void> {
    // Wrapped so that the dialog service accompanies the whole load, from the request until the
    // model has settled.
    await this.dialogs.during(() => this.model.load(this.fraisRefuses.resume(this.frais().id)));
  }

  protected onBack(): void {
    void this.ownWindow.close();
  }

  protected async alertConfirmDelete(): Promise<void> {
    // The role is the second argument, and there is no data to pass first. It tells whoever opened
    // the window that the expense is gone; the other ways of closing here give no role.
    if (await this.deletion.delete(this.frais())) await this.ownWindow.close(undefined, 'delete');
  }

  protected async integrateFraisRefuse(): Promise<void> {
    const { id } = this.frais();
    // The idNote of the callback is the one that put() hands over, and hides the component's own
    // input. That input may be 0, so the preload must use the parameter.
    const isDone = await this.intoNote.put(this.idNote(), `/expense-saisie/saisie-note/0/refus/${id}`, (idNote) =>
      this.preload.preloadFraisRefuse(id, idNote),
    );
    // Closed without the role "delete", since the expense was put into a note and not deleted.
    if (isDone) await this.ownWindow.close();
  }
}
