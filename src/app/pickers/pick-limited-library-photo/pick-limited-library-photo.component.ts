/*
 * Lets the user choose one or several photos from the limited library and closes its window with
 * the choice. Both the first fetch and a change of the allowed photos go through `load`, which
 * starts again with no list, no selection and no failure. In single mode a tap closes the window
 * at once; in multiple mode taps build up `selected` until `sendPhotos` returns it.
 */
import { Component, computed, inject, input, signal, type OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonList } from '@ionic/angular/ion-list';
import { IonPopover } from '@ionic/angular/ion-popover';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { DialogService } from '@app/core/overlays/dialog.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { TranslateService } from '@app/core/texts/translate.service';
import { PhoneSettingsService } from '@app/phone/phone-settings.service';
import { type GalleryPhoto, PhotoLibraryService } from '@app/phone/photo-library.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { PickerHeaderComponent } from '../parts/picker-header.component';

/** Photos, where iOS shows the application only those that the user allowed. */
@Component({
  selector: 'app-pick-limited-library-photo',
  templateUrl: './pick-limited-library-photo.component.html',
  styleUrl: './pick-limited-library-photo.component.scss',
  imports: [
    AlertComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonItem,
    IonList,
    IonPopover,
    IonSkeletonText,
    IonToolbar,
    LoadFailedComponent,
    PickerHeaderComponent,
    TranslatePipe,
  ],
})
export class PickLimitedLibraryPhotoComponent implements OnInit {
  private readonly dialogs = inject(DialogService);
  private readonly library = inject(PhotoLibraryService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly settings = inject(PhoneSettingsService);
  private readonly translate = inject(TranslateService);

  readonly multipleSelection = input(false);
  /**
   * With the default of Infinity, the size check in `updatePhotoSelection` does not stop a choice.
   */
  readonly limit = input(Infinity);

  /** Null while they are fetched. */
  protected readonly photos = signal<GalleryPhoto[] | null>(null);
  /**
   * Membership goes by object identity, so a selection is meaningful only together with the list
   * its photos came from.
   */
  protected readonly selected = signal<ReadonlySet<GalleryPhoto>>(new Set());
  protected readonly failed = signal(false);
  protected readonly count = computed(() => this.selected().size);

  ngOnInit(): void {
    void this.loadLimitedLibraryPhotos();
  }

  protected loadLimitedLibraryPhotos(): Promise<void> {
    return this.load(() => this.library.limited());
  }

  /**
   * The answer replaces the whole list, and the selection made before is lost.
   */
  protected onUpdateLibrary(): Promise<void> {
    return this.load(() => this.library.changeLimited());
  }

  protected async updatePhotoSelection(photo: GalleryPhoto): Promise<void> {
    // Single mode closes with the bare photo, whereas `sendPhotos` closes with an object that
    // holds `photos`; the opener has to expect the form that fits its mode.
    if (!this.multipleSelection()) return this.ownWindow.close(photo, 'select');
    // Works on a copy, because a signal compares by reference and would not announce a change
    // inside the same set.
    const selected = new Set(this.selected());
    // `delete` returns true if the photo was selected, so a second tap deselects it and skips the
    // limit. With a limit of 3 and three photos selected, a fourth brings the alert and leaves the
    // selection as it was, while a tap on one of the three leaves two.
    if (!selected.delete(photo)) {
      if (selected.size >= this.limit()) {
        await this.dialogs.alert({
          message: this.translate.translate('pickLimitedPhotoLimitNumber', this.limit()),
        });
        return;
      }
      selected.add(photo);
    }
    this.selected.set(selected);
  }

  protected sendPhotos(): void {
    // Filtering the list returns the photos in its order, not in that of the taps: C and then A,
    // chosen from A, B, C, are sent as A, C.
    const photos = this.photos()?.filter((photo) => this.selected().has(photo)) ?? [];
    void this.ownWindow.close({ photos }, 'select');
  }

  protected openAppSettings(): void {
    void this.settings.openApplicationPage();
  }

  protected onCancel(): void {
    void this.ownWindow.close(null, 'cancel');
  }

  /**
   * After a failure `photos` stays null, as during the fetch, so `failed` is what tells the two
   * apart. Errors end here, which lets `ngOnInit` ignore the promise.
   */
  private async load(photos: () => Promise<GalleryPhoto[]>): Promise<void> {
    this.photos.set(null);
    this.selected.set(new Set());
    this.failed.set(false);
    try {
      this.photos.set(await photos());
    } catch (error) {
      console.error('limited photos', error);
      this.failed.set(true);
    }
  }
}
