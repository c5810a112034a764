import { Injectable, inject, signal } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { type None, whole } from '@app/core/http/whole';
import { checkCompteurVehicule } from './check-compteur-vehicule';
import type {
  DetailCompteurVehicule,
  DetailCompteurVehiculeSansContext,
  DetailCompteursNote,
  NbVehiculesNote,
  ResultatReleveCompteur,
  SaisieReleveCompteur,
  VehiculeSociete,
} from './releve-compteur.records';

const VEHICULES: None<DetailCompteursNote> = { data: { vehicules: [] } };

/**
 * The odometers of company vehicles. While the user completes the readings of a note, it holds the vehicles that he has
 * not been to yet, so that the note can show that some are left.
 */
@Injectable({ providedIn: 'root' })
export class ReleveCompteurService {
  private readonly api = inject(ApiService);
  private readonly held = signal<{ idNote: number; vehicules: VehiculeSociete[] } | null>(null);

  constructor() {
    inject(ContextService).userChange$.subscribe(() => this.cleanList());
  }

  /** Of the note in entry that the back-end takes for the present one. */
  getNoteDetail(): Observable<DetailCompteursNote> {
    return this.api.get('expense/relevecompteur/note/detail').pipe(whole(VEHICULES));
  }

  getNoteDetailControleur(idNote: number): Observable<DetailCompteursNote> {
    return this.api.get(url`expense/relevecompteur/note/${idNote}/detail`).pipe(whole(VEHICULES));
  }

  getNoteDetailByVehicule(idVehicule: number): Observable<DetailCompteurVehicule> {
    return this.api.get(url`expense/relevecompteur/note/detail-vehicule/${idVehicule}`);
  }

  getNoteDetailByVehiculeControleur(idVehicule: number, idNote: number): Observable<DetailCompteurVehicule> {
    return this.api.get(url`expense/relevecompteur/note/detail-vehicule/${idVehicule}/${idNote}`);
  }

  /** Outside any note. */
  getDetailByVehiculeControleur(idVehicule: number): Observable<DetailCompteurVehiculeSansContext> {
    return this.api.get(url`expense/relevecompteur/vehicule/${idVehicule}/detail`).pipe(whole({ data: [] }));
  }

  getNbVehicule(idNote: number): Observable<NbVehiculesNote> {
    return this.api.get(url`expense/relevecompteur/${idNote}/countVehicules`);
  }

  getListVehicule(): Observable<{ data: VehiculeSociete[] }> {
    return this.api.get('expense/relevecompteur/mescompteurs').pipe(whole({ data: [] }));
  }

  save(releve: SaisieReleveCompteur): Observable<ResultatReleveCompteur> {
    return this.api.post('expense/relevecompteur', releve);
  }

  saveControleur(releve: SaisieReleveCompteur, idNote: number): Observable<ResultatReleveCompteur> {
    return this.api.post(url`expense/relevecompteur/note/${idNote}/releve/save`, releve);
  }

  delete(idReleve: number, idVehicule: number): Observable<ResultatReleveCompteur> {
    return this.api.post('expense/relevecompteur/delete', { idReleve, vehicule: { id: idVehicule } });
  }

  setListVehicules({ idNote, data }: DetailCompteursNote): void {
    this.held.set({ idNote, vehicules: data.vehicules });
  }

  /** To be called with each note that opens: what is left to do for one must not mark another. */
  enterNote(idNote: number): void {
    if (this.held()?.idNote !== idNote) this.cleanList();
  }

  cleanList(): void {
    this.held.set(null);
  }

  /** Takes out one entry of the vehicle, the last. */
  removeFromlistVehicules(idVehicule: number): void {
    this.held.update((held) => {
      const last = held?.vehicules.map(({ id }) => id).lastIndexOf(idVehicule);
      return held && { ...held, vehicules: held.vehicules.filter((_, index) => index !== last) };
    });
  }

  /** Asks for the held vehicles anew, after an expense was deleted. Without an answer they stay as they are. */
  async update(): Promise<void> {
    const idNote = this.held()?.idNote;
    if (idNote === undefined) return;
    const detail = await firstValueFrom(this.getNoteDetailControleur(idNote)).catch((error: unknown) =>
      console.error('odometers not updated', error),
    );
    // The user may have left the note in the meantime.
    if (detail && this.held()?.idNote === idNote) this.setListVehicules(detail);
  }

  isVehiculeCompteurValid(idVehicule: number): boolean {
    const vehicule = this.held()?.vehicules.find(({ id }) => id === idVehicule);
    return !vehicule || checkCompteurVehicule(vehicule);
  }

  allCompteursValid(): boolean {
    return this.held()?.vehicules.every(checkCompteurVehicule) ?? true;
  }

  /** Class of the icon that leads to the odometers. */
  errCompteurColor(): string {
    return this.allCompteursValid() ? '' : 'errDanger';
  }

  /** Class of the menu that holds this icon. */
  errCompteurColorMenu(): string {
    return this.allCompteursValid() ? '' : 'errDangerMenu';
  }
}
