import { Injectable, inject } from '@angular/core';
import { type Observable, concatMap, firstValueFrom, from, map, switchMap, toArray } from 'rxjs';
import { isAccepted, isRefused } from '@app/core/http/refusal';
import type { Montant } from '@app/core/records';
import { EtatAvance, type EtapeSaisieAvance } from '@app/domain/advances/advances.records';
import { isDroppedFromAdvance } from '@app/domain/approval/circuit-rules';
import type { Signataire } from '@app/domain/approval/workflow.records';
import { AvanceValidationService } from '../avance-validation.service';
import { AvancesService } from '../avances.service';
import { TOUTES } from '../toutes-avances';

/** A step, and who may sign it. What goes back to the back-end is the step alone. */
export interface EtapeAvecCandidats {
  etape: EtapeSaisieAvance;
  candidats: Signataire[];
}

export interface CircuitAvance {
  etapes: EtapeAvecCandidats[];
  montant: Montant;
}

/** An approval may need nobody. */
const ETATS = [EtatAvance.Attente, EtatAvance.AttenteGestAvance, EtatAvance.Validee, EtatAvance.Indefini];

/** The way of the request that was saved last to its approvers. */
@Injectable()
export class CircuitAvanceService {
  private readonly avances = inject(AvancesService);
  private readonly validation = inject(AvanceValidationService);

  /** The requests there were before the try that had no answer, where they could be had. */
  private before?: readonly number[];
  /** The last try had no answer: it may have arrived. */
  private isDoubtful = false;

  /** Asks for the candidates of one step after the other. */
  load(): Observable<CircuitAvance> {
    this.isDoubtful = false;
    const withCandidates = (etape: EtapeSaisieAvance) =>
      this.validation.signataires(etape.numero).pipe(map((candidats) => ({ etape, candidats })));
    return this.validation.etapes().pipe(
      switchMap(({ etapes }) => from(etapes).pipe(concatMap(withCandidates), toArray())),
      switchMap((etapes) => this.validation.montantSaisieAvanceEnCours().pipe(map((montant) => ({ etapes, montant })))),
    );
  }

  /** Hands the request in, unless an earlier try did whose answer got lost. */
  async submit(etapes: readonly EtapeSaisieAvance[]): Promise<void> {
    if (!this.isDoubtful) this.before = await this.requests().catch(() => undefined);
    else if (this.before && (await this.requests()).some((id) => !this.before!.includes(id))) return;
    const complete = etapes.map((etape) => ({ ...etape, isUtile: !isDroppedFromAdvance(etape, etapes) }));
    try {
      isAccepted(await firstValueFrom(this.validation.save(complete)));
      this.isDoubtful = false;
    } catch (error) {
      this.isDoubtful = !isRefused(error);
      throw error;
    }
  }

  private async requests(): Promise<number[]> {
    const { data } = await firstValueFrom(this.avances.getAvances(TOUTES, ETATS));
    return data.map(({ id }) => id);
  }
}
