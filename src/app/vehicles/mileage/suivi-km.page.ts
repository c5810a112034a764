/*
 * Shows the monthly distances of one vehicle, requested on entry and dropped once the page has
 * left. The order is turned round between the service and the stored value, so the template can go
 * through the list as it stands.
 */
import { Component, inject, input, numberAttribute } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import { map } from 'rxjs';
import { Loaded } from '@app/core/http/loaded';
import { ProfilService, type SuiviKm } from '@app/domain/people/profil.service';
import { DatePipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';

/** How far a personal vehicle went each month, the latest first. */
@Component({
  selector: 'app-suivi-km',
  templateUrl: './suivi-km.page.html',
  styleUrl: './suivi-km.page.scss',
  imports: [
    BackToolbarComponent,
    DatePipe,
    EmptyStateComponent,
    IonContent,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    LoadFailedComponent,
    TranslatePipe,
  ],
})
export class SuiviKmPage {
  private readonly nav = inject(NavController);
  private readonly profil = inject(ProfilService);

  readonly idVehicule = input.required({ transform: numberAttribute });
  readonly plaque = input.required<string>();

  protected readonly suivi = new Loaded<SuiviKm[]>();

  ionViewWillEnter(): void {
    this.load();
  }

  ionViewDidLeave(): void {
    this.suivi.drop();
  }

  protected load(): void {
    // Array.reverse works in place, so a copy is turned round and the array that the service
    // emitted keeps its order. The latest month comes first only as long as the service gives the
    // oldest first: January, February, March become March, February, January.
    void this.suivi.load(this.profil.getSuiviKms(this.idVehicule()).pipe(map((suivi) => [...suivi].reverse())));
  }

  protected onBack(): void {
    void this.nav.navigateBack('/profil/vehicules-personnels');
  }

  protected getDateFromSuiviKm({ annee, mois }: SuiviKm): Date {
    // Months count from 0 in a Date but from 1 in the record: annee 2024 with mois 3 gives new
    // Date(2024, 2), the first of March at local midnight.
    return new Date(annee, mois - 1);
  }
}
