/*
 * Gives the profile pages their data and sends back what they change, each method being one call
 * to the back-end. Three of the reads go through orNothing and answer with an empty page when they
 * fail; the other calls leave errors to their caller. The service keeps no state, so a page that
 * needs the values after a save has to read them again.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, catchError, of } from 'rxjs';
import { ApiService, SOON } from '@app/core/http/api.service';
import { type ApiResult, type PagedResult, emptyPage } from '@app/core/http/envelopes';
import { url } from '@app/core/http/url';
import { type None, whole } from '@app/core/http/whole';
import type { CodeLibelle } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';
import type { SaisieReferencesBancaires } from './banque.records';
import type { InfosPersos, InfosPros, SaisieInfoPerso, SaisieInfoPro } from './coordonnees.records';
import type { Delegation, SaisieDelegation, SauvegardeDelegation } from './delegation.records';
import type { IdentiteProfil, SaisieProfil } from './profil.records';
import type {
  ListeVehiculesPersonnels,
  SaisieVehiculePersonnel,
} from '@app/domain/vehicles/vehicule-personnel.records';

/** What the camera button does: 0 puts the photo into the receipts, 1 into a note. */
export type ActionPhoto = 0 | 1;

/** Shown in place of a record that could not be loaded. */
type Nothing = PagedResult<never>;

/** One month of a vehicle's mileage. */
export interface SuiviKm {
  annee: number;
  mois: number;
  kmsPrev: number;
  kmsReel: number;
}

/**
 * The same pattern serves the lists of delegations and the lookup by id, wrapped in an array
 * because both answer with one.
 */
const DELEGATION: None<Delegation> = { personneRemplacant: { nom: '', prenom: '' } };

/** The user's profile. */
@Injectable({ providedIn: 'root' })
export class ProfilService {
  private readonly api = inject(ApiService);

  getProfilSaisie(): Observable<SaisieProfil | Nothing> {
    return this.orNothing('common/profil/saisie');
  }

  /**
   * An array on success and a page object after a failure, so Array.isArray tells the two apart.
   */
  getLangages(): Observable<CodeLibelle[] | Nothing> {
    return this.orNothing('common/langue');
  }

  getInfoPersoSaisie(): Observable<SaisieInfoPerso | Nothing> {
    return this.orNothing('common/profil/infopersosaisie');
  }

  /**
   * Called without an argument it still sends a body, { value: false }.
   */
  postReferencesBancairesSaisie(value = false): Observable<SaisieReferencesBancaires> {
    return this.api.post('common/profil/referencesbancairessaisie', { value });
  }

  /** Empty when the bank cannot be told from the account number. */
  getBicFromIban(iban: string): Observable<string> {
    // The account number travels in the body and so stays out of the request's path.
    return this.api.post('common/profil/referencesbancairessaisie/deductionBic', { value: iban });
  }

  saveProfilSaisie(profil: IdentiteProfil): Observable<ApiResult> {
    return this.api.post('common/profil/save', profil);
  }

  /**
   * The contact page and the bank page share this call, and the body has contact, address and bank
   * references together: each page must also fill in the parts that it does not edit.
   */
  saveInfosPersos(infos: InfosPersos): Observable<ApiResult> {
    return this.api.post('common/profil/saveinfospersos', infos);
  }

  /**
   * Unlike getInfoPersoSaisie, a failure here reaches the caller as an error.
   */
  getInfoProsSaisie(): Observable<SaisieInfoPro> {
    return this.api.get('common/profil/infospros/saisie');
  }

  saveInfosPros(infos: InfosPros): Observable<ApiResult> {
    return this.api.post('common/profil/infospros/save', infos);
  }

  /** Withdraws the consent to the terms of use. */
  refuseCGU(): Observable<{ result: boolean }> {
    return this.api.get('auth/cgu/refuse');
  }

  vehiculePersoSaisie(id: number): Observable<SaisieVehiculePersonnel> {
    return this.api.get(url`common/profil/vehiculeperso/saisie/${id}`);
  }

  getVehiculesPerso(): Observable<ListeVehiculesPersonnels> {
    return this.api.get('common/profil/vehiculeperso/list').pipe(whole({ vehicules: [{ autresPersonnes: [] }] }));
  }

  hasVehiculesPerso(): Observable<boolean> {
    return this.api.get('common/profil/hasVehiculesPerso');
  }

  /** The parts: VEHICULE, the vehicle as JSON text, and FILE, its registration document. */
  saveVehiculePerso(vehicule: FormData): Observable<{ success: boolean; errors?: { lib: TextKey }[] | null }> {
    // A refusal can arrive as an ordinary value, with success false and text keys in errors, so an
    // answer alone does not mean that the vehicle was saved.
    return this.api.post('common/profil/vehiculeperso/save', vehicule);
  }

  getSuiviKms(idVehicule: number): Observable<SuiviKm[]> {
    return this.api.get(url`common/suivikm/${idVehicule}`).pipe(whole([]));
  }

  /** True for those that the user gave. */
  getDelegations(donnees: boolean): Observable<Delegation[]> {
    return this.api.get(url`common/profil/delegations-donnees/${donnees}`).pipe(whole([DELEGATION]));
  }

  /**
   * Answers with a list although a single id is asked for: the caller takes the element out and
   * has to allow for an empty list.
   */
  getDelegationById(id: number | string): Observable<Delegation[]> {
    return this.api.get(url`common/profil/delegation-donnee/${id}`).pipe(whole([DELEGATION]));
  }

  /** 0 for a new delegation. */
  getDelegationSaisie(id: number | string): Observable<SaisieDelegation> {
    return this.api.get(url`common/profil/delegation/saisie/${id}`);
  }

  /**
   * The rights are told apart by place alone, so droitsDonnes must keep the order of the groups
   * and boxes that getDelegationSaisie gave: droitsDonnes[1][0] is the first box of the second
   * group.
   */
  saveDelegation(delegation: SauvegardeDelegation): Observable<unknown> {
    return this.api.post('common/profil/delegation/save', delegation);
  }

  refuserAccesProfil(id: number | string): Observable<unknown> {
    return this.api.get(url`common/profil/delegation/refuser-acces-profil/${id}`);
  }

  autoriserAccesProfil(id: number | string): Observable<unknown> {
    return this.api.get(url`common/profil/delegation/autoriser-acces-profil/${id}`);
  }

  getAllowDeleg(): Observable<boolean> {
    return this.api.get('common/profil/allow-deleg');
  }

  /**
   * 0 is a real choice and null is none, so compare with null instead of testing for truth.
   */
  getActionPhoto(): Observable<ActionPhoto | null> {
    return this.api.get('users/get-action-photo');
  }

  setActionPhoto(actionPhoto: ActionPhoto): Observable<unknown> {
    return this.api.post('users/set-action-photo', { actionPhoto });
  }

  /** The four digits of the lock, empty while the user has not chosen any. */
  getCodeSecu(): Observable<string> {
    return this.api.get('common/profil/codesecu/saisie', SOON);
  }

  /**
   * The code goes as a bare text, not inside an object as in setActionPhoto. As a text it keeps
   * its leading zeros: "0042" would be 42 as a number.
   */
  saveCodeSecu(code: string): Observable<ApiResult> {
    return this.api.post('common/profil/codesecu/save', code);
  }

  /**
   * Turns a failure of whatever kind into a value, so the subscriber's error handler does not run
   * for it. Callers have to recognise the empty page by its shape before they read any field.
   */
  private orNothing<T>(path: string): Observable<T | Nothing> {
    return this.api.get<T>(path).pipe(
      catchError((error: unknown) => {
        // The error goes no further than this, so the log is where its cause can still be found.
        console.error(path, error);
        // Emits once and completes, so that firstValueFrom resolves here instead of rejecting.
        return of(emptyPage<never>());
      }),
    );
  }
}
