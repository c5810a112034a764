import { Component, inject, signal } from '@angular/core';
import { FormGroup } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { ModalService } from '@app/core/overlays/modal.service';
import { chooseDate } from '../controls/dates/choose-date';
import { FormControlsModule } from '../controls/form-controls.module';
import { CheckRowComponent } from '../forms/check-row.component';
import { ChoiceRowComponent } from '../forms/choice-row.component';
import { SelectRowComponent } from '../forms/select-row.component';
import { TextRowComponent } from '../forms/text-row.component';
import { DatePipe } from '../pipes/format.pipes';
import { AMOUNT, FIELDS, FIGURES, GUESTS, RECEIPTS, VAT, ZONES } from './field-samples';

/** Every control of a server-described form, in each of its states. What the user enters stays where it is. */
@Component({
  selector: 'app-field-states',
  templateUrl: './field-states.component.html',
  styles: `
    h3 {
      margin: var(--space-5) 0 var(--space-2);
      font-size: var(--text-m);
    }
  `,
  imports: [
    CheckRowComponent,
    ChoiceRowComponent,
    DatePipe,
    FormControlsModule,
    IonButton,
    SelectRowComponent,
    TextRowComponent,
  ],
})
export class FieldStatesComponent {
  private readonly modals = inject(ModalService);

  protected readonly form = new FormGroup({ zu: new FormGroup({}) });
  /** Controls that share a name with others live in a form of their own. */
  protected readonly withReceipts = new FormGroup({});
  protected readonly fields = FIELDS;
  protected readonly amount = AMOUNT;
  protected readonly figures = FIGURES;
  protected readonly guests = GUESTS;
  protected readonly receipts = RECEIPTS;
  protected readonly vat = VAT;
  protected readonly zones = ZONES;
  protected readonly isRoundTrip = signal(false);
  protected readonly choices = ['Texte', 'Choisi'].map((text) => ({ value: text, text }));
  protected readonly text = signal<string | null | undefined>('Texte');
  protected readonly invalid = signal<string[] | null>(null);
  protected readonly moment = signal('2025-03-14T18:00');

  /** As a journey asks for its start, which may not lie after its end. */
  protected async chooseMoment(): Promise<void> {
    const { data, role } = await chooseDate(this.modals, {
      presentation: 'date-time',
      value: this.moment(),
      max: '2025-03-20T18:00',
      doneText: 'ok',
    });
    if (role === 'select' && data) this.moment.set(data);
  }
}
