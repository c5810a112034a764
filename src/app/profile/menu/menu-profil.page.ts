/*
 * Shows the profile menu and opens the entry that is tapped. Each time the page is entered, it
 * asks whether the user has vehicles, then for the profile, and entriesOf turns both answers into
 * the list held in entries. Tapping an entry hands its path to the router.
 */
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { catchError, map, of, switchMap } from 'rxjs';
import { Loaded } from '@app/core/http/loaded';
import { ProfilService } from '@app/domain/people/profil.service';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { type EntreeProfil, entriesOf } from './entries';

/** The parts of the user's profile, as far as his company opens them to him. */
@Component({
  selector: 'app-menu-profil',
  templateUrl: './menu-profil.page.html',
  styleUrl: './menu-profil.page.scss',
  imports: [
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonItem,
    IonLabel,
    IonSkeletonText,
    IonTitle,
    IonToolbar,
    NavBarComponent,
    TranslatePipe,
  ],
})
export class MenuProfilPage {
  private readonly profil = inject(ProfilService);
  private readonly router = inject(Router);

  protected readonly entries = new Loaded<EntreeProfil[]>();

  ionViewWillEnter(): void {
    // Caught here, before the two requests are joined, so that a failure counts as "no vehicle"
    // and the menu still appears. A failure of the profile request is not caught and reaches
    // entries.
    const hasVehicules = this.profil.hasVehiculesPerso().pipe(catchError(() => of(false)));
    // The profile is asked for only once the vehicle answer is there, because entriesOf needs
    // both.
    void this.entries.load(
      hasVehicules.pipe(switchMap((has) => this.profil.getProfilSaisie().pipe(map((model) => entriesOf(model, has))))),
    );
  }

  protected open({ path }: EntreeProfil): void {
    void this.router.navigateByUrl(path);
  }
}
