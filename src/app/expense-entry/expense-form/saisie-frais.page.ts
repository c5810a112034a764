/*
 * Leads one expense from loading to saving or giving up. Each entry listens to the back key and
 * loads the expense that was prepared, and some origins then go on by themselves to a journey
 * window or a save. Saving and giving up are left to ExpenseExitsService, while this page decides
 * when they may start and where the user lands. The services under providers live and die with the
 * page, and the components inside it share them.
 */
import { Component, computed, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import type { Subscription } from 'rxjs';
import { BackService } from '@app/core/navigation/back.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { saisieFraisIndemKilo } from '@app/domain/expense-form/expense-form.modals';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { ChampFrais, OrigineSaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { SubmitDirective } from '@app/ui-kit/forms/submit.directive';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { ImportProgressComponent } from '@app/ui-kit/widgets/import-progress.component';
import { HideKeyboardComponent } from '../hide-keyboard.component';
import { ExpenseExitsService } from './expense-exits.service';
import { ExpenseFormStore } from './expense-form.store';
import { ExpenseReceiptsService } from './expense-receipts.service';
import { FieldsInViewService } from './fields-in-view.service';
import { lacksAddress } from './rules/visible-fields';
import { ExpenseSectionsComponent } from './sections/expense-sections.component';
import { ZonesService } from './zones.service';

/** One expense of a note, to enter or to correct. PreloadSaisieFraisService says which, and opens this page. */
@Component({
  selector: 'app-saisie-frais',
  templateUrl: './saisie-frais.page.html',
  styleUrl: './saisie-frais.page.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    ExpenseSectionsComponent,
    FormPlaceholderComponent,
    HideKeyboardComponent,
    ImportProgressComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSpinner,
    IonToolbar,
    SubmitDirective,
    TranslatePipe,
  ],
  providers: [ExpenseExitsService, ExpenseFormStore, ExpenseReceiptsService, FieldsInViewService, ZonesService],
})
export class SaisieFraisPage {
  private readonly back = inject(BackService);
  private readonly inView = inject(FieldsInViewService);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly router = inject(Router);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly zones = inject(ZonesService);
  protected readonly exits = inject(ExpenseExitsService);
  protected readonly receipts = inject(ExpenseReceiptsService);
  protected readonly store = inject(ExpenseFormStore);

  /** Approvers correct an expense, and delete none. */
  protected readonly isCorrection = computed(() =>
    [OrigineSaisieFrais.EditControle, OrigineSaisieFrais.EditControleCalendaire].includes(this.store.origin()),
  );
  /**
   * False until an expense is loaded, and again while its addresses are missing or a receipt is
   * being imported.
   */
  protected readonly canSave = computed(() => {
    const frais = this.store.frais();
    return !!frais && !lacksAddress(frais) && !this.receipts.isImport();
  });
  private key?: Subscription;

  async ionViewWillEnter(): Promise<void> {
    // Ionic keeps a page alive beneath those opened from it, so the subscription is taken at each
    // entry and dropped at each leave. Otherwise a covered page would still answer the back key.
    this.key = this.back.keyPressed$.subscribe(() => void this.onBack());
    // Without a note there is nothing to load, so the user is sent straight back.
    if (this.preload.idNote > 0) await this.load();
    else await this.back.back();
  }

  ionViewWillLeave(): void {
    this.key?.unsubscribe();
    this.store.leave();
  }

  /** Asked by the router, whichever way the user goes back. What he opens from here lets him return to the form. */
  async canLeave(): Promise<boolean> {
    // Just a step back in the history gives the form up; a page opened from here has another
    // trigger. The answer of giveUp is awaited but does not hold the navigation back.
    if (this.router.currentNavigation()?.trigger === 'popstate') await this.exits.giveUp();
    return true;
  }

  protected async load(): Promise<void> {
    // The same page can be entered again, so exits and receipts start afresh before the store
    // loads.
    this.exits.reset();
    this.receipts.reset();
    const isLoaded = await this.store.load();
    const origin = this.store.origin();
    // A new expense that fails to load leaves no form to show, so the user goes home and is told
    // there. With other origins he stays on this page.
    if (!isLoaded && origin === OrigineSaisieFrais.New) {
      await this.nav.navigateRoot('/home');
      this.toast.error(this.translate.translate('errHappen'));
    }
    if (!isLoaded) return;
    if (origin === OrigineSaisieFrais.IndemKilo) await this.askJourney();
    // The save starts without a tap, and load does not wait for its end.
    if (origin === OrigineSaisieFrais.FraisRefuse) void this.exits.save();
  }

  protected async onBack(): Promise<void> {
    // When giveUp answers false the user stays on the form.
    if (await this.exits.giveUp()) await this.back.back(`/expense-saisie/note/${this.store.idNote()}`);
  }

  protected async onSave(): Promise<void> {
    // While the user is being told of a zone's cap, a tap on save does nothing.
    if (this.zones.isTellingCap) return;
    // The mark set by an earlier invalid attempt goes before the new one.
    this.receipts.hasError.set(false);
    await this.exits.save();
  }

  protected onInvalidForm(names: string[]): void {
    if (names.includes('justificatif')) this.receipts.hasError.set(true);
    // This matters for a single name only: ['montant'] gives 'erreurDeSaisie' and ['lieu'] gives
    // 'errObligatoireManquant', unless the nif is wrong. With ['lieu', 'montant'] the plural
    // message is shown, whatever the cause.
    const isWrong = names[0] === 'montant' || this.store.form.get('nif')?.hasError('validateNif');
    const single = isWrong ? 'erreurDeSaisie' : 'errObligatoireManquant';
    this.toast.error(this.translate.translate(names.length > 1 ? 'errObligatoiresManquants' : single));
    this.inView.show(...names);
  }

  /** A mileage allowance begins with its day, on which its nature depends. */
  private async askJourney(): Promise<void> {
    const { data, role } = await this.modals.open(saisieFraisIndemKilo, { idNote: this.store.idNote() });
    // The window itself leads to the note, from where the way back must not ask again.
    if (role !== 'select' || !data) return this.preload.clear();
    // The date must be handed to the store before the nature. Its result is not awaited here; the
    // method ends with that of the nature.
    void this.store.change(ChampFrais.Date, data.date);
    await this.store.change(ChampFrais.Nature, data.nature);
  }
}
