import { ChangeDetectionStrategy, Component, computed, input, model } from '@angular/core';
import { IonInput } from '@ionic/angular/ion-input';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import type { ConfigPS, ProfessionPS, RecherchePS } from '@app/domain/expense-form/invites.records';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { specialitiesOf, withErrors } from './criteria';

type TextName = 'psSurname' | 'psFirstname' | 'psEstab' | 'psPostCode' | 'psCity' | 'psNumRpps';

interface Field {
  readonly label: TextKey;
  readonly text?: TextName;
  readonly error?: keyof RecherchePS['error'];
}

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
  imports: [IonInput, IonSelect, IonSelectOption, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class CriteriaFormComponent {
  readonly criteria = model.required<RecherchePS>();
  readonly config = input.required<ConfigPS>();
  /** The data are entered: some are mandatory, and the number of the directory is not among them. */
  readonly isEntry = input(false);

  protected readonly fields = computed(() => (this.isEntry() ? FIELDS.slice(0, -1) : FIELDS));
  protected readonly specialitiesFilter = computed(() => specialitiesOf(this.config(), this.criteria().psJob));

  protected change(change: Partial<RecherchePS>): void {
    this.criteria.update((criteria) => ({ ...criteria, ...change }));
  }

  protected onText(name: TextName, text: string | null | undefined): void {
    this.change({ [name]: text ?? '' });
  }

  protected onChangePSJob(psJob: ProfessionPS | null): void {
    const { error } = this.criteria();
    this.change({ psJob, psSpeciality: null, error: { ...error, profession: false } });
  }

  protected onLeave(field?: keyof RecherchePS['error']): void {
    if (!field || !this.isEntry()) return;
    const { error } = this.criteria();
    this.change({ error: { ...error, [field]: withErrors(this.criteria()).error[field] } });
  }
}
