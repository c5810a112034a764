/*
 * Makes the HTTP calls around the submission of a note: reading its steps and who may sign them,
 * checking the note, posting the completed steps and following them afterwards. It keeps no state
 * and imposes no order, so running the checks before `soumettre` is up to the caller. The
 * `SaisieWorkflow` that `etapes` delivers is also the type that `soumettre` takes.
 */
import { Injectable, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { whole } from '@app/core/http/whole';
import { type Frais, FRAIS } from '@app/domain/notes/frais.records';
import type {
  EtapeWorkflow,
  ResultatSoumission,
  SaisieWorkflow,
  Signataire,
  VerificationCompteurs,
  VerificationVehiculesPerso,
  VirementStatutRefBank,
} from './workflow.records';

/** Sends a note to its approvers, and tells how far it has come. */
@Injectable({ providedIn: 'root' })
export class ExpenseSaisieWorkflowService {
  private readonly api = inject(ApiService);

  etapes(idNote: number): Observable<SaisieWorkflow> {
    return this.api.get(url`expense-saisie-workflow/etapes/${idNote}`).pipe(whole({ etapes: [] }));
  }

  /** Who may approve the step of that number. */
  signataires(idNote: number, numero: number): Observable<Signataire[]> {
    return this.api.get(url`expense-saisie-workflow/signataires/${idNote}/${numero}`).pipe(whole([]));
  }

  soumettre(idNote: number, model: SaisieWorkflow): Observable<ResultatSoumission> {
    // The note's id travels in the body beside the model, which is why this address has no `url`
    // tag.
    return this.api.post('expense-saisie-workflow/save', { idNote, model });
  }

  /** The expenses that may not go without a receipt. */
  fraisJustifs(idNote: number): Observable<Frais[]> {
    return this.api.get(url`expense-saisie-workflow/fraisJustifs/${idNote}`).pipe(whole([FRAIS]));
  }

  /**
   * Like the two checks below, this hands on the answer without `whole`, so no defaults are given
   * for its fields.
   */
  isNoteBlockedBeforeSendingToControl(idNote: number): Observable<VirementStatutRefBank> {
    return this.api.get(url`expense-saisie-workflow/checkNoteBeforeControl/${idNote}`);
  }

  checkVehiculesPerso(idNote: number): Observable<VerificationVehiculesPerso> {
    return this.api.get(url`expense-saisie-workflow/check-vehicules-perso/${idNote}`);
  }

  compteursKm(idNote: number): Observable<VerificationCompteurs> {
    return this.api.get(url`expense-saisie-workflow/checkNoteCompteursKm/${idNote}`);
  }

  /** What has become of a note that was submitted. */
  etapesNote(idNote: number): Observable<EtapeWorkflow[]> {
    // A bare list of steps, whereas `etapes` wraps its list in an object.
    return this.api.get(url`expense/note/${idNote}/workflow/etapes`).pipe(whole([]));
  }
}
