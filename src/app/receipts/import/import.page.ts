/*
 * Opens the phone's photo selection as soon as the page is shown, stores the chosen photos in the
 * import service and moves on to the receipts. The page itself offers nothing to do but the
 * navigation bar.
 */
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BackService } from '@app/core/navigation/back.service';
import { CameraService } from '@app/domain/receipts/camera.service';
import { ImportService } from '@app/domain/receipts/import.service';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Lies behind the phone's own window, in which the user chooses photos. The receipts page sends them. */
@Component({
  selector: 'qel-import',
  template: `
    <ion-header class="ion-no-border">
      <ion-toolbar>
        <ion-title>{{ 'importer' | translate }}</ion-title>
      </ion-toolbar>
    </ion-header>
    <ion-content />
    <ion-footer><qel-nav-bar /></ion-footer>
  `,
  imports: [IonContent, IonFooter, IonHeader, IonTitle, IonToolbar, NavBarComponent, TranslatePipe],
})
export class ImportPage {
  private readonly backs = inject(BackService);
  private readonly camera = inject(CameraService);
  private readonly imports = inject(ImportService);
  private readonly router = inject(Router);

  async ionViewDidEnter(): Promise<void> {
    // Empties the list before the selection opens, so photos of an earlier import are not taken
    // for new ones when the user chooses none.
    this.imports.cleanListImport();
    const photos = await this.camera.getCameraMultiplePhotoGallery();
    // Without a result the list stays empty, and the way still leads to the receipts. An empty
    // array would count as a result and be stored.
    if (photos) this.imports.setListImport(photos);
    // Nobody comes back here: the way back from the receipts would ask for photos again.
    this.backs.leaveOut();
    // The photos must be in the service by now, since the next page takes them from there.
    await this.router.navigateByUrl('/justifs');
  }
}
