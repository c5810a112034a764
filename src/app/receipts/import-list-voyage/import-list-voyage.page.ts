/*
 * Shows the open trips page by page and attaches the file held by the import service to the one
 * that is tapped. The tap runs as one guarded action: check the file, send it, navigate, and
 * finally release it. Where the user ends up depends on the outcome: the trip once the file was
 * sent, the home page if it may not be sent, and the receipts if something failed.
 */
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { BackService } from '@app/core/navigation/back.service';
import { ImportFileService } from '@app/domain/receipts/import-file.service';
import { PagedList } from '@app/core/http/paged-list';
import { ActionService } from '@app/core/overlays/action.service';
import { PiecesJointesService } from '@app/domain/travel/pieces-jointes.service';
import { TravelSaisieVoyagesService } from '@app/domain/travel/travel-saisie-voyages.service';
import type { VoyageResume } from '@app/domain/travel/travel.records';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { PagedListComponent } from '@app/ui-kit/lists/paged-list.component';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { OPEN_TRIPS } from '@app/domain/travel/travel.records';

const UNTIL_CLOSED = 0;

/** The trips to one of which a file from another application can be attached. */
@Component({
  selector: 'app-import-list-voyage',
  templateUrl: './import-list-voyage.page.html',
  styleUrl: './import-list-voyage.page.scss',
  imports: [
    AlertComponent,
    DateUtcPipe,
    BackToolbarComponent,
    IonContent,
    IonHeader,
    IonItem,
    IonLabel,
    PagedListComponent,
    TranslatePipe,
  ],
})
export class ImportListVoyagePage {
  private readonly backs = inject(BackService);
  private readonly actions = inject(ActionService);
  private readonly importFile = inject(ImportFileService);
  private readonly nav = inject(NavController);
  private readonly piecesJointes = inject(PiecesJointesService);
  private readonly router = inject(Router);
  private readonly voyages = inject(TravelSaisieVoyagesService);

  protected readonly list = new PagedList<VoyageResume>(({ id }) => id);

  ionViewWillEnter(): void {
    void this.list.first((page) => this.voyages.voyages(page, OPEN_TRIPS));
  }

  protected onBack(): void {
    void this.router.navigateByUrl('/import/doc');
  }

  protected async addImportToVoyage(idVoyage: number): Promise<void> {
    // Remembered before any waiting, so that the end of the action releases the file held at the
    // time of the tap and not one that was shared meanwhile.
    const held = this.importFile.getFileToImport();
    // The veil stays until the next page is there: a second tap would attach the file once more.
    await this.actions.run(
      async () => {
        try {
          const isAttached = await this.attach(idVoyage);
          // Must precede both navigations, so that the way back from the next page does not lead
          // to this list.
          this.backs.leaveOut();
          if (isAttached) await this.router.navigateByUrl(`/travel-saisie/details-voyage/${idVoyage}`);
          else await this.nav.navigateRoot('/home');
        } catch (error) {
          await this.router.navigateByUrl('/justifs');
          // Thrown again after the navigation so that the surrounding action learns of the
          // failure; swallowed here, it would look like a success.
          throw error;
        } finally {
          // Runs on success, refusal and failure alike, and only after the navigation in each
          // branch has been awaited.
          this.importFile.clear(held);
        }
      },
      'errServer',
      UNTIL_CLOSED,
    );
  }

  /** False when the file may not be sent; the user has been told why. */
  private async attach(idVoyage: number): Promise<boolean> {
    // Both checks run before either result is used, so a file that is too large is still checked
    // for its type.
    const isSmall = await this.importFile.checkFileSize();
    const isAllowed = await this.importFile.canImportPDF();
    const { file, fileName, mimeType } = this.importFile.getFileToImport();
    // A missing file counts as a refusal too, and nothing is sent.
    if (!isSmall || !isAllowed || !file) return false;
    const form = new FormData();
    form.append('FILE', file);
    // The name and type noted at the import take precedence; the file's own are used only when
    // those are null or undefined, not when they are empty strings.
    form.append('FILENAME', fileName ?? file.name);
    form.append('mimeType', mimeType ?? file.type);
    const { success, gedResult } = await firstValueFrom(this.piecesJointes.createPJToVoyage(idVoyage, form));
    // A refusal by the server is shown as a toast, yet the result is still true: it says that the
    // file was sent, not that it was stored, and the user is taken to the trip either way.
    if (!success) this.piecesJointes.toastErrorResult(gedResult, fileName);
    return true;
  }
}
