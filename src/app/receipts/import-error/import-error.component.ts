/*
 * Lists photos that could not be stored, each with a picture and a translated reason, in a window
 * of its own. The error code of each entry is looked up in a fixed table, and codes without an
 * entry get a general text.
 */
import { Component, inject, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import type { ErreurImport } from '@app/domain/receipts/receipts.modals';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { TextKey } from '@app/core/texts/text-key';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { PictureComponent } from '../picture/picture.component';

/**
 * Maps error codes to text keys. Two different codes share one text, so the user sees no
 * difference between them.
 */
const REASONS: Readonly<Record<string, TextKey>> = {
  crc_existant: 'errorCrcGedDocument',
  server_error: 'errServeurArchivage',
  erreur_ged: 'errServeurArchivage',
};

/** The photos of a batch that were not stored, each with its reason. */
@Component({
  selector: 'qel-import-error',
  template: `
    <ion-header class="ion-no-border"
      ><qel-back-toolbar [text]="'importEnErreur' | translate" (back)="onBack()"
    /></ion-header>
    <ion-content class="ion-padding">
      <p>{{ 'erreurImport' | translate }}</p>
      <ul>
        @for (erreur of errList(); track $index) {
          <li>
            <app-picture [src]="erreur.photo.webPath" />
            {{ messageErreur(erreur.error) | translate }}
          </li>
        }
      </ul>
    </ion-content>
  `,
  styleUrl: './import-error.component.scss',
  imports: [BackToolbarComponent, IonContent, IonHeader, PictureComponent, TranslatePipe],
})
export class ImportErrorComponent {
  /**
   * Rows are tracked by position, so the same photo may occur twice. An empty list leaves just the
   * introductory sentence.
   */
  readonly errList = input<ErreurImport[]>([]);

  private readonly ownWindow = inject(OwnWindow);

  /**
   * Turns the code into a string first, so values of other types can be looked up too:
   * "crc_existant" gives "errorCrcGedDocument", while undefined becomes "undefined", has no entry
   * and gives "erreurInterne".
   */
  protected messageErreur(error: unknown): TextKey {
    return REASONS[String(error)] ?? 'erreurInterne';
  }

  protected onBack(): void {
    void this.ownWindow.close();
  }
}
