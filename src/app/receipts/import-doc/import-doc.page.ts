/*
 * Lets the user choose whether a file received from another application goes to the receipts or to
 * a trip. On entry it counts the open trips; when there are none, the file goes to the receipts
 * without a question. The automatic and the tapped choice share one method, and the settled field
 * keeps the same file from being dealt with twice. For a trip it only navigates on, leaving the
 * file with the import service.
 */
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { ImportFileService } from '@app/domain/receipts/import-file.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { TravelSaisieVoyagesService } from '@app/domain/travel/travel-saisie-voyages.service';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { OPEN_TRIPS } from '@app/domain/travel/travel.records';

/** Asks where a file goes that another application handed over. */
@Component({
  selector: 'app-import-doc',
  templateUrl: './import-doc.page.html',
  styleUrl: './import-doc.page.scss',
  imports: [AlertComponent, BackToolbarComponent, IonContent, IonHeader, IonIcon, IonItem, IonLabel, TranslatePipe],
})
export class ImportDocPage {
  private readonly importFile = inject(ImportFileService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly voyages = inject(TravelSaisieVoyagesService);

  /** The file for which the user, or the lack of trips, has decided. */
  private settled: unknown = null;

  async ionViewWillEnter(): Promise<void> {
    this.settled = null;
    // Not awaited, and a rejection is swallowed, so the page goes on whether or not a window could
    // be closed.
    void this.ownWindow.close().catch(() => undefined);
    try {
      const { pagination } = await firstValueFrom(this.voyages.voyages(1, OPEN_TRIPS));
      // Only an explicit total of 0 decides for the user. An answer without pagination leaves the
      // choice open.
      if (pagination?.nbRecordsTotal === 0) await this.AddToMesJustifs();
    } catch (error) {
      // The user still has his choice.
      console.warn('trips not counted', error);
    }
  }

  ionViewWillLeave(): void {
    // The trip count may arrive after the user has gone on to the list of trips. With the file
    // marked as settled, that late answer no longer moves it to the receipts.
    this.settled = this.importFile.getFileToImport();
  }

  protected async AddToMesJustifs(): Promise<void> {
    const file = this.importFile.getFileToImport();
    if (this.settled === file) return;
    // Marked before the first await, so a second tap during the import finds the same file and
    // returns. The comparison is by identity, so a newly shared file object passes.
    this.settled = file;
    await this.importFile.importFileToJustif();
    // Another file has been shared meanwhile: the user decides on it here.
    if (await this.importFile.isImportingFile()) return;
    await this.router.navigateByUrl('/justifs');
    // Comes after the navigation has finished, so the event is not sent while this page is still
    // the open one.
    this.importFile.emitUpdateJustifsEvent();
  }

  protected async AddToMesVoyages(): Promise<void> {
    await this.router.navigateByUrl('/import/list-voyage');
  }

  protected async onBack(): Promise<void> {
    // Backing out gives up the file, so it is not offered again later.
    this.importFile.clear();
    await this.nav.navigateRoot('/home');
  }
}
