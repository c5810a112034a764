/*
 * Shows the journeys of one note, lets the user edit them and turns them into expenses. Entering
 * the page loads the store, and the store's model feeds the computed values. Edits go through the
 * choices service or the store, and a change that succeeded scrolls its card into view. Saving
 * keeps its promise in a field, so that the router's question whether the page may be left can
 * wait for the outcome. The services provided here belong to this page instance and share one
 * store.
 */
import {
  Component,
  ElementRef,
  Injector,
  afterNextRender,
  computed,
  inject,
  input,
  numberAttribute,
  signal,
} from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonPopover } from '@ionic/angular/ion-popover';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import type { Subscription } from 'rxjs';
import { HelpMessagesService } from '@app/core/help/help-messages.service';
import { BackService } from '@app/core/navigation/back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { TRAJET_SAUVE } from '@app/domain/expense-form/assistant-km.records';
import { FormatService } from '@app/domain/format/format.service';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoaderComponent } from '@app/ui-kit/widgets/loader.component';
import { FavouriteAddressesService } from '../favourites/favourite-addresses.service';
import { DELETED, DetailsTrajetComponent } from './details-trajet.component';
import { JourneyCardComponent } from './journey-card.component';
import { JourneyChoicesService } from './journey-choices.service';
import { canAddTrajet } from './journey-rules';
import { JourneysStore } from './journeys.store';
import { SaveJourneysService } from './save-journeys.service';

const HELP_KEY = 'help-message-trajets-multiples';

/** Several journeys with one vehicle: each becomes an expense of the note. */
@Component({
  selector: 'app-saisie-trajets',
  templateUrl: './saisie-trajets.page.html',
  styleUrl: './saisie-trajets.page.scss',
  providers: [FavouriteAddressesService, JourneyChoicesService, JourneysStore, SaveJourneysService],
  imports: [
    AlertComponent,
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    ChoiceRowComponent,
    FormPlaceholderComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonPopover,
    IonToolbar,
    JourneyCardComponent,
    LoaderComponent,
    TranslatePipe,
  ],
})
export class SaisieTrajetsPage {
  private readonly backs = inject(BackService);
  private readonly dialogs = inject(DialogService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly favourites = inject(FavouriteAddressesService);
  private readonly format = inject(FormatService);
  private readonly help = inject(HelpMessagesService);
  private readonly injector = inject(Injector);
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly translate = inject(TranslateService);
  protected readonly choices = inject(JourneyChoicesService);
  protected readonly saving = inject(SaveJourneysService);
  protected readonly store = inject(JourneysStore);

  readonly idNote = input.required({ transform: numberAttribute });

  protected readonly model = this.store.model;
  /**
   * Starts as read, so that the help message does not flash up before the stored answer is there.
   */
  protected readonly helpMessageChecked = signal(true);
  protected readonly nature = computed(() => this.format.formatNature(this.model()?.natureField.value));
  /**
   * Needs a loaded model: read before that, it would throw.
   */
  protected readonly canAdd = computed(() => canAddTrajet(this.model()!));
  /**
   * An entry without journeys can pass canAdd as soon as its nature is chosen, but then there is
   * nothing to save yet.
   */
  protected readonly canSave = computed(() => this.canAdd() && this.model()!.trajets.length > 0);
  protected readonly TRAJET_SAUVE = TRAJET_SAUVE;

  /**
   * The latest save run, including what follows it; undefined until the first one.
   */
  private saved?: Promise<void>;
  /** Everything is saved. */
  private isDone = false;
  private key?: Subscription;

  ionViewWillEnter(): void {
    // Subscribed only while the page is in front. Ionic can keep a page alive beneath the next
    // one, where it must not react to the back key.
    this.key = this.backs.keyPressed$.subscribe(() => this.onBack());
    this.isDone = false;
    this.load();
  }

  ionViewWillLeave(): void {
    this.key?.unsubscribe();
  }

  ionViewDidLeave(): void {
    // Done after the transition, as the page is still visible while it slides away.
    this.store.clear();
  }

  /** Asked by the router, whichever way the user leaves. */
  async canLeave(): Promise<boolean> {
    // Waits for a running save, whose outcome decides whether a question is needed. Once isDone is
    // set the wait has to be skipped: the navigation in onSave is itself part of this promise, so
    // the two would wait for each other for ever.
    if (!this.isDone) await this.saved;
    if (this.isDone) return true;
    const header = this.translate.translate('saisieTrajetsEnCoursTitle');
    const message = this.translate.translate('saisieTrajetsEnCoursMessageApp');
    return this.dialogs.confirm({ header, message }, 'nePasEnregistrer');
  }

  protected load(): void {
    this.saving.hasFailed.set(false);
    void this.help.isRead(HELP_KEY).then((isRead) => this.helpMessageChecked.set(isRead));
    void this.favourites.update();
    this.store.load(this.idNote());
  }

  protected onBack(): void {
    void this.backs.back();
  }

  protected async onCheckHelpMessage(): Promise<void> {
    this.helpMessageChecked.set(true);
    await this.help.markRead(HELP_KEY);
  }

  protected async onAjouterTrajet(): Promise<void> {
    const isAdded = await this.store.add();
    // The new journey is expected at the end of the list, so with three journeys after adding, the
    // card with index 2 is shown.
    this.showCard(isAdded, this.model()!.trajets.length - 1);
  }

  protected async onChangeDate(index: number, value: string | null): Promise<void> {
    this.showCard(await this.choices.chooseDate(index, value), index);
  }

  protected async onSelectAdresse(index: number, isDeparture: boolean): Promise<void> {
    this.showCard(await this.choices.chooseAdresse(index, isDeparture), index);
  }

  protected async onOpenDetails(index: number): Promise<void> {
    // Shared with the dialog, which gets this same signal; what it holds at closing is what is
    // sent.
    const remark = signal(this.model()!.trajets[index]!.remarqueField.value ?? '');
    // Closing first stores the remark, and the dialog stays open if that fails. After a deletion
    // nothing may be sent, since the index could by then name the journey that moved up.
    const { role } = await this.modals.show(
      DetailsTrajetComponent,
      { index, remark, store: this.store },
      { canDismiss: (_data, role) => Promise.resolve(role === DELETED || this.store.setRemark(index, remark())) },
    );
    // A deleted journey has no card left to show.
    this.showCard(role !== DELETED, index);
  }

  protected onSave(): void {
    // Progress is set while journeys are being saved, so a second tap then does nothing.
    if (this.saving.progress()) return;
    this.saved = this.saving.save().then(async (isDone) => {
      // Has to be set before navigating, because canLeave reads it.
      this.isDone = isDone;
      if (!isDone) return;
      // Who has gone back or followed a link meanwhile waits for his page.
      const leaving = this.router.currentNavigation();
      // Going back through the history already moves off this page, so only other ways out need it
      // left out of the history.
      if (leaving?.trigger !== 'popstate') this.backs.leaveOut();
      if (!leaving) await this.nav.navigateRoot(`/expense-saisie/note/${this.idNote()}`);
    });
  }

  /**
   * The card is looked up after the next render, because that of a journey just added is not in
   * the page before. The injector is passed on since this runs outside an injection context. With
   * "nearest", a card that is fully in view does not move.
   */
  private showCard(isChanged: boolean, index: number): void {
    const card = () => this.element.querySelector(`#trajet-${index}`);
    if (isChanged) afterNextRender(() => card()?.scrollIntoView({ block: 'nearest' }), { injector: this.injector });
  }
}
