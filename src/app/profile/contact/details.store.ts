import { type Signal, computed, inject, signal } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import { type FieldValues, changesOf, withValues } from '@app/core/forms/with-values';
import type { ApiResult } from '@app/core/http/envelopes';
import { Loaded } from '@app/core/http/loaded';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { SaveProfilService } from '@app/domain/people/save-profil.service';
import type { Problems } from '@app/ui-kit/forms/problems';
import { AddressEntryService } from './address-entry.service';
import type { AddressFields, PostalAddress } from './postal-address';

/** One half of the contact page: details that are loaded, changed and saved together, with their postal address. */
export abstract class DetailsStore<Form extends object = object> {
  private readonly entry = inject(AddressEntryService);
  private readonly saving = inject(SaveProfilService);
  private readonly toast = inject(ToastService);
  protected readonly translate = inject(TranslateService);

  /** As the user has changed it. */
  readonly form = new Loaded<Form>();
  /** As it is stored, as far as the page knows. */
  private loaded?: Form;
  readonly hasChanges = signal(false);
  private readonly hasTried = signal(false);

  /** What keeps the form from being saved, once the user has tried. */
  readonly errors = computed<Problems>(() => {
    const form = this.form.value();
    return form && this.hasTried() ? this.problems(form) : {};
  });
  readonly problem = computed(() => Object.values(this.errors()).find(Boolean));
  readonly address = computed(() => {
    const form = this.form.value();
    return form && this.addressOf(form);
  });
  /** There is something to find on the map. */
  abstract readonly canLocate: Signal<boolean>;

  protected abstract request(): Observable<Form>;
  protected abstract problems(form: Form): Problems;
  protected abstract saveRequest(form: Form): Observable<ApiResult>;
  protected abstract addressOf(form: Form): AddressFields;
  protected abstract valuesOf(address: Partial<PostalAddress>): FieldValues<Form>;
  protected abstract textToLocate(address: AddressFields): string | null;

  clear(): void {
    this.form.clear();
    this.hasChanges.set(false);
    this.hasTried.set(false);
  }

  async load(): Promise<void> {
    await this.form.load(this.request().pipe(tap((form) => (this.loaded = form))));
  }

  change(values: FieldValues<Form>): void {
    this.hasChanges.set(true);
    this.set(values);
  }

  changeAddress(address: Partial<PostalAddress> | undefined): void {
    if (address) this.change(this.valuesOf(address));
  }

  async onChangeAdresse1(): Promise<void> {
    this.changeAddress(await this.entry.choosePlace(!this.address()?.adresse1.isObligatoire));
  }

  async onChangeVille(): Promise<void> {
    this.changeAddress(await this.entry.chooseCity(!this.address()?.ville.isObligatoire));
  }

  async getGeoLocAdresse(): Promise<void> {
    const text = this.textToLocate(this.address()!);
    if (text) this.changeAddress(await this.entry.locate(text));
  }

  /**
   * True once it is saved. The errors show at their fields; where the user does not see those, a message tells him the
   * first.
   */
  async save({ isInSight = true, stays = false }): Promise<boolean> {
    const form = this.form.value();
    if (!form) return false;
    this.hasTried.set(true);
    const problem = this.problem();
    if (problem) {
      if (!isInSight) this.toast.error(problem);
      return false;
    }
    const changes = this.changes(form);
    const saved = await this.saving.save(
      this.request(),
      (held) => withValues(held, changes),
      (changed) => this.saveRequest(changed),
      stays,
    );
    if (!saved) return false;
    this.loaded = saved;
    this.form.value.update((shown) => shown && saved);
    this.hasChanges.set(false);
    this.hasTried.set(false);
    return true;
  }

  protected set(values: FieldValues<Form>): void {
    this.form.value.update((form) => form && withValues(form, values));
  }

  /** An address is changed as a whole: half of it would not go with what another device has made of the rest. */
  private changes(form: Form): FieldValues<Form> {
    const changes = changesOf(form, this.loaded!);
    const { adresse1, adresse2, cp, ville } = this.addressOf(form);
    const address = this.valuesOf({
      adresse1: adresse1.value,
      adresse2: adresse2.value,
      cp: cp.value,
      ville: ville.value,
    });
    return Object.keys(address).some((name) => name in changes) ? { ...changes, ...address } : changes;
  }
}
