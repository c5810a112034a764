/*
 * Takes in a new delegation: who replaces the user, from when to when, and with which rights.
 * Entering the page loads a form for id 0 into one shared value, and each choice puts a changed
 * copy in its place. Saving first checks the required fields, then that a right is given, then
 * asks for consent if the profile is included; the first check that fails ends it. The date
 * pickers and the save need the form to be loaded.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { withValues } from '@app/core/forms/with-values';
import { Loaded } from '@app/core/http/loaded';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { today } from '@app/domain/format/local-date';
import type { CaseDroit, SaisieDelegation } from '@app/domain/people/delegation.records';
import { ProfilService } from '@app/domain/people/profil.service';
import { PickType } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { chooseDate } from '@app/ui-kit/controls/dates/choose-date';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { accesQuestion } from './delegation-texts';
import { droitsDonnes, hasDroit, withDroit } from './droits';
import { LAST_DAY, MES_DELEGATIONS, SaveDelegationService } from './save-delegation.service';

/**
 * The literal names give the type below. A name added here is checked on save, but errors needs an
 * entry for it too before the page can show it.
 */
const REQUIRED = ['remplacantField', 'dateDebutField', 'dateFinField'] as const;
/**
 * Within this file the name hides TypeScript's built-in Required.
 */
type Required = (typeof REQUIRED)[number];

/** Lets a colleague act in the user's name for a time. */
@Component({
  selector: 'app-saisie-delegation',
  templateUrl: './saisie-delegation.page.html',
  styleUrl: './saisie-delegation.page.scss',
  providers: [SaveDelegationService],
  imports: [
    BackToolbarComponent,
    ChoiceRowComponent,
    DayPipe,
    FormPlaceholderComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonToggle,
    IonToolbar,
    TranslatePipe,
  ],
})
export class SaisieDelegationPage {
  private readonly dialogs = inject(DialogService);
  private readonly filters = inject(FilterDataService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly picker = inject(PickerService);
  private readonly profil = inject(ProfilService);
  private readonly saving = inject(SaveDelegationService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  private readonly content = viewChild.required(IonContent);
  protected readonly delegation = new Loaded<SaisieDelegation>();
  /**
   * The fields found empty at the last attempt to save. It starts empty, so an untouched form
   * shows no errors.
   */
  private readonly missing = signal<readonly Required[]>([]);
  protected readonly errors = computed(() => {
    const error = (name: Required) => (this.missing().includes(name) ? ('fieldMandatory' as const) : null);
    return { remplacant: error('remplacantField'), dateDebut: error('dateDebutField'), dateFin: error('dateFinField') };
  });

  ionViewWillEnter(): void {
    this.load();
  }

  ionViewDidLeave(): void {
    this.delegation.clear();
  }

  protected load(): void {
    this.delegation.clear();
    this.missing.set([]);
    // Zero stands for a new delegation. The record has to be opened before save can use it.
    this.saving.begin(0);
    void this.delegation.load(this.profil.getDelegationSaisie(0));
  }

  protected onBack(): void {
    void this.nav.navigateBack(MES_DELEGATIONS);
  }

  protected async pickRemplacant(): Promise<void> {
    const { data } = await this.picker.openPicker({
      type: PickType.DelegationRemplacant,
      filterFn: (term, page) => this.filters.getDelegationRemplacant(term, page),
    });
    // A null from the picker becomes undefined, which change takes as leaving the field alone.
    this.change('remplacantField', data ?? undefined);
  }

  protected async pickDate(name: 'dateDebutField' | 'dateFinField'): Promise<void> {
    const { dateDebutField, dateFinField } = this.delegation.value()!;
    // The start may lie from today to the chosen end, the end from the chosen start, or today, up
    // to LAST_DAY. Each picker is bounded by the other field, so the order of the dates holds
    // whichever is chosen first.
    const [min, max] =
      name === 'dateDebutField' ? [today(), dateFinField.value] : [dateDebutField.value ?? today(), null];
    // The picker opens on the day already chosen, or else on the earliest one allowed.
    const value = this.delegation.value()![name].value ?? min;
    const { data } = await chooseDate(this.modals, { presentation: 'date', value, min, max: max ?? LAST_DAY });
    if (data) this.change(name, data);
  }

  /**
   * The box must be the very object held in the current form: withDroit compares by identity, and
   * a copy would change nothing.
   */
  protected onChangeCheck(droit: CaseDroit, change: Partial<CaseDroit['value']>): void {
    this.delegation.value.update((form) => {
      // Without a form there is nothing to change, and the value stays as it is.
      if (!form) return form;
      const groupeFields = withDroit(form.pourField.config.groupeFields, droit, change);
      return { ...form, pourField: { config: { groupeFields } } };
    });
  }

  protected async onSave(): Promise<void> {
    const { dateDebutField, dateFinField, pourField, remplacantField } = this.delegation.value()!;
    const [dateDebut, dateFin, remplacant] = [dateDebutField.value, dateFinField.value, remplacantField.value];
    if (!dateDebut || !dateFin || !remplacant) {
      // Collects all the gaps at once and replaces those of an earlier attempt. With only the
      // start chosen, the result is remplacantField and dateFinField.
      this.missing.set(REQUIRED.filter((name) => !this.delegation.value()![name].value));
      // The rows in question may be out of sight.
      void this.content().scrollToTop(300);
      return;
    }
    const droits = droitsDonnes(pourField.config.groupeFields);
    // Checked on the rights as they will be saved, not on the boxes: the third box of the third
    // group, ticked alone, is saved as false and so stops here.
    if (!hasDroit(droits)) {
      this.toast.error(this.translate.translate('vousDevezRenseignerAuMoinsUnModule'));
      return;
    }
    // The fourth group holds the access to the profile, with the cards as its option. droitsDonnes
    // returns four groups whatever the form holds, so the index exists.
    const [acces] = droits[3]!;
    if (acces?.parent) {
      const question = accesQuestion(remplacant, !!acces.enfant, this.translate);
      // Without consent nothing is saved and the form stays as filled in, so the user can untick
      // the access and try again.
      if (!(await this.dialogs.confirm(question, 'autoriser', 'refuser'))) return;
    }
    // The service takes a stream because the edit page has to fetch its data first; here the
    // values are at hand, so of wraps them. The zero lets the service put in the id of its opened
    // record.
    await this.saving.save(
      of({ dateDebut, dateFin, droitsDonnes: droits, idDelegation: 0, remplacant: remplacant.id }),
    );
  }

  /** What is undefined stays as it was, and is no error any more either. */
  private change<Name extends Required>(name: Name, value: SaisieDelegation[Name]['value'] | undefined): void {
    this.delegation.value.update((form) => form && withValues(form, { [name]: value }));
    // Only this field loses its mark; others that are still empty keep theirs until they are
    // changed or the form is saved again.
    this.missing.update((missing) => missing.filter((each) => each !== name));
  }
}
