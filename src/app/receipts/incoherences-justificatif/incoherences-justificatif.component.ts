/*
 * Loads the differences between an expense and its receipt and turns each into a title and a
 * sentence. The three ids select what is loaded; one holder keeps the answer and the failure
 * state, and the picture address is derived from it. The component also switches a zoomed view of
 * the receipt, which the way back closes first.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { type Incoherence, type IncoherencesJustificatif, TypeIncoherence } from '@app/domain/receipts/saf.records';
import { SafService } from '@app/domain/receipts/saf.service';
import { FormatService } from '@app/domain/format/format.service';
import { Loaded } from '@app/core/http/loaded';
import { DialogService } from '@app/core/overlays/dialog.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { escapeHtml } from '@app/core/texts/html';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { ZoomPictureComponent } from '@app/ui-kit/widgets/zoom-picture/zoom-picture.component';
import { isPdf } from '../justif-reading';

/**
 * The key type demands an entry for each member of the enum, so a new kind of difference does not
 * compile until it has its two texts. The sentence takes two values, whose order is chosen in the
 * sentence method.
 */
const TEXTS: Readonly<Record<TypeIncoherence, [title: TextKey, sentence: TextKey]>> = {
  [TypeIncoherence.Date]: ['incoherenceSurLaDate', 'incoherenceSurLaDate2'],
  [TypeIncoherence.Devise]: ['incoherenceSurLaDevise', 'incoherenceSurLaDevise2'],
  [TypeIncoherence.Montant]: ['incoherenceSurLeMontant', 'incoherenceSurLeMontant2'],
  [TypeIncoherence.Carburant]: ['incoherenceFuel', 'incoherenceFuel2'],
};

/** In what an expense and its receipt differ. */
@Component({
  selector: 'app-incoherences-justificatif',
  templateUrl: './incoherences-justificatif.component.html',
  styleUrl: './incoherences-justificatif.component.scss',
  imports: [
    BandeauTravaillerPourComponent,
    BackToolbarComponent,
    IonContent,
    IonHeader,
    IonIcon,
    LoadFailedComponent,
    TranslatePipe,
    ZoomPictureComponent,
  ],
})
export class IncoherencesJustificatifComponent {
  readonly idFrais = input(0);
  readonly idJustif = input(0);
  readonly idNote = input(0);

  private readonly dialogs = inject(DialogService);
  private readonly format = inject(FormatService);
  private readonly justifs = inject(JustifsService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly saf = inject(SafService);
  private readonly translate = inject(TranslateService);

  /**
   * Makes the imported function reachable for the template, which sees only members of the class.
   */
  protected readonly isPdf = isPdf;
  private readonly loaded = new Loaded<IncoherencesJustificatif>();
  protected readonly model = this.loaded.value;
  protected readonly failed = this.loaded.hasFailed;
  protected readonly zoom = signal(false);

  /**
   * Empty until the answer is there, or when it names no receipt; computed again whenever the
   * loaded value changes.
   */
  protected readonly urlJustif = computed(() => {
    const justif = this.model()?.justif;
    return justif ? this.justifs.getImageUrl(justif.id, justif.token, '2') : '';
  });

  ionViewWillEnter(): Promise<void> {
    return this.load();
  }

  protected async load(): Promise<void> {
    // The ids are read at each call, not at construction, when the inputs still hold their default
    // of 0. Loading again after a failure therefore builds a fresh request.
    const request = this.saf.getSafIncohernecesByLinkedGuid(this.idFrais(), this.idJustif(), this.idNote());
    await this.dialogs.during(() => this.loaded.load(request));
  }

  protected title({ incoherenceType }: Incoherence): TextKey | undefined {
    // The lookup is guarded although the table covers the enum, because the answer may hold a type
    // unknown here at run time; the title is then undefined.
    return TEXTS[incoherenceType]?.[0];
  }

  /**
   * Fills the translated sentence with the expense's and the receipt's values. An unknown type
   * gives an empty sentence. Null or undefined values become empty text, while 0 stays "0".
   */
  protected sentence({ incoherenceType, value, valueOcr }: Incoherence): string {
    const sentence = TEXTS[incoherenceType]?.[1];
    if (!sentence) return '';
    // The fuel sentence takes its values the other way round: with value 12 and valueOcr 15, an
    // amount gets 12 then 15, fuel gets 15 then 12. Changing the order here means changing the
    // texts as well.
    const values = incoherenceType === TypeIncoherence.Carburant ? [valueOcr, value] : [value, valueOcr];
    // Only dates are formatted, both of them; other kinds go in as they came.
    const shown = incoherenceType === TypeIncoherence.Date ? values.map((date) => this.format.formatDay(date)) : values;
    // The sentence goes into the page as markup, of which the values are no part.
    return this.translate.translate(sentence, ...shown.map((each) => escapeHtml(String(each ?? ''))));
  }

  protected onZoom(): void {
    this.zoom.update((on) => !on);
  }

  protected onBack(): void {
    // The first tap on back only ends the zoom, and the next one closes the window.
    if (this.zoom()) this.onZoom();
    else void this.ownWindow.close();
  }
}
