/*
 * Shows the VAT lines held in the config and turns each wish of the user into an event. Nothing is
 * stored here: lines, the "without" state and the right to add are all computed from the config,
 * so they change when the parent passes in a new one.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { DialogService } from '@app/core/overlays/dialog.service';
import { writeDecimal } from '@app/ui-kit/forms/decimal';
import { ControlErrorComponent } from '@app/ui-kit/forms/control-error.component';
import { EntryDirective } from '@app/ui-kit/forms/entry.directive';
import { FigureDirective } from '@app/ui-kit/forms/figure.directive';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import type { LigneTva, TvaConfig } from '@app/domain/expense-form/champs.records';
import { hasTauxRestant } from './rates';

/** The VAT of a receipt, a line for each rate. It tells every wish; the lines change with the back-end's answer. */
@Component({
  selector: 'qel-form-tva',
  templateUrl: './form-tva.component.html',
  styleUrl: './form-tva.component.scss',
  imports: [ControlErrorComponent, EntryDirective, FigureDirective, IonButton, IonIcon, TranslatePipe],
})
export class FormTvaComponent {
  private readonly dialogs = inject(DialogService);

  readonly config = input.required<TvaConfig>();
  readonly qelAddTauxTVA = output();
  readonly qelChangeTauxTVA = output<{ newIdTaux: number; oldIdTaux: number }>();
  readonly qelChangeMontantTVA = output<{ value: string; idTaux: number }>();
  readonly qelDeleteTauxTVA = output<number>();

  protected readonly writeDecimal = writeDecimal;
  protected readonly lignes = computed(() => this.config().value.tauxChoisis ?? []);
  /**
   * True for exactly one line with rate 0, whether as number or text; no line at all is not
   * "without".
   */
  protected readonly isWithout = computed(() => this.lignes().length === 1 && Number(this.lignes()[0]!.valeur) === 0);
  protected readonly canAdd = computed(() => this.config().isModifiable && hasTauxRestant(this.config().value));

  /**
   * Offers the known rates as buttons and emits the old id with the new one, so that the receiver
   * can find the line to change.
   */
  protected async onChangeTauxTVA({ idTaux }: LigneTva): Promise<void> {
    // Entries with an id of 0 or below can't be chosen; with no rates at all, just the cancel
    // button is left.
    const rates = (this.config().value.taux ?? []).filter(({ id }) => id > 0);
    await this.dialogs.choose({
      buttons: [
        ...rates.map(({ id, valeur }) => ({
          text: `${writeDecimal(valeur)} %`,
          handler: () => this.qelChangeTauxTVA.emit({ newIdTaux: id, oldIdTaux: idTaux }),
        })),
        { text: 'Annuler', role: 'cancel' },
      ],
    });
  }
}
