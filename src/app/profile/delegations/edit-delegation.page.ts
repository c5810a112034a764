/*
 * Shows one delegation and lets the user change its last day, or grant and refuse the access to
 * his profile. Entering the page resets it, opens the record in the saving service and loads the
 * delegation together with its form; the title, the rights and the explanation are computed from
 * that one value. Saving asks for the form once more and sends it back with the end shown on the
 * page.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom, map, switchMap } from 'rxjs';
import { Loaded } from '@app/core/http/loaded';
import { orStored } from '@app/core/http/or-stored';
import { ActionService } from '@app/core/overlays/action.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import { dayOf } from '@app/domain/format/local-date';
import {
  AutorisationProfilComplet,
  type Delegation,
  type SaisieDelegation,
  TypeAccesProfil,
} from '@app/domain/people/delegation.records';
import { ProfilService } from '@app/domain/people/profil.service';
import { chooseDate } from '@app/ui-kit/controls/dates/choose-date';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { ACCES_TEXTS, accesExplanation, droitsText } from './delegation-texts';
import { droitsDonnes } from './droits';
import { LAST_DAY, MES_DELEGATIONS, SaveDelegationService } from './save-delegation.service';

/**
 * The two parts come from separate requests but are stored as one value, so the page does not have
 * one without the other.
 */
interface Given {
  delegation: Delegation;
  form: SaisieDelegation;
}

/** A delegation that the user has given: he can change its end, and the access to his profile. */
@Component({
  selector: 'app-edit-delegation',
  templateUrl: './edit-delegation.page.html',
  styleUrl: './edit-delegation.page.scss',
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
    IonIcon,
    IonToolbar,
    TranslatePipe,
  ],
})
export class EditDelegationPage {
  private readonly actions = inject(ActionService);
  private readonly format = inject(FormatService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly profil = inject(ProfilService);
  /**
   * The component lists this service among its providers, so each page has its own, with its own
   * opened record.
   */
  private readonly saving = inject(SaveDelegationService);
  private readonly translate = inject(TranslateService);

  readonly idDelegation = input.required<string>();

  protected readonly given = new Loaded<Given>();
  /** In place of the delegation stands what the access to the profile means. */
  protected readonly viewModal = signal(false);
  /**
   * Null means that no day was chosen since the page was entered; formDateFin then falls back on
   * the loaded one.
   */
  private readonly chosenDateFin = signal<string | null>(null);
  /** A day that was chosen and not saved yet outlives a change of the access. */
  protected readonly formDateFin = computed(() => this.chosenDateFin() ?? this.given.value()?.form.dateFinField.value);
  protected readonly isDateFinMissing = signal(false);

  /**
   * The replacement's name is the title only while the explanation is open and the form is loaded;
   * otherwise the general title stands.
   */
  protected readonly title = computed(() => {
    const remplacant = this.given.value()?.form.remplacantField.value;
    return this.viewModal() && remplacant
      ? `${remplacant.prenom} ${remplacant.nom}`
      : this.translate.translate('profilModification');
  });
  protected readonly droits = computed(() => {
    const given = this.given.value();
    return given && droitsText(given.delegation, this.translate);
  });
  protected readonly explanation = computed(() => {
    const given = this.given.value();
    return given ? accesExplanation(given.delegation, this.translate, this.format) : [];
  });

  /**
   * A template reaches only the members of its component, so the table and the two enums are
   * passed on as fields.
   */
  protected readonly ACCES_TEXTS = ACCES_TEXTS;
  protected readonly Etat = AutorisationProfilComplet;
  protected readonly TypeAccesProfil = TypeAccesProfil;

  /**
   * Ionic can keep a page alive in its stack, so the reset belongs here and not in the
   * constructor, which would run only once.
   */
  ionViewWillEnter(): void {
    this.given.clear();
    this.viewModal.set(false);
    this.chosenDateFin.set(null);
    this.isDateFinMissing.set(false);
    // The id comes in as text while the service takes a number. This must come before any save,
    // which works on the record opened here.
    this.saving.begin(Number(this.idDelegation()));
    void this.load();
  }

  ionViewDidLeave(): void {
    this.given.clear();
  }

  protected load(): Promise<unknown> {
    // The form is asked for only after the delegation has been found, and the two are then handed
    // over together.
    return this.given.load(
      this.profil.getDelegationById(this.idDelegation()).pipe(
        switchMap(([delegation]) => {
          // An empty answer has no first element. Throwing inside switchMap turns that into an
          // error of the stream, so no half-filled value is stored.
          if (!delegation) throw new Error(`no delegation ${this.idDelegation()}`);
          return this.profil.getDelegationSaisie(this.idDelegation()).pipe(map((form) => ({ delegation, form })));
        }),
      ),
    );
  }

  protected onBack(): void {
    // While the explanation is open, back only closes it; the next tap leaves the page.
    if (this.viewModal()) this.viewModal.set(false);
    else void this.nav.navigateBack(MES_DELEGATIONS);
  }

  protected async pickDateFin(): Promise<void> {
    // Needs a loaded form. Its start is the earliest day offered, so the end cannot be picked
    // before it; without a start there is no lower bound.
    const { dateDebutField } = this.given.value()!.form;
    const { data } = await chooseDate(this.modals, {
      presentation: 'date',
      value: this.formDateFin(),
      min: dateDebutField.value ?? undefined,
      max: LAST_DAY,
      doneText: 'ok',
    });
    // Closing the picker without a day keeps the former end, and the error if there was one.
    if (!data) return;
    this.chosenDateFin.set(data);
    this.isDateFinMissing.set(false);
  }

  protected async onAccesProfil(isGranted: boolean): Promise<void> {
    await this.actions.run(async () => {
      const id = this.idDelegation();
      const wanted = isGranted ? AutorisationProfilComplet.Autorise : AutorisationProfilComplet.Refuse;
      await orStored(
        isGranted ? this.profil.autoriserAccesProfil(id) : this.profil.refuserAccesProfil(id),
        async () => {
          const [delegation] = await firstValueFrom(this.profil.getDelegationById(id));
          // The delegation is read back and compared with the wanted state. The result is true or
          // undefined and never false, since a false comparison falls through to undefined.
          return delegation?.autorisationProfilComplet === wanted || undefined;
        },
      );
      // Reached only if the call above did not throw; after a failure the explanation stays open.
      this.viewModal.set(false);
      // What was shown is no longer true, also when the new state cannot be had.
      this.given.clear();
      // Awaited, so that the action lasts until the new state has been asked for.
      await this.load();
    });
  }

  protected async onSave(): Promise<void> {
    const dateFin = this.formDateFin();
    // Neither a chosen nor a loaded end: the row is marked and nothing is sent.
    if (!dateFin) {
      this.isDateFinMissing.set(true);
      return;
    }
    // What the page does not change goes back as it is now.
    const form = this.profil.getDelegationSaisie(this.idDelegation());
    // The rights are taken by place from the groups just fetched, and the start and the
    // replacement come from the same answer. Only the end is the page's own: its day, with
    // midnight UTC put after it.
    await this.saving.save(
      form.pipe(
        map(({ dateDebutField, pourField, remplacantField }) => ({
          dateDebut: dateDebutField.value!,
          dateFin: `${dayOf(dateFin)}T00:00:00Z`,
          droitsDonnes: droitsDonnes(pourField.config.groupeFields),
          idDelegation: this.idDelegation(),
          remplacant: remplacantField.value!.id,
        })),
      ),
    );
  }
}
