/*
 * Tells the user why the application and the back-end do not fit, choosing text, advice and store
 * flag from a table by the number in the route. The number is read each time the page is entered,
 * because Ionic can keep a page alive and show it again without constructing it anew.
 */
import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { settings } from '@app/core/environment';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoginHeaderComponent } from '../login-header/login-header.component';

/** What each outcome of the version check says, and whether an update from the stores helps. */
const MESSAGES: Readonly<Record<number, { text: TextKey; advice: TextKey; hasStores: boolean } | undefined>> = {
  2: { text: 'majPelorinEntreprise', advice: 'relancerUlterieur', hasStores: false },
  3: { text: 'versionOutdated', advice: 'verifMajStore', hasStores: true },
  4: { text: 'nvlAppDispo', advice: 'verifMajStore', hasStores: true },
  5: { text: 'nonDeployee', advice: 'attendreMajVersion', hasStores: false },
};

/** The application and the company's back-end cannot work together. */
@Component({
  selector: 'app-version',
  templateUrl: './version.page.html',
  styleUrls: ['../login.scss', './version.page.scss'],
  imports: [IonContent, IonHeader, IonIcon, LoginHeaderComponent, TranslatePipe],
})
export class VersionPage {
  private readonly route = inject(ActivatedRoute);

  protected readonly stores = settings.stores;
  /**
   * The table has no entry 0, so the signal starts out undefined.
   */
  protected readonly message = signal(MESSAGES[0]);

  ionViewWillEnter(): void {
    // "3" becomes 3 and gives "versionOutdated" with the stores. A missing parameter becomes 0 and
    // other text NaN; neither has an entry, so the message is undefined.
    this.message.set(MESSAGES[Number(this.route.snapshot.paramMap.get('display'))]);
  }
}
