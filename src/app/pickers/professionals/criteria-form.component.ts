/*
 * Edits one criteria object that it shares with its parent through a two-way model. Each handler
 * builds a partial change and passes it to a single method, which merges it into a new object; the
 * lists of fields and choices are computed again from there. Error flags travel inside the same
 * object, so the parent sees them with the values.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, model } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import type { ConfigPS, ProfessionPS, RecherchePS, SpecialitePS } from '@app/domain/expense-form/invites.records';
import type { TextKey } from '@app/core/texts/text-key';
import { type Choice, SelectComponent } from '@app/ui-kit/forms/select.component';
import { TranslateService } from '@app/core/texts/translate.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { specialitiesOf, withErrors } from './criteria';

type TextName = 'psSurname' | 'psFirstname' | 'psEstab' | 'psPostCode' | 'psCity' | 'psNumRpps';

interface Field {
  readonly label: TextKey;
  readonly text?: TextName;
  /**
   * Set for the fields that are checked when an entry is left; without it, leaving the field
   * changes nothing.
   */
  readonly error?: keyof RecherchePS['error'];
}

/**
 * The order matters: rpps has to stay last, because an entry drops the last field by position. The
 * two fields without a text name, profession and savoirFaire, are choices.
 */
const FIELDS: readonly Field[] = [
  { label: 'nom', text: 'psSurname', error: 'nom' },
  { label: 'prenom', text: 'psFirstname', error: 'prenom' },
  { label: 'profession', error: 'profession' },
  { label: 'etablissement', text: 'psEstab' },
  { label: 'codePostal', text: 'psPostCode' },
  { label: 'ville', text: 'psCity' },
  { label: 'savoirFaire' },
  { label: 'rpps', text: 'psNumRpps' },
];

/** Takes a choice back; a value of null would be shown as chosen. */
const NONE = '';

/** What is known of a health professional: criteria of a search, or the data of one whom the directory lacks. */
@Component({
  selector: 'app-criteria-form',
  templateUrl: './criteria-form.component.html',
  styles: `
    :host {
      display: flex;
      flex-direction: column;
      gap: var(--space-4);
      padding: var(--space-4);
    }
  `,
  imports: [IonInput, SelectComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CriteriaFormComponent {
  private readonly translate = inject(TranslateService);

  readonly criteria = model.required<RecherchePS>();
  readonly config = input.required<ConfigPS>();
  /** The data are entered: some are mandatory, and the number of the directory is not among them. */
  readonly isEntry = input(false);

  protected readonly fields = computed(() => (this.isEntry() ? FIELDS.slice(0, -1) : FIELDS));
  protected readonly jobs = computed<Choice<ProfessionPS | typeof NONE>[]>(() => [
    ...this.config().jobs.map((job) => ({ value: job, text: job.libelle })),
    this.none(),
  ]);
  /**
   * Follows the chosen profession: with none, the specialities of all professions are offered.
   */
  protected readonly specialities = computed<Choice<SpecialitePS | typeof NONE>[]>(() => [
    ...specialitiesOf(this.config(), this.criteria().psJob).map((speciality) => ({
      value: speciality,
      text: `${speciality.code} - ${speciality.libelle}`,
    })),
    this.none(),
  ]);

  /**
   * Makes a new object instead of writing into the old one, since a signal given the same
   * reference would not notify its readers.
   */
  protected change(change: Partial<RecherchePS>): void {
    this.criteria.update((criteria) => ({ ...criteria, ...change }));
  }

  protected onText(name: TextName, text: string | null | undefined): void {
    this.change({ [name]: text ?? '' });
  }

  /**
   * NONE is an empty string, hence falsy, and becomes null. The speciality is dropped with each
   * change because it may belong to the former profession.
   */
  protected onChangePSJob(chosen: ProfessionPS | typeof NONE): void {
    const psJob = chosen || null;
    const { error } = this.criteria();
    this.change({ psJob, psSpeciality: null, error: { ...error, profession: false } });
  }

  /**
   * Takes over the flag of the field just left and no other. Leaving an empty surname marks nom,
   * while a first name not yet visited keeps its flag. A search has no mandatory fields, so it
   * stops at once.
   */
  protected onLeave(field?: keyof RecherchePS['error']): void {
    if (!field || !this.isEntry()) return;
    const { error } = this.criteria();
    this.change({ error: { ...error, [field]: withErrors(this.criteria()).error[field] } });
  }

  private none(): Choice<typeof NONE> {
    return { value: NONE, text: this.translate.translate('aucunune') };
  }
}
