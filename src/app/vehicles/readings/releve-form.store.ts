/*
 * Holds the reading between the fields that edit it and the form that saves it. `start` fills it
 * from an existing reading, and `record` turns it into what the back-end takes.
 */
import { Injectable, signal } from '@angular/core';
import type { ReleveCompteur, SaisieReleveCompteur } from '@app/domain/vehicles/releve-compteur.records';
import { readDecimal, writeDecimal } from '@app/ui-kit/forms/decimal';

/** A reading as the user enters or corrects it. */
@Injectable()
export class ReleveFormStore {
  /**
   * Stays 0 for a new reading; `start` puts the id of the one to correct.
   */
  private idReleve = 0;
  readonly date = signal<string | null>(null);
  /** As typed. */
  readonly releve = signal<string | null | undefined>('');
  /**
   * The fields clear both marks on input; nothing in the store sets them.
   */
  readonly isDateMissing = signal(false);
  readonly isReleveMissing = signal(false);

  start({ idReleve, dateReleve, nbReleve }: ReleveCompteur): void {
    this.idReleve = idReleve;
    this.date.set(dateReleve);
    this.releve.set(writeDecimal(nbReleve));
  }

  /** NaN while there is none. */
  get nbReleve(): number {
    // Reads the signal, so a computed value that uses this getter follows the typing.
    return readDecimal(this.releve());
  }

  record<Vehicule extends SaisieReleveCompteur['vehicule']>(vehicule: Vehicule): SaisieReleveCompteur {
    // Call it only once a date is set and the number is valid: neither is checked here, and NaN
    // would go out as the number.
    return {
      vehicule,
      idReleve: this.idReleve,
      date: this.date()!,
      releve: this.nbReleve,
      error: { date: false, releve: false },
    };
  }
}
