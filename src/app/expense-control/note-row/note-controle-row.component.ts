/*
 * Turns a note into what its row in a list shows: colours, a line with the date, waiting times and
 * labelled facts. These are computed signals over the two inputs, so a new note refreshes them
 * without any call. A decided note has neither waiting times nor the person's code. Tapping,
 * refusing and approving go out as events without a payload, and the parent that supplied the note
 * acts on them.
 */
import { ChangeDetectionStrategy, Component, booleanAttribute, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import type { NoteAControler } from '@app/domain/approval/control.records';
import { TypeDepassement } from '@app/domain/approval/type-depassement';
import { FormatService } from '@app/domain/format/format.service';
import { EtatNote } from '@app/domain/notes/notes.records';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { APPROVE_OPTION, REFUSE_OPTION, SwipeRowComponent } from '@app/ui-kit/lists/swipe-row.component';
import { CurrencyFormatPipe, EtatNoteFormatPipe } from '@app/ui-kit/pipes/format.pipes';

/**
 * Partial because other levels of overrun have no colour: looking them up gives undefined, and
 * overrunColor passes that on.
 */
const OVERRUN_COLORS: Readonly<Partial<Record<TypeDepassement, string>>> = {
  [TypeDepassement.Bloquant]: 'danger',
  [TypeDepassement.Avertissant]: 'caution',
};

/** A note in an approver's lists: waiting for his decision, or decided. */
@Component({
  selector: 'app-note-controle-row',
  templateUrl: './note-controle-row.component.html',
  styleUrls: ['../../ui-kit/lists/rows.scss', './note-controle-row.component.scss'],
  imports: [BadgeComponent, CurrencyFormatPipe, EtatNoteFormatPipe, IonIcon, SwipeRowComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class NoteControleRowComponent {
  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  readonly note = input.required<NoteAControler>();
  /**
   * With booleanAttribute the bare attribute isDecided in a parent's template counts as true.
   */
  readonly isDecided = input(false, { transform: booleanAttribute });
  readonly tap = output();
  readonly refuse = output();
  readonly approve = output();

  protected readonly APPROVE = APPROVE_OPTION;
  protected readonly REFUSE = REFUSE_OPTION;
  protected readonly EtatNote = EtatNote;

  protected readonly overrunColor = computed(() => OVERRUN_COLORS[this.note().depasLimites]);
  protected readonly badgeColor = computed(() => this.format.formatEtatNoteToBadgeColor(this.note().etat));
  protected readonly date = computed(() => {
    const { aff, dateImputation, typeAffichageDateSurNote } = this.note();
    const date = this.format.formatDateImputation(dateImputation, typeAffichageDateSurNote);
    // Trimming serves the test alone: a blank aff leaves just the date, and any other is appended
    // as it came.
    return aff?.trim() ? `${date} - ${aff}` : date;
  });

  /** Since the note was submitted, and since it reached this approver where that is not the same. */
  protected readonly waits = computed(() => {
    // With 5 days since submission and 2 since arrival, both entries appear. With 5 and 5 the
    // second would repeat the first and is left out. A duration of 0 gives no entry, because since
    // returns an empty array for it.
    const { dureeAttenteFormate, dureeRemiseFormate } = this.note();
    const isLater = dureeAttenteFormate !== dureeRemiseFormate;
    return this.isDecided()
      ? []
      : [
          ...this.since(dureeRemiseFormate, 'time-outline', 'remiseControleDepuis1Jour', 'remiseControleDepuisXJours'),
          ...(isLater
            ? this.since(
                dureeAttenteFormate,
                'hourglass-outline',
                'attenteControleDepuis1Jour',
                'attenteControleDepuisXJours',
              )
            : []),
        ];
  });

  protected readonly chips = computed(() => {
    const note = this.note();
    const { code, codeSoc } = note.personne;
    // An absent destination becomes an empty string so that its length can be tested; a single
    // character is not enough to be shown.
    const destination = note.missionDestination ?? '';
    // Lines whose condition fails leave a falsy value, which the filter below removes, so the
    // remaining facts keep this order. The supplementary file needs both its display flag and a
    // value.
    const facts = [
      destination.length > 1 && this.translate.labelled('voyage', destination),
      note.libelleService && this.translate.labelled('service', this.format.formatService(note.serviceAnal)),
      note.dossier1 && this.translate.labelled('dossier1', this.format.formatDossier(note.dossier1)),
      note.affichageDossierSuppletifControleur &&
        note.dossierSuppletif &&
        this.translate.labelled('dossierSuppletif', this.format.formatDossier(note.dossierSuppletif)),
    ].filter((fact) => !!fact);
    // The person's code accompanies other facts and never stands alone: with no facts, the length
    // 0 ends the chain and the empty list is returned. Otherwise code A1 in company 10 reads 'A1
    // (10)', or just 'A1' without a company.
    const person = facts.length && !this.isDecided() && code && (codeSoc ? `${code} (${codeSoc})` : code);
    return person ? [...facts, this.translate.labelled('code', person)] : facts;
  });

  /**
   * Returns an array so that callers can spread it, empty for zero or fewer days. One day takes
   * the singular text and 4 days the plural one, with the number passed to the translation.
   */
  private since(days: number, icon: string, one: TextKey, many: TextKey): { icon: string; text: string }[] {
    return days > 0 ? [{ icon, text: this.translate.translate(days === 1 ? one : many, days) }] : [];
  }
}
