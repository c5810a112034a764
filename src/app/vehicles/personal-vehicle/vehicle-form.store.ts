/*
 * Holds the state of one vehicle being edited: the form, its registration document and the
 * problems found. The page calls load on entry, the form component sends every edit through change
 * or apply, and save checks the form before it sends anything. The problems are filled by that
 * check and taken away field by field as the user edits. The page provides the store, so the page
 * and the form inside it share one instance.
 */
import { Injectable, computed, inject, signal } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { map } from 'rxjs';
import { BackService } from '@app/core/navigation/back.service';
import { type FieldValues, withValues } from '@app/core/forms/with-values';
import { EnteredRecord } from '@app/core/http/entered-record';
import { Loaded } from '@app/core/http/loaded';
import { Refusal } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ProfilService } from '@app/domain/people/profil.service';
import type { SaisieVehiculePersonnel } from '@app/domain/vehicles/vehicule-personnel.records';
import { isOver } from '../is-over';
import { knownText } from '../known-text';
import { type VehicleProblems, lacksSize, problemsOf } from './vehicle-checks';
import { type CarteGrise, formDataOf, vehiculeOf } from './vehicle-record';

export const VEHICULES = '/profil/vehicules-personnels';

type Form = SaisieVehiculePersonnel;

/** A personal vehicle with its registration document, as the user changes it. */
@Injectable()
export class VehicleFormStore {
  private readonly backs = inject(BackService);
  private readonly actions = inject(ActionService);
  private readonly nav = inject(NavController);
  private readonly profil = inject(ProfilService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  readonly form = new Loaded<Form>();
  readonly carteGrise = signal<CarteGrise | undefined>(undefined);
  readonly errors = signal<VehicleProblems>({});
  /**
   * The loaded form still names a file while carteGrise is empty, which is how a document taken
   * off since loading shows.
   */
  readonly hasLostCarteGrise = computed(
    () => !!this.form.value()?.certificatImmatriculationField.value?.fileName && !this.carteGrise(),
  );
  readonly isOver = computed(() => isOver(this.form.value()?.dateSortieField.value));

  private readonly vehicule = new EnteredRecord();

  /**
   * Clears first, so that the document and the problems of an earlier vehicle do not stay up
   * during the request.
   */
  async load(idVehicule: number): Promise<void> {
    this.clear();
    this.vehicule.open(idVehicule, this.profil.getVehiculesPerso().pipe(map(({ vehicules }) => vehicules)));
    const form = await this.form.load(this.profil.vehiculePersoSaisie(idVehicule));
    const stored = form?.certificatImmatriculationField.value;
    // A stored document without a file name counts as none.
    this.carteGrise.set(stored?.fileName ? stored : undefined);
  }

  clear(): void {
    this.form.clear();
    this.carteGrise.set(undefined);
    this.errors.set({});
  }

  /**
   * For fields that affect no others. The keys of the values also name the fields whose problems
   * are dropped.
   */
  change(values: FieldValues<Form>): void {
    this.apply((form) => withValues(form, values), ...(Object.keys(values) as (keyof Form)[]));
  }

  /** For a change that has others in its wake. What was wrong with the fields named is not any more. */
  apply(rule: (form: Form) => Form, ...names: (keyof Form)[]): void {
    // Without a loaded form the rule is not run.
    this.form.value.update((form) => form && rule(form));
    // The key stays with the value undefined, so a problem must be looked up by its value and not
    // by the presence of its key. The next check replaces the whole object.
    this.errors.update((errors) => ({
      ...errors,
      ...Object.fromEntries(names.map((name) => [name, undefined])),
    }));
  }

  /** Leads back to the list once the vehicle is saved; in any other case the user is told why not. */
  async save(): Promise<void> {
    const form = this.form.value();
    if (!form || !this.check(form)) return;
    const carteGrise = this.carteGrise();
    // The id is handed in by EnteredRecord when it saves; it is not read from the form.
    const save = (id: number) =>
      this.profil.saveVehiculePerso(formDataOf(vehiculeOf(id, form, carteGrise), carteGrise)).pipe(
        map(({ success, errors }) => {
          // A response can arrive and still report no success. Throwing here makes the stream
          // fail, so an id comes back only for a vehicle that was accepted.
          if (!success) throw new Refusal(knownText(this.translate, errors?.[0]?.lib));
          return id;
        }),
      );
    await this.actions.run(async () => {
      // If this fails, the lines below are skipped and the user stays on the form with his
      // entries.
      await this.vehicule.save(save);
      // Still under the veil: a second tap would save it again.
      this.backs.leaveOut();
      await this.nav.navigateBack(VEHICULES);
    }, 'ProfilVehiculePersoSaveError');
  }

  /**
   * Sets the problems even when there are none, which removes old ones. A lack of both figures
   * belongs to no single field, so it is told in a toast and blocks saving by itself.
   */
  private check(form: Form): boolean {
    const errors = problemsOf(form);
    this.errors.set(errors);
    const isTooVague = lacksSize(form);
    if (isTooVague) this.toast.error(this.translate.translate('errFiscaleOuCylindree'));
    return !isTooVague && !Object.keys(errors).length;
  }
}
