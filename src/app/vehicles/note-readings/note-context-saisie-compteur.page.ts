/*
 * Shows the readings of one vehicle within a note and serves two kinds of user, told apart by
 * whether a note id is given. With an id the detail is requested for that note and the rights of
 * the approver are loaded beside it; without one the request names the vehicle alone. The rights
 * and the id together decide what may be edited. Changes go through a modal form or the readings
 * service and end in a fresh load.
 */
import { Component, computed, inject, input, numberAttribute } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { Loaded } from '@app/core/http/loaded';
import { DialogService } from '@app/core/overlays/dialog.service';
import { type ModalResult, ModalService } from '@app/core/overlays/modal.service';
import type { DroitsSignataire } from '@app/domain/approval/control.records';
import { ExpenseControleNotesService } from '@app/domain/approval/expense-controle-notes.service';
import type { DetailCompteurVehicule, ReleveCompteur } from '@app/domain/vehicles/releve-compteur.records';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { ListEdgeComponent } from '@app/ui-kit/lists/list-edge.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { UniteDistanceFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { NoteReturn, noteOfApprover } from '../readings/note-return';
import { ReadingsService } from '../readings/readings.service';
import { RelevesComponent } from '../readings/releves.component';
import { NoteContextSaisieCompteurFormComponent } from './note-context-saisie-compteur-form.component';

/** An approver of this kind may correct readings. */
const CORRIGE_RELEVES = 9;

/** The readings of a company vehicle in a note, which its owner keeps and its approver looks at. */
@Component({
  selector: 'app-note-context-saisie-compteur',
  templateUrl: './note-context-saisie-compteur.page.html',
  providers: [NoteReturn],
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    FormPlaceholderComponent,
    IonButton,
    IonContent,
    IonHeader,
    IonIcon,
    ListEdgeComponent,
    RelevesComponent,
    TranslatePipe,
    UniteDistanceFormatPipe,
  ],
})
export class NoteContextSaisieCompteurPage {
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly controle = inject(ExpenseControleNotesService);
  private readonly dialogs = inject(DialogService);
  private readonly modals = inject(ModalService);
  private readonly noteReturn = inject(NoteReturn);
  private readonly readings = inject(ReadingsService);

  readonly idVehicule = input.required({ transform: numberAttribute });
  /** For an approver; the owner means his present note. */
  readonly idNote = input(undefined, { transform: noteOfApprover });

  protected readonly model = new Loaded<DetailCompteurVehicule>();
  /**
   * Stays empty for an owner, whose rights are not requested.
   */
  private readonly user = new Loaded<DroitsSignataire>();
  /**
   * A plate AB-123-CD with the make "Make" gives "AB-123-CD (Make)". Without a make the brackets
   * go too, and before the detail is there the title is empty.
   */
  protected readonly title = computed(() => {
    const vehicule = this.model.value()?.vehicule;
    return vehicule ? `${vehicule.numPlaque}${vehicule.marque ? ` (${vehicule.marque})` : ''}` : '';
  });
  /**
   * An owner gets "all" at once. An approver starts with "none" while his rights are on their way
   * or if they do not come, and moves to "first" only if his kind matches the constant above.
   */
  protected readonly editable = computed(() => {
    if (!this.idNote()) return 'all';
    return this.user.value()?.typeControleFrais === CORRIGE_RELEVES ? 'first' : 'none';
  });

  ionViewWillEnter(): void {
    void this.load();
    // Not awaited, so the readings and the rights load side by side and may arrive in either
    // order; the computed value above settles once the rights are in.
    if (this.idNote()) void this.user.load(this.controle.signataire());
  }

  /**
   * Both go together, so the rights found on one visit are not carried into the next.
   */
  ionViewWillLeave(): void {
    this.model.drop();
    this.user.drop();
  }

  protected load(): Promise<unknown> {
    // A missing id and an id of 0 both lead to the owner's request, the same test by which the
    // editing rule and the loading of rights tell the two users apart.
    const [idVehicule, idNote] = [this.idVehicule(), this.idNote()];
    return this.model.load(
      idNote
        ? this.compteurs.getNoteDetailByVehiculeControleur(idVehicule, idNote)
        : this.compteurs.getNoteDetailByVehicule(idVehicule),
    );
  }

  protected onBack(): void {
    // The loaded detail may still be absent when the user goes back early, hence the optional
    // access. Both ids are passed: the one from the address and the one from the detail.
    void this.noteReturn.back(this.idNote(), this.model.value()?.idNote);
  }

  protected async onReleverCompteur(releve: ReleveCompteur | null): Promise<void> {
    // The form gets its unit and document number from the loaded detail, so it must not be opened
    // before that is there.
    const { uniteDistance, numeroPiece, vehicule } = this.model.value()!;
    const { data }: ModalResult<{ save: boolean }> = await this.modals.show(NoteContextSaisieCompteurFormComponent, {
      vehicule,
      note: { uniteDistance, numeroPiece },
      releve,
      idNote: this.idNote(),
    });
    // A window dismissed without an answer has no data, which counts like "save: false": no
    // reload.
    if (data?.save) await this.dialogs.during(() => this.load());
  }

  protected async onDelete({ idReleve }: ReleveCompteur): Promise<void> {
    // The id of the vehicle comes from the loaded detail, so deleting too needs a finished load.
    await this.readings.delete(idReleve, this.model.value()!.vehicule.id, () => this.load());
  }
}
