/*
 * Saves and deletes odometer readings for the forms and lists that show them. Both ways run under
 * the action service, pass the answer through `check`, which turns a refusal into an error, and
 * can read the vehicle's list again to learn what the back-end really holds. What follows a
 * success, closing the form or reloading the list, is handed in by the caller.
 */
import { Injectable, inject } from '@angular/core';
import { defer, firstValueFrom, map } from 'rxjs';
import { Once, orGone } from '@app/core/http/or-stored';
import { Refusal } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import type {
  ReleveCompteur,
  ReleveOuFrais,
  ResultatReleveCompteur,
  SaisieReleveCompteur,
} from '@app/domain/vehicles/releve-compteur.records';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { knownText } from '../known-text';

/**
 * The usual way from an error code to the key of its text; a caller of `save` may give another.
 */
const lowerCase = (code: string): string => code.toLowerCase();
/**
 * `2024-03-05T14:30:00` becomes `2024-03-05T14:30`, so seconds do not count when two readings are
 * compared.
 */
const minuteOf = (date: string): string => date.slice(0, 16);

/** Saving and deleting odometer readings, in a note and outside. */
@Injectable({ providedIn: 'root' })
export class ReadingsService {
  private readonly actions = inject(ActionService);
  private readonly compteurs = inject(ReleveCompteurService);
  private readonly dialogs = inject(DialogService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /**
   * One instance serves all forms, as the service itself exists once in the application.
   */
  private readonly saving = new Once<true>();

  /** Closes the form once the reading is saved; in any other case the user is told why not. An approver names the note. */
  async save(
    form: SaisieReleveCompteur,
    close: () => Promise<void>,
    { idNote, keyOf = lowerCase }: { idNote?: number; keyOf?: (code: string) => TextKey } = {},
  ): Promise<void> {
    // An absent id, or 0, takes the owner's way.
    const request = idNote ? this.compteurs.saveControleur(form, idNote) : this.compteurs.save(form);
    // A new reading goes out with id 0, so the stored one can only be recognised by its number and
    // its minute.
    const isIt = ({ dateReleve, nbReleve }: ReleveCompteur) =>
      nbReleve === form.releve && minuteOf(dateReleve) === minuteOf(form.date);
    const isSaved = await this.actions.run(async () => {
      // The second function looks for the reading in the list and gives true, or undefined when it
      // is not there.
      await this.saving.make(
        request.pipe(map((answer) => this.check(answer, keyOf))),
        async () => (await this.readingsOf(form.vehicule.id, idNote)).some(isIt) || undefined,
      );
      // Still under the veil: a second tap would save it again.
      await close();
      return true;
    });
    // The work above gives true only after the form has closed, so the message does not appear for
    // a reading that was refused.
    if (isSaved) this.toast.success(this.translate.translate('releveDeCompteurEnregistre'));
  }

  /** Asks first. */
  async delete(idReleve: number, idVehicule: number, reload: () => Promise<unknown>): Promise<void> {
    const question = { message: this.translate.translate('supprimerCeReleveCompteur'), destructive: true };
    if (!(await this.dialogs.confirm(question, 'supprimer'))) return;
    const reading = async () => (await this.readingsOf(idVehicule)).find((each) => each.idReleve === idReleve);
    await this.actions.run(async () => {
      // `defer` reads the list only when it is subscribed to, not while the deletion is being
      // prepared. A reading that is no longer found gives undefined.
      await orGone(
        this.compteurs.delete(idReleve, idVehicule).pipe(map((answer) => this.check(answer, lowerCase))),
        defer(reading),
      );
      await reload();
    });
  }

  private async readingsOf(idVehicule: number, idNote?: number): Promise<ReleveCompteur[]> {
    const { compteurs } = this;
    // An approver's list comes from the note and may be absent, which counts as empty; otherwise
    // it is the vehicle's own.
    const items = idNote
      ? compteurs
          .getNoteDetailByVehiculeControleur(idVehicule, idNote)
          .pipe(map(({ vehicule }) => vehicule.listeRelevesOuFraisSuiviKm ?? []))
      : compteurs.getDetailByVehiculeControleur(idVehicule).pipe(map(({ data }) => data));
    // The list mixes readings with distances, and only readings have an `idReleve`.
    return (await firstValueFrom(items)).filter((item: ReleveOuFrais) => 'idReleve' in item);
  }

  private check({ success, errorCode }: ResultatReleveCompteur, keyOf: (code: string) => TextKey): true {
    // A refusal arrives as an ordinary answer. Throwing makes the request fail as one that did not
    // get through.
    if (!success) throw new Refusal(knownText(this.translate, keyOf(errorCode ?? '')));
    return true;
  }
}
