/*
 * Lists the photos whose upload failed and lets the user send each again or give it up. The list
 * is read straight from NewPhotosService, so a photo that leaves the unsent ones there leaves the
 * page too. Sending again goes through PhotoUploadsService, which ignores a photo no longer in
 * that list. The picture itself is built only when its row scrolls into view; until then an empty
 * one holds its place.
 */
import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { NewPhotosService, type UnsentPhoto } from '@app/domain/receipts/new-photos.service';
import { JustifDeletionService } from '../justif-deletion.service';
import { PhotoUploadsService } from '../photo-uploads.service';
import { PictureComponent } from '../picture/picture.component';

/** The photos that did not reach the store, each with its reason and a way to try again. */
@Component({
  selector: 'app-unsent-photos',
  template: `
    @for (photo of photos.unsent(); track photo) {
      <div class="photo" role="alert">
        <!-- Each may be as large as the phone took it: those out of sight would hold the page up. -->
        @defer (on viewport) {
          <app-picture [src]="photo.image" />
        } @placeholder {
          <app-picture [src]="null" />
        }
        <div>
          <p>{{ photo.reason | translate }}</p>
          <ion-button size="small" fill="clear" (click)="uploads.sendAgain(photo)">
            {{ 'reessayer' | translate }}
          </ion-button>
        </div>
        <ion-button fill="clear" color="medium" [attr.aria-label]="'supprimer' | translate" (click)="forget(photo)">
          <ion-icon slot="icon-only" name="close" aria-hidden="true" />
        </ion-button>
      </div>
    }
  `,
  styleUrl: './unsent-photos.component.scss',
  imports: [IonButton, IonIcon, PictureComponent, TranslatePipe],
})
export class UnsentPhotosComponent {
  private readonly deletion = inject(JustifDeletionService);
  protected readonly photos = inject(NewPhotosService);
  protected readonly uploads = inject(PhotoUploadsService);

  /** There is no other copy. */
  protected async forget(photo: UnsentPhoto): Promise<void> {
    // The question comes first, and the photo is dropped only on a yes. Any other answer leaves it
    // in the list, ready for another try.
    if (await this.deletion.ask()) await this.photos.forget(photo);
  }
}
