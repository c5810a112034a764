/*
 * Lists the delegations that the user has given, with ways to add one and to change one. Each time
 * the page comes into view it loads the list and, if that succeeds, asks whether delegating is
 * allowed. The cards are computed from the list and carry the sentence of their rights, so they
 * follow every reload. Leaving the page drops both loaded values.
 */
import { Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { Loaded } from '@app/core/http/loaded';
import { TranslateService } from '@app/core/texts/translate.service';
import { AutorisationProfilComplet, type Delegation, TypeAccesProfil } from '@app/domain/people/delegation.records';
import { ProfilService } from '@app/domain/people/profil.service';
import { growingList } from '@app/ui-kit/lists/growing-list';
import { ListEdgeComponent } from '@app/ui-kit/lists/list-edge.component';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { MENU } from '@app/domain/people/save-profil.service';
import { ACCES_TEXTS, droitsText } from './delegation-texts';

/** Those whom the user lets act in his name. */
@Component({
  selector: 'app-mes-delegations',
  templateUrl: './mes-delegations.page.html',
  styleUrl: './mes-delegations.page.scss',
  imports: [
    BackToolbarComponent,
    DayPipe,
    EmptyStateComponent,
    IonButton,
    IonCard,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    IonToolbar,
    ListEdgeComponent,
    LoadFailedComponent,
    TranslatePipe,
  ],
})
export class MesDelegationsPage {
  private readonly nav = inject(NavController);
  private readonly profil = inject(ProfilService);
  private readonly translate = inject(TranslateService);

  protected readonly delegations = new Loaded<Delegation[]>();
  protected readonly allowDeleg = new Loaded<boolean>();
  /**
   * Stays undefined until the list is there, which sets a list still loading apart from an empty
   * one. As computed keeps its result, the sentences are not built again on each pass of change
   * detection.
   */
  protected readonly cards = growingList(
    computed(() => this.delegations.value()?.map((delegation) => ({ delegation, droits: this.getDroits(delegation) }))),
  );
  /**
   * The template can reach the table only through a member of the class.
   */
  protected readonly ACCES_TEXTS = ACCES_TEXTS;

  ionViewWillEnter(): void {
    // Loading on every entry shows a delegation just added or changed when the user comes back
    // from its form. The hook has no use for the promise, hence void.
    void this.load();
  }

  ionViewDidLeave(): void {
    this.delegations.drop();
    this.allowDeleg.drop();
  }

  protected async load(): Promise<void> {
    // The requests run one after the other: when the list cannot be loaded, the second question is
    // not asked at all.
    if (await this.delegations.load(this.profil.getDelegations(true))) {
      await this.allowDeleg.load(this.profil.getAllowDeleg());
    }
  }

  protected onBack(): void {
    void this.nav.navigateBack(MENU);
  }

  protected onDonnerDelegation(): void {
    void this.nav.navigateForward('/delegations-travailler-pour/saisie-delegation');
  }

  /**
   * Only the id travels, as the last part of the path; the card's own data is not handed over.
   */
  protected onEditDelegation({ id }: Delegation): void {
    void this.nav.navigateForward(`/delegations-travailler-pour/edit-delegations/${id}`);
  }

  /** Absent while the access is pending, or where there is none. */
  protected isAccesAutorise({ typeAccesProfil, autorisationProfilComplet }: Delegation): boolean | undefined {
    // The type is checked first, so a delegation without access gives no answer whatever its state
    // says.
    if (typeAccesProfil === TypeAccesProfil.AucunAcces) return undefined;
    // Pending must not fall through to the comparison below, which would make it false and so look
    // like a refusal.
    if (autorisationProfilComplet === AutorisationProfilComplet.EnAttente) return undefined;
    // What is left is true when granted and false otherwise, so callers must tell false from
    // undefined.
    return autorisationProfilComplet === AutorisationProfilComplet.Autorise;
  }

  /**
   * Supplies the translate service, so that the cards need to pass only the delegation.
   */
  private getDroits(delegation: Delegation): string {
    return droitsText(delegation, this.translate);
  }
}
