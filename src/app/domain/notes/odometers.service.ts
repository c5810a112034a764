/*
 * Finds the odometer page that suits a note and navigates to it. The counter type alone can settle
 * that; otherwise the back-end is asked how many vehicles the note has.
 */
import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { Refusal, accepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import type { ValeursMenuNote } from './notes.modals';

const VEHICLES = '/expense-common/note-context-compteurs-vehicules-societes';

/** The way from a note to the odometers of its company vehicles. */
@Injectable({ providedIn: 'root' })
export class OdometersService {
  private readonly actions = inject(ActionService);
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly nav = inject(NavController);

  async open({ idNote, typeCompteur = 0 }: ValeursMenuNote): Promise<void> {
    // Types 2 and 3 go to the list without a request; 0, 1 or a missing type ask first. Without a
    // page, the user stays where he is.
    const page = typeCompteur > 1 ? VEHICLES : await this.actions.run(() => this.pageOf(idNote), 'errServer');
    if (page) await this.nav.navigateForward(page);
  }

  /** Straight to the readings where there is only one vehicle. */
  private async pageOf(idNote: number): Promise<string> {
    const data = accepted(await firstValueFrom(this.compteurs.getNbVehicule(idNote)));
    // A count of 0 is treated like missing data: there is no page to go to.
    if (!data?.count) throw new Refusal();
    if (data.count === 1) return `/expense-common/note-context-saisie-compteur/${data.idVehicule}`;
    // With two or more vehicles the list opens, and "/erreur/1" is added when not all readings are
    // valid.
    return this.compteurs.allCompteursValid() ? VEHICLES : `${VEHICLES}/erreur/1`;
  }
}
