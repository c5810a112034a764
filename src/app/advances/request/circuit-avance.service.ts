import { Injectable, inject } from '@angular/core';
import { type Observable, concatMap, from, map, of, switchMap, toArray } from 'rxjs';
import { EnteredRecord } from '@app/core/http/entered-record';
import { isAccepted } from '@app/core/http/refusal';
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

const { Attente, AttenteGestAvance, Indefini, Refusee, Validee } = EtatAvance;

/** The way of the request that was saved last to its approvers. */
@Injectable()
export class CircuitAvanceService {
  private readonly avances = inject(AvancesService);
  private readonly validation = inject(AvanceValidationService);

  private readonly request = new EnteredRecord();

  /** Asks for the candidates of one step after the other. */
  load(): Observable<CircuitAvance> {
    // Whatever becomes of the others meanwhile, they stay among them.
    const requests = this.avances
      .getAvances(TOUTES, [Attente, AttenteGestAvance, Validee, Refusee, Indefini])
      .pipe(map(({ data }) => data));
    this.request.open(0, requests);
    const withCandidates = (etape: EtapeSaisieAvance) =>
      this.validation.signataires(etape.numero).pipe(map((candidats) => ({ etape, candidats })));
    return this.validation.etapes().pipe(
      switchMap(({ etapes }) => from(etapes).pipe(concatMap(withCandidates), toArray())),
      switchMap((etapes) => this.validation.montantSaisieAvanceEnCours().pipe(map((montant) => ({ etapes, montant })))),
    );
  }

  /** Hands the request in. */
  async submit(etapes: readonly EtapeSaisieAvance[]): Promise<void> {
    const complete = etapes.map((etape) => ({ ...etape, isUtile: !isDroppedFromAdvance(etape, etapes) }));
    const sent = this.validation.save(complete).pipe(
      map(isAccepted),
      map(() => 0),
    );
    // What was handed in can't be changed any more.
    await this.request.save(() => sent, of);
  }
}
