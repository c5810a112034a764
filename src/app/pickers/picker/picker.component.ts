/*
 * Turns the type of the given entry into a title and a match flag, and closes its own window with
 * the outcome. The children's events end in the handlers below: a choice closes the window with
 * the value, a preview request puts a picture address into a signal. That signal also decides what
 * going back means, so the picture and the way out have to be changed together.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { JustifStocke } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { type PickerEntry, PickType } from '@app/domain/picking/picker-entry';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ZoomPictureComponent } from '@app/ui-kit/widgets/zoom-picture/zoom-picture.component';
import { ArrowKeysDirective } from '../parts/arrow-keys.directive';
import { PickerHeaderComponent } from '../parts/picker-header.component';
import { PickCorrespondanceCarteJustifComponent } from './pick-correspondance-carte-justif.component';
import { PickCorrespondanceJustifCarteComponent } from './pick-correspondance-justif-carte.component';
import { PickSaisieJustifGedComponent } from './pick-saisie-justif-ged.component';

/**
 * Doubles as the list of types that this picker knows: isMatch is false for a type without a
 * title.
 */
const TITLES: Readonly<Partial<Record<PickType, TextKey>>> = {
  [PickType.correspondanceCarteJustif]: 'slctJustif',
  [PickType.correspondanceJustifCarte]: 'selFraisCarte',
  [PickType.selectJustif]: 'selectJustif',
};

/** Receipts of the document store, and the matches of receipts and card expenses. */
@Component({
  selector: 'app-picker',
  templateUrl: './picker.component.html',
  imports: [
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    PickCorrespondanceCarteJustifComponent,
    PickCorrespondanceJustifCarteComponent,
    PickSaisieJustifGedComponent,
    PickerHeaderComponent,
    TranslatePipe,
    ZoomPictureComponent,
  ],
  hostDirectives: [ArrowKeysDirective],
})
export class PickerComponent {
  private readonly justifs = inject(JustifsService);
  private readonly ownWindow = inject(OwnWindow);

  readonly entry = input<PickerEntry>();

  protected readonly PickType = PickType;
  /**
   * While no entry is set, the type falls back to Libelle, which has no title above, so the result
   * is an empty string rather than an error.
   */
  protected readonly title = computed(() => TITLES[this.entry()?.type ?? PickType.Libelle] ?? '');
  /**
   * True for the two correspondence types. selectJustif has a title too and must be ruled out by
   * name.
   */
  protected readonly isMatch = computed(() => !!this.title() && this.entry()?.type !== PickType.selectJustif);
  /** The picture shown in place of the list. */
  protected readonly preview = signal<string | null>(null);

  /**
   * The identifier 0 together with an idHacienda leads to the homologation picture; with id 0 but
   * no idHacienda, or with id 12, the address is made from gedDocId.
   */
  protected onPreviewJustif({ id, idHacienda, gedDocId, token }: JustifStocke): void {
    this.preview.set(
      id === 0 && idHacienda
        ? this.justifs.getImageHomologacion(idHacienda, token, '2')
        : this.justifs.getImageUrl(gedDocId, token, '2'),
    );
  }

  protected onChoice(value: unknown): void {
    void this.ownWindow.close(value, 'select');
  }

  /**
   * The first step back from a picture returns to the list; without a picture the window closes
   * with null and the role "cancel", which sets it apart from a choice.
   */
  protected onBack(): void {
    if (this.preview()) this.preview.set(null);
    else void this.ownWindow.close(null, 'cancel');
  }
}
