/*
 * Lists the lines of one payment card at a time and lets the user put them into a note, switch
 * them between private and professional, or delete them. Cards are loaded first, and choosing one
 * loads its lines, so the two loads fail and are retried separately. The kind of card and the type
 * of a line together decide what a tap or a deletion may do. Changes are made to the local lines
 * only after the back-end has answered. The note picked for one line is remembered for the next.
 */
import { Component, computed, inject, input, linkedSignal, numberAttribute, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { map } from 'rxjs';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { Loaded } from '@app/core/http/loaded';
import { orGone, untilAnswered } from '@app/core/http/or-stored';
import { BackService } from '@app/core/navigation/back.service';
import { accepted, isAccepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { type CartePaiement, type FraisCarte, TypeDebitCarte, TypeFraisCarte } from '@app/domain/cards/cartes.records';
import { ExpenseSaisieReleveCarteService } from '@app/domain/cards/expense-saisie-releve-carte.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { growingList } from '@app/ui-kit/lists/growing-list';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { SelectComponent } from '@app/ui-kit/forms/select.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { IntoNoteService } from '../into-note.service';
import { CardLineComponent } from './card-line.component';

const { DebitPerso, DebitSociete } = TypeDebitCarte;
const { Perso, Pro } = TypeFraisCarte;

/** What the user has paid with his cards, one card at a time; a tap puts a line into a note. */
@Component({
  selector: 'app-frais-carte',
  templateUrl: './frais-carte.page.html',
  styleUrl: './frais-carte.page.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    CardLineComponent,
    EmptyStateComponent,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    LoadFailedComponent,
    NavBarComponent,
    SelectComponent,
    TranslatePipe,
  ],
})
export class FraisCartePage {
  /** Of the address; 0 outside any note. */
  readonly idNote = input.required({ transform: numberAttribute });

  private readonly actions = inject(ActionService);
  private readonly backService = inject(BackService);
  private readonly dialogs = inject(DialogService);
  private readonly intoNote = inject(IntoNoteService);
  private readonly mixpanel = inject(MixpanelService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly releve = inject(ExpenseSaisieReleveCarteService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** Once the user has picked one, further lines go there too. */
  protected readonly note = linkedSignal(this.idNote);
  protected readonly cartes = new Loaded<CartePaiement[]>();
  protected readonly choices = computed(() =>
    this.cartes.value()?.map(({ id, libelle }) => ({ value: id, text: libelle })),
  );
  protected readonly carte = signal<CartePaiement | null>(null);
  protected readonly frais = new Loaded<FraisCarte[]>();
  protected readonly shown = growingList(this.frais.value);
  /**
   * One flag for both loads; onRetry finds out which of them to repeat.
   */
  protected readonly hasFailed = computed(() => this.cartes.hasFailed() || this.frais.hasFailed());
  /**
   * Also true while nothing has arrived yet, so it tells of an empty list only once isLoading is
   * false.
   */
  protected readonly isEmpty = computed(() => !this.cartes.value()?.length || !this.frais.value()?.length);
  /**
   * Lines are waited for only if there is a card to have them. A user without cards would
   * otherwise see the page load forever.
   */
  protected readonly isLoading = computed(
    () => !this.cartes.value() || (this.cartes.value()!.length > 0 && !this.frais.value()),
  );

  ionViewWillEnter(): void {
    // A linked signal resets only when its source changes. On coming back with the same address it
    // would still hold the note picked last time.
    this.note.set(this.idNote());
    void this.load();
  }

  ionViewWillLeave(): void {
    this.cartes.drop();
    this.frais.drop();
  }

  /**
   * Selecting nothing first also clears the lines of the former card. The first card is then
   * opened, or none if the list is empty or could not be had.
   */
  protected async load(): Promise<void> {
    this.cartes.clear();
    this.select(null);
    const cartes = await this.cartes.load(this.releve.cartes());
    this.select(cartes?.[0] ?? null);
  }

  /**
   * The old lines are cleared before the new ones are asked for, so they never stand under the
   * name of another card. The load is not awaited.
   */
  protected select(carte: CartePaiement | null): void {
    this.carte.set(carte);
    this.frais.clear();
    if (carte) void this.frais.load(this.releve.frais(carte.id));
  }

  protected onSelectCarte(idCarte: number): void {
    const carte = this.cartes.value()?.find(({ id }) => id === idCarte);
    // Picking the card already open does not load it again. Comparing by identity works because
    // the open card was itself taken from this list.
    if (carte && carte !== this.carte()) this.select(carte);
  }

  protected onRetry(): void {
    // A card that is set means the cards did arrive and only its lines need another try; without
    // one, all starts afresh.
    if (this.carte()) this.select(this.carte());
    else void this.load();
  }

  protected onBack(): void {
    // Names the note picked last, which may differ from the one in the address.
    void this.backService.back(`/expense-saisie/note/${this.note()}`);
  }

  protected async switchFrais({ id, type }: FraisCarte): Promise<void> {
    // Whatever is not private becomes private, so a line of neither known type turns into Perso as
    // well.
    const newType = type === Perso ? Pro : Perso;
    await this.actions.run(async () => {
      accepted(await untilAnswered(this.releve.switchFrais([id], newType)));
      // Stands behind the awaited answer: if that throws, the line keeps its former type on the
      // screen.
      this.frais.value.update((lines) => lines?.map((line) => (line.id === id ? { ...line, type: newType } : line)));
    });
  }

  protected async onSelectFrais(frais: FraisCarte): Promise<void> {
    const { typeDebit } = this.carte()!;
    // Professional lines go into a note from any card, private ones only from a company-debited
    // card. A private line on a DebitPerso card matches no branch, so the tap does nothing. A type
    // that is neither Perso nor Pro gets the general error.
    if (frais.type === Pro || (frais.type === Perso && typeDebit === DebitSociete)) await this.integrate(frais);
    else if (frais.type !== Perso) this.refuse('errHappen');
    else if (typeDebit !== DebitPerso) this.refuse('errFraisPerso');
  }

  protected async onDelete(id: number): Promise<void> {
    // Only lines of a card debited to the employee can be deleted. For the others the user is told
    // why, and that the expense can be declared private instead.
    if (this.carte()!.typeDebit !== DebitPerso) {
      const [cannot, instead] = [
        this.translate.translate('depFraisCrateSurSocPeuventPasEtreSup'),
        this.translate.translate('vousPouvezDeclarerEnTantQueFraisPerso'),
      ];
      await this.dialogs.alert({
        header: this.translate.translate('information'),
        message: `${cannot} ${instead}`,
        buttons: [{ text: this.translate.translate('fermer'), role: 'cancel' }],
      });
      return;
    }
    // Reads the card's lines anew and yields undefined if this one is no longer among them. orGone
    // gets it beside the deletion, as the means to see whether the line is still there.
    const line = this.releve.frais(this.carte()!.id).pipe(map((lines) => lines.find((each) => each.id === id)));
    await this.actions.run(async () => {
      await orGone(this.releve.delete([id]).pipe(map(isAccepted)), line);
      this.frais.value.update((lines) => lines?.filter((line) => line.id !== id));
    });
  }

  private async integrate(frais: FraisCarte): Promise<void> {
    const { typeDebit } = this.carte()!;
    await this.intoNote.put(this.note(), `/expense-saisie/saisie-note/0/idCarte/${frais.id}`, (idNote) => {
      // Set before the form is prepared, so that the next line and the way back already refer to
      // this note.
      this.note.set(idNote);
      this.mixpanel.trackUser('insert_frais_carte', {
        page_name: 'frais_cartes',
        type_frais_carte: frais.typeDebit === DebitPerso ? 'perso' : 'pro',
      });
      return this.preload.preloadFromFraisCarte(frais, idNote, null, typeDebit);
    });
  }

  private refuse(text: 'errFraisPerso' | 'errHappen'): void {
    this.toast.error(this.translate.translate(text));
  }
}
