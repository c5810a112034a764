/*
 * Turns exceeded limits into the rows shown by the grouped list, and opens the dialogs that go
 * with them. Limits of a note and limits of an expense arrive in records with different field
 * names; `ofNote` and `ofFrais` map both to the same `LimitRow`, sharing `excess` for the amount
 * or count gone over. The id put into a row is the one `detailsLimites` later needs to open its
 * detail.
 */
import { Injectable, inject } from '@angular/core';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { detailsLimiteCumul } from '@app/domain/approval/approval.modals';
import { type LimiteCumul, type LimiteCumulFrais, TypeLimiteCumul } from '@app/domain/approval/limits.records';
import { FormatService } from '@app/domain/format/format.service';
import type { LimitRow } from './limit-groups.component';

/** What the lists of limits have in common. */
@Injectable({ providedIn: 'root' })
export class LimitsService {
  private readonly dialogs = inject(DialogService);
  private readonly format = inject(FormatService);
  private readonly modals = inject(ModalService);
  private readonly translate = inject(TranslateService);

  /**
   * Keeps the order and number of the limits; grouping by type is left to the list.
   */
  ofNote(limites: readonly LimiteCumul[]): LimitRow[] {
    return limites.map((limite) => this.rowOfNote(limite));
  }

  ofFrais(limites: readonly LimiteCumulFrais[]): LimitRow[] {
    return limites.map((limite) => this.rowOfFrais(limite));
  }

  /** Opens what is behind a limit. */
  async detailsLimites(idLimiteVal: number): Promise<void> {
    // The key has the same name as the input of the detail screen, which loads its limit by this
    // id.
    await this.modals.open(detailsLimiteCumul, { idLimiteVal });
  }

  /** Says why the note cannot go on. */
  async alertBloquantes(count: number): Promise<void> {
    // The count only chooses and fills the header; the message is the same for one or several.
    await this.dialogs.alert({
      header: this.format.formatOneOrMany(count, 'limitesEnCumulBloquantesSingle', 'limitesEnCumulBloquantes'),
      message: this.translate.translate('limitesCumulBloquantesMessage'),
    });
  }

  /**
   * The period is always listed, the excess only when there is one to tell. A limit 'Meals'
   * without an axis is labelled 'Meals - ' followed by the text of 'aucunAxe'.
   */
  private rowOfNote(limite: LimiteCumul): LimitRow {
    const { label, montant, codeDevise, nbLimite, periode, typePeriodLimC, valeurAxe } = limite;
    const excess = this.excess(limite.typeLimiteCumul, nbLimite, montant, codeDevise);
    return {
      idLimite: limite.idLimCVal,
      type: limite.typeDepasLimC,
      label: `${label} - ${valeurAxe || this.translate.translate('aucunAxe')}`,
      details: [
        this.translate.labelled(
          'periode',
          `${this.format.formatTypePeriodeLimiteEnCumul(typePeriodLimC)} (${periode})`,
        ),
        ...(excess ? [this.translate.translate('wkfDepassDe', excess)] : []),
      ],
    };
  }

  private rowOfFrais(limite: LimiteCumulFrais): LimitRow {
    const { depassementMontant, depassementNombre, typeLimiteEnCumul } = limite;
    // The amount may be missing altogether; the empty object then leaves `montant` and `devise`
    // undefined instead of throwing.
    const { montant, devise } = depassementMontant ?? {};
    const excess = this.excess(typeLimiteEnCumul, depassementNombre, montant, devise?.code);
    return {
      idLimite: limite.idLimiteEnCumulVal,
      type: limite.typeDepassement,
      label: limite.libelle,
      details: excess ? [this.translate.translate('wkfDepassDe', excess)] : [],
    };
  }

  /** By how much; nothing for limits that count neither expenses nor money. */
  private excess(type: TypeLimiteCumul, count: number, amount?: number, currency?: string | null): string {
    // A count of 0 becomes '0', which is a non-empty text, so its line is still shown.
    // `Occurrence` and `Aucun` end in the empty text and get no such line.
    if (type === TypeLimiteCumul.Nombre) return String(count);
    return type === TypeLimiteCumul.Montant ? this.format.formatCurrency(amount, currency) : '';
  }
}
