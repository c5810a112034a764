/*
 * Lists the organiser and the companions of a trip for one of two sides, told by an input. Each
 * entry loads afresh: for the traveller the group with its bookings, otherwise the names alone,
 * from the navigation state if it has them and from a service if not. Both answers are mapped to
 * the same shape, so the code after them need not care where they came from. A tap on a traveller
 * with bookings hands him to the detail page through the navigation state.
 */
import { Location, NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import { map, of } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { Loaded } from '@app/core/http/loaded';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { OrigineUserTravel } from '@app/domain/travel/alertes.records';
import type { VoyageControle } from '@app/domain/travel/controle.records';
import { Tcvs } from '@app/domain/travel/tcvs.service';
import { type VoyageurGroupe, VoyageEnGroupeService } from '@app/domain/travel/voyage-en-groupe.service';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { tripAddress } from '../trip-address';
import { type Groupe, groupOf, groupOfNames } from './groupe';

/** Who travels together. The traveller looks into the bookings of the others; the approver sees their names. */
@Component({
  selector: 'app-liste-voyageurs-voyage',
  templateUrl: './liste-voyageurs-voyage.page.html',
  styleUrl: './liste-voyageurs-voyage.page.scss',
  imports: [
    BackToolbarComponent,
    IonContent,
    IonHeader,
    IonIcon,
    IonItem,
    IonLabel,
    IonSkeletonText,
    LoadFailedComponent,
    NgTemplateOutlet,
    TranslateOneOrManyPipe,
    TranslatePipe,
  ],
})
export class ListeVoyageursVoyagePage {
  readonly idVoyage = input.required<string>();
  /**
   * A route parameter arrives as text, and the comparisons with the enum are strict, so it is
   * turned into a number first. Text that is no number becomes NaN, which matches no side.
   */
  readonly originUserTravel = input.required<OrigineUserTravel, string>({ transform: Number });

  private readonly context = inject(ContextService);
  private readonly dialogs = inject(DialogService);
  private readonly location = inject(Location);
  private readonly nav = inject(NavController);
  private readonly tcvs = inject(Tcvs);
  private readonly translate = inject(TranslateService);
  private readonly voyages = inject(VoyageEnGroupeService);

  protected readonly groupe = new Loaded<Groupe>();
  protected readonly isVoyageur = computed(() => this.originUserTravel() === OrigineUserTravel.Voyageur);
  /**
   * A numeric enum has its values as keys at run time, so the operator finds a member by its
   * number. NaN and numbers outside the enum give false.
   */
  protected readonly isKnownSide = computed(() => this.originUserTravel() in OrigineUserTravel);

  ionViewWillEnter(): void {
    // Ionic may bring back a page it has kept, and ngOnInit would not run again then; this hook
    // does.
    this.load();
  }

  ionViewWillLeave(): void {
    // The counterpart of the load on entry: the next visit asks again, so nothing has to be held
    // until then.
    this.groupe.drop();
  }

  protected load(): void {
    // With an unknown side there is no telling which source applies, so nothing is asked for.
    if (!this.isKnownSide()) return;
    void this.groupe.load(
      this.isVoyageur()
        ? this.voyages.getInfoVoyageGroupe(this.idVoyage()).pipe(map(groupOf))
        : this.names().pipe(map(groupOfNames)),
    );
  }

  /** What a tap leads to: his bookings, or the news that there are none. */
  protected endIcon(voyageur: VoyageurGroupe | undefined, isOrganisateur: boolean): string | null {
    // The role picks the test: for the organiser it is enough that the person is known, a
    // companion needs at least one booking. Whoever passes gets the chevron, except the user
    // himself, who gets null.
    if (isOrganisateur ? !voyageur?.voyageur : !voyageur?.prestations?.length) return 'information-circle-outline';
    return this.isUserUsed(voyageur) ? null : 'chevron-forward';
  }

  protected async onClickSurVoyageur(voyageur?: VoyageurGroupe): Promise<void> {
    // A missing list and an empty one are caught alike, since undefined and 0 are both falsy. The
    // person is tested first, so the branch below can count on one.
    if (!voyageur?.voyageur || !voyageur.prestations?.length) {
      await this.dialogs.alert({
        header: this.translate.translate('aucunePrestation'),
        message: this.translate.translate('voyageNExistePas'),
      });
    } else if (!this.isUserUsed(voyageur)) {
      // The detail page reads the traveller under the key data, and its address names only the
      // trip; without this state it could not tell who was tapped. A tap on the user himself comes
      // to neither branch and does nothing.
      const state = { data: voyageur };
      await this.nav.navigateForward(`/travel-common/detail-voyageur-groupe/${this.idVoyage()}`, { state });
    }
  }

  protected onBack(): void {
    // Whatever is not the traveller's side goes back as the approver, an unknown side included.
    // Only these two sides ever reach tripAddress here, and the non-null assertion below rests on
    // that.
    const side = this.isVoyageur() ? OrigineUserTravel.Voyageur : OrigineUserTravel.Valideur;
    void this.nav.navigateBack(tripAddress(this.idVoyage(), side)!);
  }

  private isUserUsed(voyageur?: VoyageurGroupe): boolean {
    // Two missing ids would count as equal; onClickSurVoyageur has ruled out a missing person
    // before it asks.
    return voyageur?.voyageur?.id === this.context.getUser()?.userUsed?.id;
  }

  /** The approver's trip page hands them over; who comes by a link has none. */
  private names() {
    const state = this.location.getState() as { data?: Pick<VoyageControle, 'organisateur' | 'accompagnants'> } | null;
    // Wrapping the names that were handed over gives both ways the same form, an Observable that
    // load() can map. The trip's id is text here, while the service is given a number.
    return state?.data ? of(state.data) : this.tcvs.voyage(Number(this.idVoyage()));
  }
}
