import { Component, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { NewPhotosService } from '@app/domain/receipts/new-photos.service';
import { PhotoUploadsService } from '../photo-uploads.service';
import { PictureComponent } from '../picture/picture.component';

/** The photos that did not reach the store, each with its reason and a way to try again. */
@Component({
  selector: 'app-unsent-photos',
  template: `
    @for (photo of photos.unsent(); track photo) {
      <div class="photo" role="alert">
        <app-picture [src]="photo.image" />
        <div>
          <p>{{ photo.reason | translate }}</p>
          <ion-button size="small" fill="clear" (click)="uploads.sendAgain(photo)">
            {{ 'reessayer' | translate }}
          </ion-button>
        </div>
        <ion-button
          fill="clear"
          color="medium"
          [attr.aria-label]="'supprimer' | translate"
          (click)="photos.forget(photo)"
        >
          <ion-icon slot="icon-only" name="close" aria-hidden="true" />
        </ion-button>
      </div>
    }
  `,
  styleUrl: './unsent-photos.component.scss',
  imports: [IonButton, IonIcon, PictureComponent, TranslatePipe],
})
export class UnsentPhotosComponent {
  protected readonly photos = inject(NewPhotosService);
  protected readonly uploads = inject(PhotoUploadsService);
}
