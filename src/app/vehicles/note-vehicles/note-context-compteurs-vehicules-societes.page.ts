/*
 * Lists the vehicles of a note and opens the readings of the one chosen. A note id makes the user
 * an approver, which changes the request, the way onward and the help message. When the error
 * input is present, the loaded detail is also handed to the readings service, which from then on
 * keeps track of the vehicles across pages: choosing one takes it off that list, and the row marks
 * are asked from the service. The load must therefore come before either.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import { HelpMessagesService } from '@app/core/help/help-messages.service';
import { Loaded } from '@app/core/http/loaded';
import { BadgeColor } from '@app/domain/format/state-texts';
import type { DetailCompteursNote, VehiculeSociete } from '@app/domain/vehicles/releve-compteur.records';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { NoteReturn, noteOfApprover } from '../readings/note-return';
import { VehicleRowComponent } from '../readings/vehicle-row.component';

const HELP = 'help-message-compteurs-vehicules';
const READINGS = '/expense-common/note-context-saisie-compteur';

/**
 * The list mixes two kinds of item, and the "in" test picks out those that carry an idReleve. An
 * id of 0 does not count as stored, nor does a missing or empty list.
 */
const hasStoredReading = ({ listeRelevesOuFraisSuiviKm }: VehiculeSociete): boolean =>
  !!listeRelevesOuFraisSuiviKm?.some((item) => 'idReleve' in item && item.idReleve > 0);

/** The company vehicles of a note. Its owner completes their readings, its approver looks at them. */
@Component({
  selector: 'app-note-context-compteurs-vehicules-societes',
  templateUrl: './note-context-compteurs-vehicules-societes.page.html',
  styleUrl: './note-context-compteurs-vehicules-societes.page.scss',
  providers: [NoteReturn],
  imports: [
    AlertComponent,
    BackToolbarComponent,
    BadgeComponent,
    BandeauTravaillerPourComponent,
    IonContent,
    IonHeader,
    IonSkeletonText,
    LoadFailedComponent,
    TranslateOneOrManyPipe,
    TranslatePipe,
    VehicleRowComponent,
  ],
})
export class NoteContextCompteursVehiculesSocietesPage {
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly help = inject(HelpMessagesService);
  private readonly nav = inject(NavController);
  private readonly noteReturn = inject(NoteReturn);

  /** For an approver; the owner means his present note. */
  readonly idNote = input(undefined, { transform: noteOfApprover });
  /** There, whatever it says, when readings are missing. */
  readonly error = input<string>();

  protected readonly listeVehicules = new Loaded<DetailCompteursNote>();
  /**
   * The same vehicle may stand in the list more than once: ids 4, 4 and 7 count as 2. The count is
   * 0 while nothing is loaded.
   */
  protected readonly nbVehicule = computed(
    () => new Set(this.listeVehicules.value()?.data.vehicules.map(({ id }) => id)).size,
  );
  /**
   * Starts as read, so the message does not flash up before the answer about it is known.
   */
  protected readonly helpMessageChecked = signal(true);
  protected readonly BadgeColor = BadgeColor;

  ionViewWillEnter(): void {
    void this.load();
    void this.loadHelp();
  }

  ionViewWillLeave(): void {
    this.listeVehicules.drop();
  }

  protected async load(): Promise<void> {
    const idNote = this.idNote();
    const detail = await this.listeVehicules.load(
      idNote ? this.compteurs.getNoteDetailControleur(idNote) : this.compteurs.getNoteDetail(),
    );
    // Compared with undefined because an empty error text still counts as present. A load that
    // gives no detail leaves the service's list untouched.
    if (detail && this.error() !== undefined) this.compteurs.setListVehicules(detail);
  }

  protected onBack(): void {
    void this.noteReturn.back(this.idNote(), this.listeVehicules.value()?.idNote);
  }

  protected async onCheckHelpMessage(): Promise<void> {
    // Set before the call, so the message goes away without waiting for the mark to be stored.
    this.helpMessageChecked.set(true);
    await this.help.markRead(HELP);
  }

  protected onSelectVehicule({ id }: VehiculeSociete): void {
    if (this.idNote()) {
      // An approver's address carries the note too: vehicle 12 in note 34 ends in "/12/34". The
      // state travels along so that the way back is not lost on the next page.
      void this.nav.navigateForward(`${READINGS}/${id}/${this.idNote()}`, { state: this.noteReturn.state });
      return;
    }
    // Must be done before leaving, and happens on opening the vehicle, whether or not a reading is
    // then saved.
    if (this.error() !== undefined) this.compteurs.removeFromlistVehicules(id);
    void this.nav.navigateForward(`${READINGS}/${id}`);
  }

  protected errChevron({ id }: VehiculeSociete): boolean {
    // Without an error the service is not asked and the answer is true for any vehicle.
    return this.error() === undefined || this.compteurs.isVehiculeCompteurValid(id);
  }

  /**
   * Three things must hold together: the note goes by month, the vehicle is the flagged default
   * one, and no stored reading is found for it. While the list is loading the first is unknown, so
   * nothing is reported missing.
   */
  protected hasMissingMonthlyCompteur(vehicule: VehiculeSociete): boolean {
    const isByMonth = this.listeVehicules.value()?.data.isNoteDateByMonth;
    return !!isByMonth && !!vehicule.isDefaultFlaggedVehicle && !hasStoredReading(vehicule);
  }

  private async loadHelp(): Promise<void> {
    // For an approver the message counts as read without the question being asked, as the right
    // side is skipped when a note id is there.
    this.helpMessageChecked.set(!!this.idNote() || (await this.help.isRead(HELP)));
  }
}
