/*
 * Keeps the landing page current: counters first, then the cards for trips, the next service and
 * SOS. Entering the page renews one subscription to due$, and each of its signals starts
 * updateHome, which replaces a load still running. Failed counters put the page into its failed
 * state, while a failed card only ends the chain behind it. The setting of the camera button and
 * the help message are read apart from this, so neither waits for the other. The remaining
 * handlers track a tap and navigate.
 */
import { Component, type OnDestroy, computed, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFab } from '@ionic/angular/ion-fab';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import {
  Observable,
  ReplaySubject,
  type Subscription,
  catchError,
  concat,
  defer,
  EMPTY,
  firstValueFrom,
  finalize,
  switchMap,
  tap,
} from 'rxjs';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { ContextService } from '@app/core/context/context.service';
import { TypeOnBoardMaNote } from '@app/domain/home/onboarding.records';
import { type HomeModel, HomeService } from '@app/domain/home/home.service';
import { AvisService } from '@app/core/help/avis.service';
import { HelpMessagesService } from '@app/core/help/help-messages.service';
import { type SosInfo, SosService } from '@app/core/help/sos.service';
import { type ActionPhoto, ProfilService } from '@app/domain/people/profil.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { ProchainePresta } from '@app/domain/travel/prestation.records';
import type { ProchainsVoyages } from '@app/domain/travel/travel.records';
import { TravelSaisieVoyagesService } from '@app/domain/travel/travel-saisie-voyages.service';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { OnBoardService } from '@app/ui-kit/onboarding/on-board.service';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { LogoComponent } from '@app/ui-kit/widgets/logo.component';
import { CameraButtonComponent } from '../camera-button/camera-button.component';
import { HomeCardComponent } from '../home-card/home-card.component';
import { NextPrestaComponent } from '../next-presta/next-presta.component';
import { NextVoyagesComponent } from '../next-voyages/next-voyages.component';

/**
 * Used both to read and to mark the message, so the two must share it.
 */
const HELP_KEY = 'help-action-photo';

/**
 * Paths with an event of their own. Any other path finds nothing here and navigates without it;
 * /justifs has its event in navigateCtrl.
 */
const EVENTS: Readonly<Record<string, string>> = {
  '/expense-controle/liste-notes': 'pave_cn',
  '/travel-controle/liste-voyages': 'pave_ctrl_voy',
  '/travel-saisie/liste-voyages': 'pave_voy',
};

/** Where the user lands: what waits for him, what comes next, and the way to everything else. */
@Component({
  selector: 'app-home',
  templateUrl: './home.page.html',
  styleUrl: './home.page.scss',
  imports: [
    AlertComponent,
    BandeauTravaillerPourComponent,
    CameraButtonComponent,
    HomeCardComponent,
    IonFab,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    LoadFailedComponent,
    LogoComponent,
    NavBarComponent,
    NextPrestaComponent,
    NextVoyagesComponent,
    TranslateOneOrManyPipe,
    TranslatePipe,
  ],
})
export class HomePage implements OnDestroy {
  private readonly avis = inject(AvisService);
  private readonly context = inject(ContextService);
  private readonly helpMessages = inject(HelpMessagesService);
  private readonly home = inject(HomeService);
  private readonly mixpanel = inject(MixpanelService);
  private readonly nav = inject(NavController);
  private readonly onBoard = inject(OnBoardService);
  private readonly profil = inject(ProfilService);
  private readonly sosService = inject(SosService);
  private readonly translate = inject(TranslateService);
  private readonly voyages = inject(TravelSaisieVoyagesService);

  protected readonly user = this.context.user;
  /**
   * Null before the first answer, after a failure and after a change of user.
   */
  protected readonly model = signal<HomeModel | null>(null);
  /** The counters could not be had. */
  protected readonly failed = signal(false);
  protected readonly nextVoyages = signal<ProchainsVoyages | null>(null);
  protected readonly voyagesCount = signal(0);
  protected readonly nextPresta = signal<ProchainePresta | undefined>(undefined);
  protected readonly sos = signal<SosInfo | undefined>(undefined);
  protected readonly actionPhoto = signal<ActionPhoto | null>(null);
  /**
   * Starts as read, so that the message does not appear briefly before the stored answer is in.
   */
  protected readonly helpMessageChecked = signal(true);

  /** The user works as himself, not for somebody else. */
  protected readonly isOwn = computed(() => this.context.userLogIsUserUsed());
  protected readonly accesHomologacion = computed(() => !!this.user()?.utilisateur?.accesHomologacion);
  /** His expenses, or those of the person he works for, are his to enter. */
  protected readonly entersExpenses = computed(() => this.isOwn() || !!this.user()?.utilisateur?.expense);
  /**
   * Needs a next service that allows SOS, a user working as himself and an active SOS. As the SOS
   * answer is shown after the service, this stays false until both are there.
   */
  protected readonly showsSos = computed(() => {
    const next = this.nextPresta();
    return !!next?.prestation && !!next.sos && this.isOwn() && !!this.sos()?.isActive;
  });
  protected readonly translationAlertActionPhoto = computed(() => this.translate.translate('actionPhotoAideMessage'));

  /** The cards above the counters are on their way for the first time: their room is kept. */
  protected readonly cardsPending = signal(true);

  /**
   * Id of the user the last load was for; updateHome compares it to notice a change of user.
   */
  private shownFor?: number;
  private updates?: Subscription;

  ionViewWillEnter(): void {
    // Ionic can keep a page alive and enter it again. Without this, each visit would add a
    // subscription and every signal would load the page several times.
    this.updates?.unsubscribe();
    // A new signal drops the load before it, so a late answer cannot overwrite a newer one.
    this.updates = this.home.due$.pipe(switchMap(() => this.updateHome())).subscribe();
    void this.readSettings();
  }

  ngOnDestroy(): void {
    this.updates?.unsubscribe();
  }

  protected retry(): void {
    this.home.refresh();
  }

  protected async navigateCtrl(path: string): Promise<void> {
    const event = EVENTS[path];
    if (event) this.track(event);
    await this.nav.navigateRoot(path);
    // The receipts page is tracked and introduced only after the navigation, so the introduction
    // opens over that page and not over this one.
    if (path === '/justifs') {
      this.track('btn_jd');
      this.onBoard.displayOnboardMesJustifsModal();
    }
  }

  /** Makes a note: the first one, the only one there is, or one of several. */
  protected async navigate({ notesActives, uneNoteActive }: HomeModel): Promise<void> {
    this.track('btn_fmn');
    // One note opens directly by its id. None leads to the form for a new note, and three, say,
    // lead to the list; only these two cases show an introduction.
    if (notesActives === 1) {
      await this.nav.navigateRoot(`/expense-saisie/note/${uneNoteActive}`);
      return;
    }
    const isFirst = notesActives === 0;
    await this.nav.navigateRoot(isFirst ? '/expense-saisie/saisie-note/0' : '/expense-saisie/liste-notes');
    this.onBoard.displayOnboardFaireMaNoteModal(
      isFirst ? TypeOnBoardMaNote.FaireMaNoteZeroNote : TypeOnBoardMaNote.FaireMaNotePlusieursNotes,
    );
  }

  protected async fraisCarte({ nbCartes }: HomeModel): Promise<void> {
    // Without a card the tap has no effect and is not tracked either.
    if (nbCartes <= 0) return;
    this.track('btn_add_frais_carte_home');
    await this.nav.navigateForward('/expense-saisie/frais-carte/0');
    this.onBoard.displayOnboardFraisCarteModal();
  }

  protected async onSelectNextPresta(): Promise<void> {
    this.track('pave_presta');
    // Counts on a next service being loaded, since the id of its trip goes into the path.
    await this.nav.navigateForward(`/travel-saisie/details-voyage/${this.nextPresta()?.prestation?.idMission}`);
  }

  protected async onSOS(): Promise<void> {
    this.mixpanel.trackUser('btn_sos');
    await this.nav.navigateForward('/sos');
  }

  protected onCheckHelpMessage(): void {
    // The message disappears at once; storing that it was read goes on in the background.
    void this.helpMessages.markRead(HELP_KEY);
    this.helpMessageChecked.set(true);
  }

  /** The counters first, as soon as the page opens; the rest follows and may fail without taking them away. */
  private updateHome(): Observable<unknown> {
    const idUser = this.context.getUser()?.userUsed?.id;
    // Counters of another user must not stay in sight while the new ones load. Going from user 5
    // to user 8 clears them; a reload for user 8 keeps the old figures until the new ones arrive.
    if (idUser !== this.shownFor) this.model.set(null);
    this.shownFor = idUser;
    this.failed.set(false);
    // The order of the operators matters: tap stands before the cards and so sees the counters
    // alone, catchError stands after them and covers both. The finalize at the end runs however
    // the load ends, even when a newer one replaces it, so the room for the cards is not kept for
    // good.
    return this.home.getHome().pipe(
      tap({
        next: (model) => {
          this.model.set(model);
          // Not awaited: the cards need not wait until the counters are kept.
          void this.home.keep(model);
        },
        // Only a failure of the counters gets here. A failing card goes straight to catchError and
        // leaves the model and failed untouched.
        error: () => {
          this.model.set(null);
          this.failed.set(true);
        },
      }),
      switchMap(() => this.loadCards()),
      catchError((error: unknown) => {
        // An error has to end here. Passed on, it would end the subscription to due$, and later
        // signals would go unheard until the page is entered again.
        console.warn('home page incomplete', error);
        return EMPTY;
      }),
      finalize(() => this.cardsPending.set(false)),
    );
  }

  /** Asks for everything at once and shows it in this order; what follows a failure keeps what it showed. */
  private loadCards(): Observable<unknown> {
    // The four calls leave together because ask subscribes at once; together they take about as
    // long as the slowest, not the sum.
    const trips = ask(this.voyages.nextVoyages(1, 10));
    const count = ask(this.voyages.voyages(1));
    const presta = ask(this.voyages.nextPresta());
    const sos = ask(this.sosService.getSosInfo());
    // Each part waits until the one before has completed, so an SOS answer that comes first is
    // held back. If the count fails, the trips stay on screen, but the next service, SOS and the
    // question for an opinion are skipped.
    return concat(
      trips.pipe(tap((answer) => this.nextVoyages.set(answer))),
      count.pipe(tap(({ pagination }) => this.voyagesCount.set(pagination?.nbRecordsTotal ?? 0))),
      presta.pipe(
        tap((answer) => {
          this.nextPresta.set(answer);
          // The cards need not wait for the SOS answer or the opinion, so their room is given up
          // here and not only at the end.
          this.cardsPending.set(false);
        }),
      ),
      sos.pipe(tap((answer) => this.sos.set(answer))),
      defer(() => this.askForOpinion()),
    );
  }

  private async askForOpinion(): Promise<void> {
    // Reached last through defer, which starts it only when its turn comes. The alert is not
    // awaited, so the load completes without waiting for the user.
    if (this.avis.isDue(await this.avis.getAvisRemiseWkf())) void this.avis.presenteAlertHomeAvis();
  }

  private async readSettings(): Promise<void> {
    // Catches its own failure, so the help message is read and the visit tracked even when the
    // setting cannot be had.
    await this.readActionPhoto();
    this.helpMessageChecked.set(await this.helpMessages.isRead(HELP_KEY));
    this.track('item_connect');
  }

  protected async readActionPhoto(): Promise<void> {
    try {
      // After a failure the setting known before stays; on the first visit that is null.
      this.actionPhoto.set(await firstValueFrom(this.profil.getActionPhoto()));
    } catch (error) {
      console.warn('camera button unknown', error);
    }
  }

  private track(event: string): void {
    this.mixpanel.trackUser(event, { page_name: 'home' });
  }
}

/** Sends a call now; its answer waits for whoever wants it. */
function ask<T>(call: Observable<T>): Observable<T> {
  // Keeps the last value, and also the failure or completion, for a reader who comes later. A
  // plain Subject would lose a value that arrives before concat gets to it.
  const answer = new ReplaySubject<T>(1);
  // The subject itself is the subscriber, so a reader who leaves does not cancel the call.
  call.subscribe(answer);
  return answer;
}
