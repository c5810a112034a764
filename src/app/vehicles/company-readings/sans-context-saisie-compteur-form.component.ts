/*
 * Lets the user pick a company vehicle, unless one is given, and saves a meter reading for it. The
 * form's fields live in a store provided by this component, so each opened form has its own.
 * Saving first checks vehicle, date and reading, then builds the record from the store and passes
 * it to the readings service, together with the callback that closes the window.
 */
import { Component, computed, inject, input, linkedSignal, signal } from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { TextKey } from '@app/core/texts/text-key';
import { PickType } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import type { ReleveCompteur, VehiculeSociete } from '@app/domain/vehicles/releve-compteur.records';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ReadingsService } from '../readings/readings.service';
import { ReleveFormStore } from '../readings/releve-form.store';
import { unitOf } from '../readings/releve-rules';
import { ReleveWindowComponent } from '../readings/releve-window.component';

/** The vehicle search knows company vehicles by this number. */
const VEHICULE_SOCIETE = 2;

/**
 * Codes whose text key is all lower case, which the general rule in keyOf would miss: it would
 * turn RACC0001 into rACC0001.
 */
const TEXTS: Readonly<Record<string, TextKey>> = {
  RCMismatchEntry: 'rcmismatchentry',
  RACC0001: 'racc0001',
  HasAlreadyAnEntryFor: 'hasalreadyanentryfor',
};

/**
 * Looks in the table first, then lowers just the first letter: "SomeCode" becomes "someCode".
 */
const keyOf = (code: string): TextKey => TEXTS[code] ?? code.charAt(0).toLowerCase() + code.slice(1);

/** A reading of a company vehicle on its own. Answers with the role "success" once it is saved. */
@Component({
  selector: 'app-note-context-saisie-compteur-form',
  templateUrl: './sans-context-saisie-compteur-form.component.html',
  providers: [ReleveFormStore],
  imports: [ChoiceRowComponent, ReleveWindowComponent, TranslatePipe],
})
export class SansContextSaisieCompteurFormComponent {
  private readonly context = inject(ContextService);
  private readonly filters = inject(FilterDataService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly picker = inject(PickerService);
  private readonly readings = inject(ReadingsService);
  private readonly store = inject(ReleveFormStore);

  /** Absent where the user is to choose it here. */
  readonly vehicule = input<VehiculeSociete>();
  /** The one to correct. */
  readonly releve = input.required<ReleveCompteur | null>();

  /**
   * Starts from the input and follows it when it changes, yet can be overwritten by the picker. A
   * plain computed could not be set.
   */
  protected readonly chosen = linkedSignal<Pick<VehiculeSociete, 'id' | 'numPlaque'> | undefined>(this.vehicule);
  protected readonly isVehiculeMissing = signal(false);
  protected readonly unit = computed(() => unitOf(this.context.user()?.userUsed?.uniteDistance).toLowerCase());

  protected onBack(): void {
    // Closes without a role, so the opener can tell this from a saved reading.
    void this.ownWindow.close();
  }

  protected async onSelectVehicule(): Promise<void> {
    const { data, role } = await this.picker.openPicker({
      type: PickType.Vehicule,
      // The picker supplies the search term and page; the constant narrows the search to company
      // vehicles.
      filterFn: (term, page) => this.filters.getVehiculesPagination(term, page, VEHICULE_SOCIETE, null, true),
      formatterFn: ({ numPlaque }) => numPlaque,
      getIcon: () => 'car',
    });
    // A picker that was left without a choice changes nothing: the earlier vehicle and any missing
    // mark stay.
    if (role !== 'select' || !data) return;
    this.chosen.set(data);
    this.isVehiculeMissing.set(false);
  }

  protected async onValider(): Promise<void> {
    const vehicule = this.chosen();
    const { nbReleve } = this.store;
    // All three marks are set before the check that returns, so the user sees every gap at once,
    // and a gap filled since the last attempt loses its mark.
    this.isVehiculeMissing.set(!vehicule?.id);
    this.store.isDateMissing.set(!this.store.date());
    this.store.isReleveMissing.set(!nbReleve);
    if (!vehicule?.id || !this.store.date() || !nbReleve) return;
    // Built after the checks, because the record needs a vehicle that is present.
    const form = this.store.record(vehicule);
    // The spread copies the record and its errors, with the vehicle's error cleared, as the
    // vehicle was checked above. The window closes through the callback, not after this await, and
    // keyOf travels along to turn codes into text keys.
    await this.readings.save(
      { ...form, error: { ...form.error, vehicule: false } },
      () => this.ownWindow.close(null, 'success'),
      { keyOf },
    );
  }
}
