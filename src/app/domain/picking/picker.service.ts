/*
 * Opens one of two modals and passes its result on: a searchable list for choices by name, a plain
 * one for receipts and card expenses. The methods for receipts and matches first settle their
 * list, given by the caller or fetched, and then go through pick.
 */
import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import type { JustifRapproche, JustifStocke, Justificatif } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { type PickerEntry, PickType } from './picker-entry';
import { picker, searchPicker } from './picking.modals';
import type { FraisCarte } from '@app/domain/cards/cartes.records';
import { ExpenseSaisieReleveCarteService } from '@app/domain/cards/expense-saisie-releve-carte.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService, type ModalResult } from '@app/core/overlays/modal.service';

/** Lets the user choose one item out of a list, from any screen. */
@Injectable({ providedIn: 'root' })
export class PickerService {
  private readonly dialogs = inject(DialogService);
  private readonly justifs = inject(JustifsService);
  private readonly modals = inject(ModalService);
  private readonly releveCarte = inject(ExpenseSaisieReleveCarteService);

  /**
   * The modal's key answers unknown, so the cast alone ties the result to the type of the entry's
   * items.
   */
  openPicker<T>(entry: PickerEntry<T>): Promise<ModalResult<T>> {
    return this.modals.open(searchPicker, { entry }) as Promise<ModalResult<T>>;
  }

  /** For the lists of receipts and card expenses, which are shown and not searched. */
  pick<T>(entry: PickerEntry): Promise<ModalResult<T>> {
    return this.modals.open(picker, { entry }) as Promise<ModalResult<T>>;
  }

  async pickSaisieJustifGed(
    idNote: number,
    justifs?: JustifStocke[] | null,
  ): Promise<ModalResult<{ type: number; justif: Justificatif }>> {
    // Only null or undefined leads to a request: an empty array from the caller is shown as it is.
    // When the request fails, the promise rejects and no modal opens.
    const value =
      justifs ?? (await this.dialogs.during(() => firstValueFrom(this.justifs.getJustifByDateDescAndNote(idNote))));
    return this.pick({ type: PickType.selectJustif, value, last: null, optional: false, idNote });
  }

  /** Offers the receipts that match a card expense. */
  async pickCorrespondanceCarteJustif(
    montant: number,
    devise: string,
    justifs?: JustifRapproche[] | null,
  ): Promise<ModalResult<JustifRapproche>> {
    // The search takes the amount alone; the currency goes to the picker, next to the receipts
    // found.
    const found = justifs ?? (await firstValueFrom(this.releveCarte.correspondanceJustif(montant)));
    const value = { montant, devise, justifs: found };
    return this.pick({ type: PickType.correspondanceCarteJustif, value, last: null, optional: false });
  }

  /** Offers the card expenses that match a receipt. */
  async pickCorrespondanceJustifCarte(
    montant: number,
    devise: string,
    frais?: FraisCarte[] | null,
  ): Promise<ModalResult<FraisCarte>> {
    // A list from the caller, even an empty one, spares the request.
    const found = frais ?? (await firstValueFrom(this.releveCarte.correspondanceFraisCarte(montant)));
    const value = { montant, devise, frais: found };
    return this.pick({ type: PickType.correspondanceJustifCarte, value, last: null, optional: false });
  }
}
