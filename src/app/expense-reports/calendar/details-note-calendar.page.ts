/*
 * Shows the expenses of one note a month at a time and lets them be opened, copied, deleted or
 * decided on, as far as the origin allows. Entering the view loads the store, and the signals here
 * derive title, marked days and days of absence from what it holds. The name of the open month
 * links the calendar to the list below it. After a deletion the store is corrected first and read
 * again afterwards. Leaving the view releases the store's data, so each entry starts with a fresh
 * load.
 */
import { Component, computed, inject, input, numberAttribute, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import { ContextService } from '@app/core/context/context.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { NoteDecisionService } from '@app/domain/approval/note-decision.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { FormatService } from '@app/domain/format/format.service';
import { dayOf } from '@app/domain/format/local-date';
import type { Frais } from '@app/domain/notes/frais.records';
import { OriginCalendaire } from '@app/domain/notes/notes.records';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { DecisionFooterComponent } from '@app/ui-kit/approval/decision-footer.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { DatePipe } from '@app/ui-kit/pipes/format.pipes';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { FraisDeletionService } from '@app/domain/notes/frais-deletion.service';
import { MonthCalendarComponent } from './month-calendar.component';
import { MonthFraisComponent, isDuplicableInCalendar } from './month-frais.component';
import { NoteCalendarStore } from './note-calendar.store';

const { ControleDetailNote, ReadOnlyDetailNote, SaisieDetailNote } = OriginCalendaire;

/**
 * Being a set, it holds a day once however many expenses fall on it, and the calendar can look up
 * each cell directly.
 */
const daysOf = (frais: readonly Frais[]): ReadonlySet<string> =>
  new Set(frais.map(({ dateFrais }) => dayOf(dateFrais)));

/** The expenses of a note, month by month. */
@Component({
  selector: 'app-details-note-calendar',
  templateUrl: './details-note-calendar.page.html',
  styleUrl: './details-note-calendar.page.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    DatePipe,
    DecisionFooterComponent,
    IonContent,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    LoadFailedComponent,
    MonthCalendarComponent,
    MonthFraisComponent,
  ],
  providers: [NoteCalendarStore],
})
export class DetailsNoteCalendarPage {
  readonly idNote = input.required({ transform: numberAttribute });
  /**
   * Turned into a number because the comparisons with the enum below are strict. Text that is no
   * number becomes NaN, which equals none of the origins, so the page is then neither entry nor
   * control.
   */
  readonly origin = input.required<OriginCalendaire, unknown>({ transform: numberAttribute });
  /** Its month opens first. */
  readonly idFrais = input(0, { transform: (id: unknown) => numberAttribute(id, 0) });

  private readonly compteurs = inject(ReleveCompteurService);
  private readonly context = inject(ContextService);
  private readonly decision = inject(NoteDecisionService);
  private readonly deletion = inject(FraisDeletionService);
  private readonly dialogs = inject(DialogService);
  private readonly format = inject(FormatService);
  private readonly nav = inject(NavController);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly translate = inject(TranslateService);
  protected readonly calendar = inject(NoteCalendarStore);

  /** The name of the month that is open; only one is. */
  protected readonly opened = signal('');
  protected readonly isEntry = computed(() => this.origin() === SaisieDetailNote);
  protected readonly isControl = computed(() => this.origin() === ControleDetailNote);
  /**
   * Empty until the note is there. The number of the note, the count of expenses and, except under
   * control, the type of the note are joined by " - "; empty parts are dropped first so that no
   * separator is left hanging.
   */
  protected readonly title = computed(() => {
    const note = this.calendar.note();
    if (!note) return '';
    const count = this.format.formatOneOrMany(this.calendar.frais().length, 'nbFraisSingle', 'nbFrais');
    const parts = [`${this.translate.translate('numero')}${note.numeroPiece}`, count];
    return (this.isControl() ? parts : [...parts, note.typeNote.libelle]).filter(Boolean).join(' - ');
  });
  /**
   * While nothing is open the name is '', which no month bears, so the list is empty rather than
   * undefined.
   */
  private readonly frais = computed(
    () => this.calendar.months().find(({ name }) => name === this.opened())?.frais ?? [],
  );
  protected readonly tagged = computed(() => daysOf(this.frais()));
  /** Days on which the user was away; of somebody else, only the expenses tell. */
  protected readonly disabled = computed(() => {
    // Read-only notes count as the user's own only if the user logged in is also the one being
    // worked for. Otherwise the days come from the expenses of the open month that carry absences,
    // per diems left out.
    const isOwn = this.isEntry() || (this.origin() === ReadOnlyDetailNote && this.context.userLogIsUserUsed());
    const absences = this.context.user()?.userLog?.absences ?? [];
    return isOwn
      ? new Set(absences.map(({ absenceDate }) => dayOf(absenceDate)))
      : daysOf(this.frais().filter((frais) => frais.absences?.length && !frais.isPerdiem));
  });

  /**
   * Ionic keeps a page alive beneath those pushed onto it, so this runs on each return too, and
   * changes made further on show up.
   */
  async ionViewWillEnter(): Promise<void> {
    this.compteurs.enterNote(this.idNote());
    await this.load();
  }

  ionViewWillLeave(): void {
    this.calendar.leave();
  }

  protected async load(): Promise<void> {
    // A failed load ends here. Going on would find no months and send the user back as if the note
    // had no expenses.
    if (!(await this.calendar.load(this.idNote(), this.origin()))) return;
    const months = this.calendar.months();
    // With months January and March and an expense of March asked for, March opens. An id that no
    // expense has, such as the default 0, gives the earliest month, as the store sorts them.
    const month = months.find(({ frais }) => frais.some(({ id }) => id === this.idFrais())) ?? months[0];
    // No month means no expense at all, and then there is nothing to show here.
    if (month) this.opened.set(month.name);
    else await this.onBack();
  }

  /**
   * The origin decides the page returned to: for note 12 it is /expense-controle/note/12 under
   * control, /expense-saisie/note/12 during entry and /expense-saisie/note-readonly/12 otherwise.
   */
  protected async onBack(): Promise<void> {
    this.compteurs.cleanList();
    const note = this.isControl()
      ? '/expense-controle/note'
      : `/expense-saisie/${this.isEntry() ? 'note' : 'note-readonly'}`;
    await this.nav.navigateBack(`${note}/${this.idNote()}`, { replaceUrl: true });
  }

  protected async onSelectFrais({ id, isDepensePerso }: Frais): Promise<void> {
    if (isDepensePerso) return;
    await this.nav.navigateForward(`/expense-saisie/note/${this.idNote()}/frais/${id}/${this.origin()}`);
  }

  /**
   * The swipe is offered on each row during entry, even where no copy can be made, so the refusal
   * has to be explained here.
   */
  protected async dupliquerFrais(frais: Frais): Promise<void> {
    if (isDuplicableInCalendar(frais)) await this.preload.preloadFormDupliquerCalendaire(this.idNote(), frais.id);
    else await this.dialogs.alert({ message: this.translate.translate('alerteDuplicationImpossible') });
  }

  /**
   * Only a cancelled question leaves all as it was. An outcome other than 'deleted' keeps the row
   * for now but still reads the note again, so the list ends up as the back-end has it.
   */
  protected async onDeleteFrais(frais: Frais): Promise<void> {
    const outcome = await this.deletion.askAndDelete(this.idNote(), frais.id);
    if (outcome === 'cancelled') return;
    // A reload keeps the old rows until its answer comes, so without this the deleted one would
    // linger.
    if (outcome === 'deleted') this.calendar.remove(frais);
    if (!this.calendar.frais().length) return this.onBack();
    await this.calendar.reload(this.idNote(), this.origin());
    // Asked after the reload, so that it is the fresh list that tells whether mileage expenses
    // remain.
    if (this.calendar.frais().some(({ isSaisieKm }) => isSaisieKm)) await this.compteurs.update();
  }

  protected async onApprouver(): Promise<void> {
    // The note must have been loaded: the assertion does not check it. The result of the approval
    // is handed to leaveDecided, as with a refusal below.
    await this.decision.leaveDecided(this.decision.approve(this.calendar.note()!));
  }

  protected async onRefuser(): Promise<void> {
    await this.decision.leaveDecided(this.decision.refuse(this.calendar.note()!));
  }
}
