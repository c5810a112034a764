/*
 * Prepares one receipt for display in the list. The inputs feed computed values for the picture,
 * the icon, the currency and whether a swipe is possible, so a row that is given another receipt
 * brings them all up to date. The outputs carry no value: the parent knows which receipt the row
 * holds.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { IconesService } from '@app/core/documents/icones.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { CurrencyFormatPipe, DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { DELETE_OPTION, type SwipeOption, SwipeRowComponent } from '@app/ui-kit/lists/swipe-row.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import * as reading from '../justif-reading';
import { PictureComponent } from '../picture/picture.component';

const ADD_OPTION: SwipeOption = { icon: 'add-circle', label: 'ajoutANote', color: 'primary' };

/** A receipt of the list: its picture, what was read on it, and what a swipe offers. */
@Component({
  selector: 'app-justif-row',
  templateUrl: './justif-row.component.html',
  styleUrl: './justif-row.component.scss',
  imports: [CurrencyFormatPipe, DayPipe, IonIcon, IonSpinner, PictureComponent, SwipeRowComponent, TranslatePipe],
  host: { '[class.blank]': 'isBlank()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JustifRowComponent {
  readonly justif = input.required<Justificatif>();
  /** In the list without days, an amount without a currency is one of the company's currency. */
  readonly isFlat = input(false);

  /**
   * Set while the list is loading; the receipt is then a filler without a picture or a swipe.
   */
  readonly isBlank = input(false);

  readonly preview = output();
  readonly addToNote = output();
  readonly delete = output();

  private readonly icones = inject(IconesService);
  private readonly justifs = inject(JustifsService);

  /**
   * A template sees only members of its class, so the module of helper functions is exposed as
   * one.
   */
  protected readonly reading = reading;

  protected readonly add = ADD_OPTION;
  protected readonly remove = DELETE_OPTION;

  protected readonly isPlaceholder = computed(() => reading.isPlaceholder(this.justif()));
  /**
   * A placeholder has no stored document yet, with gedDocId 0, so there is nothing to add to a
   * note or to delete.
   */
  protected readonly isSwipeable = computed(() => !this.isPlaceholder() && !this.isBlank());
  /**
   * Null for a blank row, which would otherwise ask for the image of document 0.
   */
  protected readonly photo = computed(() => (this.isBlank() ? null : getPhoto(this.justif(), this.justifs)));
  protected readonly icone = computed(() => this.icones.getNatureIconeByCode(this.justif().ocrGroupeNature));
  protected readonly hasCurrency = computed(() => {
    const { ocrDevise } = this.justif();
    // In the flat list an empty string counts as a currency and only null or undefined does not;
    // under days the empty string does not count either.
    return this.isFlat() ? ocrDevise !== null && ocrDevise !== undefined : !!ocrDevise;
  });
}

function getPhoto(justif: Justificatif, justifs: JustifsService): string {
  // Comes first because a placeholder keeps its own image in crc and has no document to fetch.
  if (reading.isPlaceholder(justif)) return justif.crc ?? '';
  if (reading.isPdf(justif)) return 'assets/icon/pdf.svg';
  // A receipt with no id but a positive idHacienda is fetched by that number; all others go by
  // gedDocId.
  return !justif.id && (justif.idHacienda ?? 0) > 0
    ? justifs.getImageHomologacion(justif.idHacienda!, justif.token, '2')
    : justifs.getImageUrl(justif.gedDocId, justif.token, '2');
}
