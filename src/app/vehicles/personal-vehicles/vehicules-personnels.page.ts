/*
 * Shows the user's own vehicles and leads to the pages that add, edit, display or follow one of
 * them. Entering the page fetches the vehicles and then the profile, and merges both into the one
 * value that `liste` holds; leaving drops it. The vehicle in view and whether it is over are
 * computed from that value and `currentIndex`, so they follow a reload by themselves. The handlers
 * below take the vehicle as an argument and write its id into the next address.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import { map, switchMap } from 'rxjs';
import { Loaded } from '@app/core/http/loaded';
import { ActionService } from '@app/core/overlays/action.service';
import { PopoverService } from '@app/core/overlays/popover.service';
import { ProfilService } from '@app/domain/people/profil.service';
import { MENU } from '@app/domain/people/save-profil.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import type {
  ListeVehiculesPersonnels,
  VehiculePersonnelResume,
} from '@app/domain/vehicles/vehicule-personnel.records';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { CAROUSEL } from '@app/ui-kit/widgets/carousel/carousel.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { isOver } from '../is-over';
import { ListePersonnesComponent } from './liste-personnes.component';
import { VehicleCardComponent } from './vehicle-card.component';

/**
 * The list as the service answers it plus one flag from the profile, so that the page waits for a
 * single value.
 */
interface Vehicules extends ListeVehiculesPersonnels {
  /** The user enters and changes his vehicles himself. */
  canEdit: boolean;
}

/**
 * Three kinds of address start here: `/0/0/<now>` adds a vehicle, `/<id>/<flag>/<now>` edits one
 * and `/details/<id>/<flag>/<now>` displays one.
 */
const FORM = '/profil/saisie-vehicule-personnel';

/** Whether the form offers to remove the registration document, as its address says it. */
const canDeleteCG = ({ certificatImmatriculationField: field }: VehiculePersonnelResume): '0' | '1' =>
  field === null || field?.isSupprimable ? '1' : '0';

/** The user's own vehicles side by side, and below what belongs to the one in view. */
@Component({
  selector: 'app-vehicules-personnels',
  templateUrl: './vehicules-personnels.page.html',
  styleUrl: './vehicules-personnels.page.scss',
  imports: [
    ...CAROUSEL,
    BackToolbarComponent,
    DayPipe,
    EmptyStateComponent,
    IonContent,
    IonHeader,
    IonIcon,
    IonItem,
    IonLabel,
    IonSkeletonText,
    LoadFailedComponent,
    SubmitFooterComponent,
    TranslatePipe,
    VehicleCardComponent,
  ],
})
export class VehiculesPersonnelsPage {
  private readonly actions = inject(ActionService);
  private readonly justifs = inject(JustifsService);
  private readonly nav = inject(NavController);
  private readonly popovers = inject(PopoverService);
  private readonly profil = inject(ProfilService);

  protected readonly liste = new Loaded<Vehicules>();
  protected readonly currentIndex = signal(0);
  /** The list may have become shorter. */
  protected readonly vehicule = computed(() => {
    const vehicules = this.liste.value()?.vehicules;
    // With three vehicles and index 2, a reload that brings two finds nothing at 2 and takes the
    // last one. An empty or absent list gives undefined.
    return vehicules?.[this.currentIndex()] ?? vehicules?.at(-1);
  });
  protected readonly isOver = computed(() => isOver(this.vehicule()?.dateSortie));

  /**
   * Ionic keeps a page alive beneath the next one, so this hook also runs on the way back from the
   * form, where `ngOnInit` would not.
   */
  ionViewWillEnter(): void {
    this.load();
  }

  /**
   * Comes after the transition, so the list is not dropped while the page is still moving out.
   */
  ionViewDidLeave(): void {
    this.liste.drop();
  }

  protected load(): void {
    // The profile is asked for once the vehicles are there, and a failure of either request fails
    // the whole load. Only a literal `true` gives `canEdit`; an absent or null setting leaves it
    // false.
    void this.liste.load(
      this.profil.getVehiculesPerso().pipe(
        switchMap((liste) =>
          this.profil.getProfilSaisie().pipe(
            map((profil) => ({
              ...liste,
              canEdit: 'showVehiculesPersonnels' in profil && profil.showVehiculesPersonnels === true,
            })),
          ),
        ),
      ),
    );
  }

  protected onBack(): void {
    void this.nav.navigateBack(MENU);
  }

  protected ajouterVehiculePerso(): void {
    // There is no vehicle yet, so 0 fills the places of id and flag. The time fills `:reload` and
    // makes the address differ from that of an earlier visit.
    void this.nav.navigateForward(`${FORM}/0/0/${Date.now()}`);
  }

  protected editVehiculePerso(vehicule: VehiculePersonnelResume): void {
    // The flag is '1' when the field's setting is null or says `isSupprimable`, and '0' when the
    // setting is undefined or does not say so.
    void this.nav.navigateForward(`${FORM}/${vehicule.id}/${canDeleteCG(vehicule)}/${Date.now()}`);
  }

  protected showVehiculePerso(vehicule: VehiculePersonnelResume): void {
    void this.nav.navigateForward(`${FORM}/details/${vehicule.id}/${canDeleteCG(vehicule)}/${Date.now()}`);
  }

  /**
   * A plate such as `AB/12` stays one encoded segment and still matches
   * `suivi-km/:idVehicule/:plaque`.
   */
  protected suiviVehiculePerso({ id, numPlaque }: VehiculePersonnelResume): void {
    // In parts: a plate may hold what means something else in an address.
    void this.nav.navigateForward(['/profil/suivi-km', id, numPlaque]);
  }

  protected async onShowAutresPersonnes(event: Event, { autresPersonnes }: VehiculePersonnelResume): Promise<void> {
    await this.popovers.show(ListePersonnesComponent, { personnes: autresPersonnes }, { event });
  }

  protected onVoirCG({ certificatImmatriculation: document }: VehiculePersonnelResume): void {
    if (!document) return;
    // Handed over as a function, so the download does not begin before the action service calls
    // it.
    void this.actions.run(() => this.justifs.downloadDoc(document.idDocGed, document.token, document.fileName));
  }
}
