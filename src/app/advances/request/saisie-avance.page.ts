/*
 * Lets the user fill in a request for an advance, checks it and saves it before going on to the
 * choice of signatories. The form lives in model, and the pickers and inputs replace its values
 * through change. The amount is held twice, as typed text and as a number in the form. Problems
 * are kept per field in errors, and handing in needs all of them to be empty. On the way back from
 * the signatories, the saved request is asked for instead of a fresh one.
 */
import { Component, inject, input, numberAttribute, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { NavController } from '@ionic/angular/nav-controller';
import dayjs from 'dayjs';
import { firstValueFrom } from 'rxjs';
import { type FieldValues, withValues } from '@app/core/forms/with-values';
import { Loaded } from '@app/core/http/loaded';
import { Refusal } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { ModalService } from '@app/core/overlays/modal.service';
import type { Devise } from '@app/core/records';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import type { SaisieAvance } from '@app/domain/advances/advances.records';
import { FormatService } from '@app/domain/format/format.service';
import { PickType } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { chooseDate } from '@app/ui-kit/controls/dates/choose-date';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { readDecimal, writeDecimal } from '@app/ui-kit/forms/decimal';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { TextRowComponent } from '@app/ui-kit/forms/text-row.component';
import { TextareaRowComponent } from '@app/ui-kit/forms/textarea-row.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { AvancesService } from '../avances.service';
import { CHAMPS, type Champ, demandeOf, problemOf } from './demande-rules';

/** The user asks for an advance. Who approves it is chosen on the next page. */
@Component({
  selector: 'app-saisie-avance',
  templateUrl: './saisie-avance.page.html',
  styleUrl: './saisie-avance.page.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    ChoiceRowComponent,
    DayPipe,
    FormPlaceholderComponent,
    IonContent,
    IonHeader,
    SubmitFooterComponent,
    TextRowComponent,
    TextareaRowComponent,
    TranslatePipe,
  ],
})
export class SaisieAvancePage {
  private readonly actions = inject(ActionService);
  private readonly avances = inject(AvancesService);
  private readonly filters = inject(FilterDataService);
  private readonly format = inject(FormatService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly picker = inject(PickerService);
  private readonly translate = inject(TranslateService);

  /** 1 on the way back from the signatories. */
  readonly origin = input.required({ transform: numberAttribute });

  protected readonly model = new Loaded<SaisieAvance>();
  /** As it is being typed. */
  protected readonly montant = signal('');
  /**
   * Null means checked and found in order; a missing key means not checked yet. Both count as no
   * problem.
   */
  protected readonly errors = signal<Partial<Record<Champ, TextKey | null>>>({});
  /** The phone's own way back from the signatories leads to this very page. */
  private isSaved = false;

  ionViewWillEnter(): void {
    void this.load();
  }

  /**
   * The form is given up on leaving, and the next entry loads it again.
   */
  ionViewWillLeave(): void {
    this.model.drop();
  }

  protected async load(): Promise<void> {
    this.model.clear();
    this.errors.set({});
    // Either sign of a return is enough: the 1 in the path, or isSaved when the phone's back
    // button leads to this same instance, whose path still says 0.
    const form = await this.model.load(this.avances.getDemandeAvanceSaisie(this.origin() === 1 || this.isSaved));
    const montant = form?.montant.value;
    // The test is for a number and not for truthiness, so an amount of 0 is written out. A failed
    // load or an empty amount leaves the text blank.
    this.montant.set(typeof montant === 'number' ? writeDecimal(montant) : '');
  }

  protected async onBack(): Promise<void> {
    await this.nav.navigateBack('/mes-demandes-avances');
  }

  protected async onSelectDate(value: string | null): Promise<void> {
    const { data, role } = await chooseDate(this.modals, { presentation: 'date', value });
    // Closing the dialog leaves the date as it was. No check follows, since the date isn't among
    // CHAMPS.
    if (role === 'select' && data) this.change({ date: data });
  }

  protected async onSelectVoyage(isObligatoire: boolean): Promise<void> {
    // A trip that isn't mandatory can be picked away again, so a selection without data is valid
    // here and sets null. With the currency and the payment mode, such a selection is ignored.
    const { data, role } = await this.picker.openPicker({
      type: PickType.VoyageAvance,
      optional: !isObligatoire,
      filterFn: () => this.avances.getVoyagesAvanceSaisie(),
      formatterFn: ({ libelleAff }) => libelleAff,
    });
    if (role !== 'select') return;
    this.change({ mission: data ?? null });
    // Runs after change, as it reads the form anew; the other way round it would judge the old
    // trip.
    this.check('mission');
  }

  protected async onSelectDevise(): Promise<void> {
    const { data, role } = await this.picker.openPicker({
      type: PickType.Devise,
      filterFn: (term) => this.filters.filterDevises(term),
      favorisFn: () => this.filters.favorisDevise(),
    });
    if (role === 'select' && data) this.change({ devise: data });
  }

  protected async onSelectModeReglement({ allowedModeReglement }: SaisieAvance): Promise<void> {
    const { data, role } = await this.picker.openPicker({
      type: PickType.ModeReglement,
      // The choices are narrowed to the modes that came with the form.
      filterFn: () => this.filters.modeReglementAvance(allowedModeReglement),
      formatterFn: ({ libelle }) => libelle,
    });
    if (role !== 'select' || !data) return;
    this.change({ modeReglement: data });
    this.check('modeReglement');
  }

  protected onMontant(text = ''): void {
    // The text is kept as typed, because writing the parsed number back would disturb the user in
    // the middle of an entry. Blank text becomes null, a missing amount, while text that is no
    // number becomes NaN, so that the two get different messages.
    this.montant.set(text);
    this.change({ montant: text.trim() ? readDecimal(text) : null });
  }

  protected onRemarque(remarque: string | null = null): void {
    this.change({ remarque });
    // A remark is checked while typing just when it already has an error. The message goes away as
    // soon as it is mended, but none appears during the first entry.
    if (this.errors().remarque) this.check('remarque');
  }

  protected async onRemiseControle(): Promise<void> {
    // Checks every field, as those not touched yet have no entry in errors. It has to come before
    // the errors are read below.
    this.check(...CHAMPS);
    const form = this.model.value();
    if (!form || CHAMPS.some((champ) => this.errors()[champ])) return;
    await this.actions.run(async () => {
      const { errors, success } = await firstValueFrom(this.avances.saveDemandeAvance(demandeOf(form)));
      // Throwing ends the action here, so the page stays open and isSaved isn't set. The first
      // error gives the text; without one it is empty.
      if (!success) throw new Refusal(errors?.[0] ? this.translate.translate(errors[0].code) : '');
      // Set before the navigation, so that it already holds if the user comes straight back.
      this.isSaved = true;
      await this.nav.navigateForward('/expense-saisie/wkf-avance');
    });
  }

  protected formatDevise(devise: Devise): string {
    // Called without an argument, dayjs.locale returns the current locale and changes nothing.
    return this.format.formatDevise(devise, dayjs.locale());
  }

  protected check(...champs: Champ[]): void {
    const form = this.model.value();
    if (!form) return;
    // Fields that are in order get null, which overwrites an earlier error when merged. The
    // entries of fields not named stay as they are.
    const found = Object.fromEntries(champs.map((champ) => [champ, problemOf(form, champ)]));
    this.errors.update((errors) => ({ ...errors, ...found }));
  }

  private change(values: FieldValues<SaisieAvance>): void {
    // Does nothing while no form is loaded, for instance when a picker closes after the view was
    // left.
    this.model.value.update((form) => form && withValues(form, values));
  }
}
