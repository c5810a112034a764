/*
 * Holds the bank form while it is edited: it loads the account, applies changes, looks up the BIC
 * for an IBAN, and checks and saves the result. `load` also keeps the form as it came in `loaded`,
 * the yardstick for the checks, for what counts as changed and for dropping a BIC. The handlers
 * for the IBAN, the lookup and `save` expect a form that is already there.
 */
import { Injectable, inject, signal } from '@angular/core';
import { type Observable, firstValueFrom, map, switchMap, tap } from 'rxjs';
import { type FieldValues, changesOf, withValues } from '@app/core/forms/with-values';
import { Loaded } from '@app/core/http/loaded';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { type SaisieReferencesBancaires, TypeCompte } from '@app/domain/people/banque.records';
import type { SaisieInfoPerso } from '@app/domain/people/coordonnees.records';
import { ProfilService } from '@app/domain/people/profil.service';
import { paysEntry } from '@app/domain/picking/pays-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { SaveProfilService } from '@app/domain/people/save-profil.service';
import { loadedModel } from '../loaded-model';
import { type BankProblems, lacksAddress, problemsOf } from './bank-checks';
import { infosPersosOf } from './references-envoyees';
import { type AccountType, withTypeCompte } from './type-compte';

/** The bank account as it is entered. */
@Injectable()
export class BankFormStore {
  private readonly actions = inject(ActionService);
  private readonly filters = inject(FilterDataService);
  private readonly picker = inject(PickerService);
  private readonly profil = inject(ProfilService);
  private readonly saving = inject(SaveProfilService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  readonly form = new Loaded<SaisieReferencesBancaires>();
  readonly errors = signal<BankProblems>({});
  /** The account number whose bank is being looked up. */
  readonly searched = signal<string | null>(null);

  /**
   * Set by `load` alone; the request that `save` makes does not replace it.
   */
  private loaded!: SaisieReferencesBancaires;
  /** Saved along with the account, as it came last. */
  private info!: SaisieInfoPerso;

  clear(): void {
    this.form.clear();
    this.errors.set({});
  }

  load(): void {
    this.clear();
    // The copy is taken here and not in `request`, because `save` uses that too and the comparison
    // must stay with what the page was filled with.
    void this.form.load(this.request().pipe(tap((form) => (this.loaded = form))));
  }

  change(values: FieldValues<SaisieReferencesBancaires>): void {
    // A change that comes while there is no form is dropped.
    this.form.value.update((form) => form && withValues(form, values));
  }

  clearError(...items: (keyof BankProblems)[]): void {
    this.errors.update((errors) => ({ ...errors, ...Object.fromEntries(items.map((item) => [item, undefined])) }));
  }

  onTypeCompteChanged(type: AccountType): void {
    this.form.value.update((form) => form && withTypeCompte(form, type));
  }

  /** A BIC that was looked up belongs to the account number of before. */
  onIbanEntered(): void {
    this.clearError('iban');
    const { ibanField, isDeductionBicActive } = this.form.value()!;
    // With the lookup active, an emptied or new number drops the BIC; a number equal to the loaded
    // one leaves it alone.
    if (isDeductionBicActive && (!ibanField.value || ibanField.value !== this.loaded.ibanField.value)) {
      this.change({ bicField: '' });
    }
  }

  /**
   * Looks up the BIC for the IBAN now entered. A second call for the same number does nothing
   * while the first is running; another number starts its own lookup, and the late answer for the
   * old one is discarded.
   */
  async onDeductionBic(): Promise<void> {
    const iban = this.form.value()!.ibanField.value ?? '';
    if (this.searched() === iban) return;
    this.searched.set(iban);
    try {
      const bic = await firstValueFrom(this.profil.getBicFromIban(iban));
      if (!this.waitsForBicOf(iban)) return;
      this.clearError('bic', 'bicDeduction');
      if (bic) this.change({ bicField: bic });
      else this.errors.update((errors) => ({ ...errors, bicDeduction: 'errorBICWithIBAN' }));
    } catch (error) {
      console.error('BIC not looked up', error);
      if (this.waitsForBicOf(iban)) this.toast.error(this.translate.translate('errHappen'));
    } finally {
      // A lookup for a newer number may have taken over `searched` by now; only the one that still
      // owns it may reset it.
      if (this.searched() === iban) this.searched.set(null);
    }
  }

  async onChangePays(): Promise<void> {
    const countries = await this.actions.run(() => this.filters.filterPays('', new Date().toISOString(), 1));
    if (!countries) return;
    const { data, role } = await this.picker.openPicker({
      ...paysEntry(this.filters, countries.data),
      value: null,
      last: [],
      optional: true,
      optionalTitle: this.translate.translate('noPays'),
    });
    if (role !== 'select') return;
    // The role "select" without data is the choice of no country, so null is written; leaving the
    // picker in another way changes nothing.
    this.change({ adressePaysField: data ?? null });
    this.clearError('pays');
  }

  async save(): Promise<void> {
    const form = this.form.value()!;
    // Comes before the other checks and reports by toast, as no entry of the field errors stands
    // for the address as a whole.
    if (lacksAddress(form)) {
      this.toast.error(this.translate.translate('profilInfoPersoErreurAdresse'));
      return;
    }
    const problems = problemsOf(form, this.loaded);
    this.errors.set(problems);
    // The record has keys with undefined values for fields that are fine, so the values are tested
    // and not the number of keys.
    if (Object.values(problems).some(Boolean)) return;
    // An account is changed as a whole: half of it would not go with what another device has made of the rest.
    const isChanged = Object.keys(changesOf(form, this.loaded)).length > 0;
    // Without a change, the held account is sent back as it is. The modified flags are worked out
    // against `held`, not against `loaded`.
    await this.saving.save(
      this.request(),
      (held) => (isChanged ? form : held),
      (account, held) => this.profil.saveInfosPersos(infosPersosOf(this.info, account, held)),
    );
  }

  /**
   * The personal details come first and are stored in `info`, so no bank form is emitted before
   * they are there. An account without a kind gets `Aucun`, which the lookups by kind rely on.
   */
  private request(): Observable<SaisieReferencesBancaires> {
    return this.profil.getInfoPersoSaisie().pipe(
      loadedModel(),
      tap((info) => (this.info = info)),
      switchMap(() => this.profil.postReferencesBancairesSaisie(false)),
      map((form) => withValues(form, { typeCompteField: form.typeCompteField.value ?? { id: TypeCompte.Aucun } })),
    );
  }

  /** Meanwhile the user may have entered another account, or left the page. */
  private waitsForBicOf(iban: string): boolean {
    // A null IBAN is read as empty text, just as in `onDeductionBic`, so that both sides compare
    // alike. A BIC that is already filled in is not overwritten.
    const form = this.form.value();
    return (
      form?.typeCompteField.value?.id === TypeCompte.IbanEtBic &&
      (form.ibanField.value ?? '') === iban &&
      !form.bicField.value
    );
  }
}
