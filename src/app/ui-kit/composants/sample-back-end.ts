import type { FieldConfig } from '@app/core/forms/field-config';
import { Refusal } from '@app/core/http/refusal';

/** A field of the sample, in the order of the screen. */
export interface SampleField extends FieldConfig {
  name: string;
  control: 'text' | 'number' | 'checkbox' | 'textarea';
}

/** What is entered so is refused. */
const REFUSED = 'panne';

const field = (name: string, libelleField: string, more: Partial<SampleField> = {}): SampleField => ({
  name,
  control: 'text',
  value: null,
  libelleField,
  isVisible: true,
  isObligatoire: false,
  isModifiable: true,
  ...more,
});

/** Answers the changes of a form as a company's back-end does: with the whole form, and with its own idea of it. */
export class SampleBackEnd {
  private readonly values: Record<string, unknown> = { depart: 'Lille', distance: 218 };

  constructor(private readonly size: number) {}

  async change(name: string, value: unknown): Promise<SampleField[]> {
    await new Promise((resolve) => setTimeout(resolve, 300));
    if (value === REFUSED) throw new Refusal();
    this.values[name] = value;
    return this.form();
  }

  /** By car, the ticket goes, number plate and engine come, and the distance counts in whole kilometres. */
  form(): SampleField[] {
    const { voiture } = this.values as { voiture?: boolean };
    const distance = Number(`${this.values['distance'] as string}`.replace(',', '.'));
    const fields = [
      field('depart', 'Departure', { isObligatoire: true }),
      field('arrivee', 'Arrival', { isObligatoire: true, maxLength: 20 }),
      field('voiture', 'By car', { control: 'checkbox', value: false }),
      field('billet', 'Ticket number', { isVisible: !voiture }),
      field('plaque', 'Number plate', { isVisible: !!voiture, isObligatoire: true }),
      field('cylindree', 'Engine size', { isVisible: !!voiture }),
      field('distance', 'Distance (km)', { control: 'number', maxValue: 2000 }),
      field('remarque', 'Remark', { control: 'textarea' }),
    ];
    for (let number = fields.length + 1; number <= this.size; number++) {
      fields.push(field(`champ${number}`, `Field ${number}`, { maxLength: 50 }));
    }
    return fields.map((each) => ({
      ...each,
      value: each.name === 'distance' && voiture ? Math.round(distance) : (this.values[each.name] ?? each.value),
    }));
  }
}
