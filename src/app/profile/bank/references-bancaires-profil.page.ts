/*
 * Shows the bank form and passes what the user does on to the store, which holds all the state.
 * The store is provided by the component itself, so it lives and ends with this page. The signals
 * here only derive what the template needs: the kinds to choose from, the country as text, and the
 * address lines to show. Each entry loads the account afresh and each departure clears it.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import { TypeCompte } from '@app/domain/people/banque.records';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { SelectRowComponent } from '@app/ui-kit/forms/select-row.component';
import { TextRowComponent } from '@app/ui-kit/forms/text-row.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { MENU } from '@app/domain/people/save-profil.service';
import { BankFormStore } from './bank-form.store';
import { ADDRESS_LINES } from './type-compte';

/**
 * Gives both the choices, in this order, and the account type that `onType` hands to the store, so
 * the two cannot drift apart.
 */
const TYPES: readonly { id: TypeCompte; code: string; label: TextKey }[] = [
  { id: TypeCompte.IbanEtBic, code: 'IBAN', label: 'ibanEtBIC' },
  { id: TypeCompte.BbanEtBic, code: 'BBAN', label: 'bbanEtBIC' },
  { id: TypeCompte.BbanEtAdresse, code: 'BBANEtAdresse', label: 'bbanEtAdresse' },
  { id: TypeCompte.Aucun, code: '', label: 'aucun' },
];

/** The bank account that the user is paid on. */
@Component({
  selector: 'app-references-bancaires-profil',
  templateUrl: './references-bancaires-profil.page.html',
  providers: [BankFormStore],
  imports: [
    BackToolbarComponent,
    ChoiceRowComponent,
    FormPlaceholderComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonToolbar,
    SelectRowComponent,
    TextRowComponent,
    TranslatePipe,
  ],
})
export class ReferencesBancairesProfilPage {
  private readonly format = inject(FormatService);
  private readonly nav = inject(NavController);
  private readonly translate = inject(TranslateService);
  protected readonly bank = inject(BankFormStore);

  /**
   * The store's own signal, not a copy: every change made there shows here at once.
   */
  protected readonly form = this.bank.form.value;
  protected readonly choices = computed(() =>
    TYPES.map(({ id, label }) => ({ value: id, text: this.translate.translate(label) })),
  );
  protected readonly country = computed(() => this.format.formatPays(this.form()?.adressePaysField.value));
  /** For those who have the BIC looked up: they cannot type it. */
  protected readonly findsBic = computed(
    () => this.form()?.typeCompteField.value?.id === TypeCompte.IbanEtBic && !!this.form()?.isDeductionBicActive,
  );
  /**
   * Empty until the form is there. Visibility is first as loaded, and after another kind is picked
   * as `withTypeCompte` set it.
   */
  protected readonly addressLines = computed(() => {
    const form = this.form();
    return form
      ? ADDRESS_LINES.map((name) => ({ name, field: form[name] })).filter(({ field }) => field.isVisible)
      : [];
  });

  /**
   * Ionic can keep a page alive in its stack, where the constructor would not run again; this hook
   * runs on every entry. Changes that were not saved are therefore gone after coming back.
   */
  ionViewWillEnter(): void {
    this.bank.load();
  }

  /**
   * Keeps the previous account and its errors from showing before the next load has answered.
   */
  ionViewDidLeave(): void {
    this.bank.clear();
  }

  protected onBack(): void {
    void this.nav.navigateBack(MENU);
  }

  /**
   * The type of `name` limits this to the five address lines; other fields have their own handlers
   * because a change there has further effects.
   */
  protected onAddressLine(name: (typeof ADDRESS_LINES)[number], text: string | null | undefined): void {
    this.bank.change({ [name]: text });
  }

  protected onType(chosen: TypeCompte): void {
    // The assertion holds as long as the identifier comes from `choices`, which is built from the
    // same table. The label is translated at the moment of choosing.
    const { id, code, label } = TYPES.find((type) => type.id === chosen)!;
    this.bank.onTypeCompteChanged({ id, code, libelle: this.translate.translate(label) });
  }
}
