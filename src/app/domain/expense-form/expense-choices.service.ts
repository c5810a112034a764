import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService, type ModalResult } from '@app/core/overlays/modal.service';
import type { FraisCarte } from '@app/domain/cards/cartes.records';
import { ExpenseSaisieReleveCarteService } from '@app/domain/cards/expense-saisie-releve-carte.service';
import { PickType } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import type { JustifRapproche, Justificatif, NaturesOcrChoix } from '@app/domain/receipts/documents.records';
import { pickNaturesOcr } from '@app/domain/receipts/receipts.modals';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import type { Nature } from '@app/domain/reference/reference.records';
import { FraisService } from './frais.service';

/**
 * What the expense form cannot do without when it starts from a receipt or a card expense: the other of the two, where
 * amounts match, and a nature. Null when the user turned back.
 */
@Injectable({ providedIn: 'root' })
export class ExpenseChoicesService {
  private readonly dialogs = inject(DialogService);
  private readonly filterData = inject(FilterDataService);
  private readonly frais = inject(FraisService);
  private readonly modals = inject(ModalService);
  private readonly pickers = inject(PickerService);
  private readonly releveCarte = inject(ExpenseSaisieReleveCarteService);

  async forReceipt(idNote: number, receipt: Justificatif | null) {
    const montant = receipt?.ocrMontant ?? 0;
    const frais = await this.dialogs.during(() => firstValueFrom(this.releveCarte.correspondanceFraisCarte(montant)));
    const line = frais.length
      ? await chosen(this.pickers.pickCorrespondanceJustifCarte(montant, receipt?.ocrDevise ?? '', frais))
      : null;
    const idNature = line?.nature?.id || (await this.chooseNature(idNote, receipt?.ocrGroupeNature));
    return idNature === null ? null : { idFraisCarte: line?.id ?? 0, idNature };
  }

  async forCardExpense(idNote: number, line: FraisCarte, justifs: JustifRapproche[]) {
    const receipt = justifs.length
      ? await chosen(this.pickers.pickCorrespondanceCarteJustif(amountOf(line), line.codeDevise ?? '', justifs))
      : null;
    const idNature = line.nature?.id || (await this.chooseNature(idNote, receipt?.ocrGroupeNature));
    return idNature === null
      ? null
      : { idDocGed: receipt?.gedDocId ?? 0, idHacienda: receipt?.haciendaId ?? 0, idNature };
  }

  pickNatureOcr(model: NaturesOcrChoix): Promise<ModalResult<Nature>> {
    return this.modals.open(pickNaturesOcr, { model }, { animated: false });
  }

  /**
   * Takes the only nature of the receipt's group, or asks. Null when the user turned back: without a group there is
   * nothing that the form could start from, while among those of a group it can offer the choice again (0).
   */
  private async chooseNature(idNote: number, group: string | null | undefined): Promise<number | null> {
    if (group) {
      const choice = await this.dialogs.during(() => firstValueFrom(this.frais.getNaturesOcrByCode(idNote, group)));
      const [only, ...others] = choice.naturesOcr?.natures ?? [];
      if (only) return (others.length ? await chosen(this.pickNatureOcr(choice)) : only)?.id ?? 0;
    }
    const nature = await chosen(
      this.pickers.openPicker<Nature>({
        type: PickType.Nature,
        value: null,
        last: [],
        filterFn: (term, page) => this.filterData.filterNatures(term, idNote, page),
      }),
    );
    return nature?.id ?? null;
  }
}

/** What was paid, in the currency of the purchase where it has one. */
export const amountOf = ({ montantDevise, montantTTC }: FraisCarte): number => montantDevise || montantTTC;

async function chosen<T>(closing: Promise<ModalResult<T>>): Promise<T | null> {
  const { data, role } = await closing;
  return role === 'select' ? (data ?? null) : null;
}
