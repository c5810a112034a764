import { type Signal, computed, inject, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { type FieldValues, withValues } from '@app/core/forms/with-values';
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
    await this.form.load(this.request());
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

  /** The errors show at their fields; where the user does not see those, a message tells him the first. */
  async save({ isInSight = true, stays = false }): Promise<void> {
    const form = this.form.value();
    if (!form) return;
    this.hasTried.set(true);
    const problem = this.problem();
    if (problem) {
      if (!isInSight) this.toast.error(problem);
    } else if (await this.saving.save(this.saveRequest(form), stays)) {
      this.hasChanges.set(false);
      this.hasTried.set(false);
    }
  }

  protected set(values: FieldValues<Form>): void {
    this.form.value.update((form) => form && withValues(form, values));
  }
}
