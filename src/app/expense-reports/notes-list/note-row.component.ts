/*
 * Turns a note summary into the texts, colours and dates of a single row. Everything shown is
 * computed from the note input, so a new note object updates the row without further calls. The
 * row does not open or delete anything itself: it emits events without a value, and the parent
 * knows which note they concern.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslateService } from '@app/core/texts/translate.service';
import { TypeDepassement } from '@app/domain/approval/type-depassement';
import { FormatService } from '@app/domain/format/format.service';
import { EtatNote, type NoteResume } from '@app/domain/notes/notes.records';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { DELETE_OPTION, SwipeRowComponent } from '@app/ui-kit/lists/swipe-row.component';
import { CurrencyFormatPipe, DayPipe, EtatNoteFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/**
 * Partial on purpose: a state missing here gets no colour name from titleColor.
 */
const TITLE_COLORS: Readonly<Partial<Record<EtatNote, string>>> = {
  [EtatNote.AuControle]: 'dark',
  [EtatNote.ValideControle]: 'success',
  [EtatNote.Payee]: 'success',
};

/** One of the user's notes. Only those in entry can be deleted. */
@Component({
  selector: 'app-note-row',
  templateUrl: './note-row.component.html',
  styleUrls: ['../../ui-kit/lists/rows.scss', './note-row.component.scss'],
  imports: [BadgeComponent, CurrencyFormatPipe, DayPipe, EtatNoteFormatPipe, IonIcon, SwipeRowComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoteRowComponent {
  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  readonly note = input.required<NoteResume>();
  readonly tap = output();
  readonly delete = output();

  /**
   * Templates see only members of the class, so the enums are exposed as fields.
   */
  protected readonly EtatNote = EtatNote;
  protected readonly TypeDepassement = TypeDepassement;
  protected readonly remove = DELETE_OPTION;

  protected readonly isInEntry = computed(() => this.note().etat === EtatNote.EnSaisie);
  /**
   * A label that is just a dash would otherwise give two: '42 - -'. With '-' the title is '42 -',
   * with 'Standard' it is '42 - Standard'. The non-breaking space keeps the number and the dash on
   * the same line.
   */
  protected readonly title = computed(() => {
    const { aff, numeroPiece } = this.note();
    return `${numeroPiece}\u00a0${aff.trim() === '-' ? '-' : `- ${aff}`}`;
  });
  protected readonly titleColor = computed(() => TITLE_COLORS[this.note().etat] ?? '');
  protected readonly badgeColor = computed(() => this.format.formatEtatNoteToBadgeColor(this.note().etat));
  /**
   * The way the date is written depends on the note's own display type, so both values are passed
   * on.
   */
  protected readonly date = computed(() =>
    this.format.formatDateImputation(this.note().dateImputation, this.note().typeAffichageDateSurNote),
  );
  /** When it was decided, or paid if there was something to pay. */
  protected readonly decisionDate = computed(() => {
    // With mtAPayer at 0, a paid note falls back to dateCtrl. A refused note uses dateCtrl
    // whatever the amount.
    const { dateCtrl, datePaiementTraite, etat, mtAPayer } = this.note();
    return etat === EtatNote.Payee && mtAPayer ? datePaiementTraite : dateCtrl;
  });
  protected readonly chips = computed(() => {
    const { affichageDossierSuppletifCollab, dossier1, dossierSuppletif, idMission, objectif, serviceAnal } =
      this.note();
    // Holds the file itself when the note allows it to be shown, and a falsy value otherwise, so
    // one variable serves as both test and content.
    const extra = affichageDossierSuppletifCollab && dossierSuppletif;
    // Entries that do not apply come out falsy and are dropped by the filter, which keeps the
    // order of the rest. An idMission of 0 yields 0 and disappears, even with an objectif filled
    // in; an idMission of 5 yields the objectif.
    return [
      dossier1 && `${this.translate.translate('dossierZeph1')} ${this.format.formatDossier(dossier1)}`,
      extra && this.translate.labelled('dossierSuppletif', this.format.formatDossier(extra)),
      this.format.formatService(serviceAnal),
      idMission && objectif,
    ].filter(Boolean);
  });
}
