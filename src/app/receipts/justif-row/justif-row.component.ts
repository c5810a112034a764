import {
  ChangeDetectionStrategy,
  Component,
  type OutputEmitterRef,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { IconesService } from '@app/core/documents/icones.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { CurrencyFormatPipe, DatePipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import * as reading from '../justif-reading';
import { PictureComponent } from '../picture/picture.component';

/** Width of what a swipe lays open. */
const OPTION = 96;
/** A tap moves a little too. */
const STILL = 8;

/**
 * A receipt of the list: its picture, what was read on it, and what a swipe offers. Of plain elements: a dozen of the
 * toolkit's for each row would be felt while thousands of them scroll by.
 */
@Component({
  selector: 'app-justif-row',
  templateUrl: './justif-row.component.html',
  styleUrl: './justif-row.component.scss',
  imports: [CurrencyFormatPipe, DatePipe, IonIcon, IonSpinner, PictureComponent, TranslatePipe],
  host: {
    '[class.blank]': 'isBlank()',
    '(pointerdown)': 'onDown($event)',
    '(pointermove)': 'onMove($event)',
    '(pointerup)': 'onUp()',
    '(pointercancel)': 'onUp()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JustifRowComponent {
  readonly justif = input.required<Justificatif>();
  /** In the list without days, an amount without a currency is one of the company's currency. */
  readonly isFlat = input(false);

  readonly isBlank = input(false);

  readonly preview = output();
  readonly addToNote = output();
  readonly remove = output();

  private readonly icones = inject(IconesService);
  private readonly justifs = inject(JustifsService);

  protected readonly reading = reading;

  /** How far the card is pushed aside; above 0 to the right. */
  protected readonly offset = linkedSignal({ source: this.justif, computation: () => 0 });
  protected readonly isHeld = signal(false);
  private start: { x: number; offset: number } | null = null;
  private wasSwiped = false;

  protected readonly isPlaceholder = computed(() => reading.isPlaceholder(this.justif()));
  protected readonly photo = computed(() => (this.isBlank() ? null : getPhoto(this.justif(), this.justifs)));
  protected readonly icone = computed(() => this.icones.getNatureIconeByCode(this.justif().ocrGroupeNature));
  protected readonly hasCurrency = computed(() => {
    const { ocrDevise } = this.justif();
    return this.isFlat() ? ocrDevise !== null && ocrDevise !== undefined : !!ocrDevise;
  });

  protected onDown({ clientX, isPrimary }: PointerEvent): void {
    this.wasSwiped = false;
    if (isPrimary && !this.isPlaceholder() && !this.isBlank()) this.start = { x: clientX, offset: this.offset() };
  }

  protected onMove(event: PointerEvent): void {
    if (!this.start) return;
    const way = event.clientX - this.start.x;
    if (!this.isHeld()) {
      if (Math.abs(way) < STILL) return;
      (event.currentTarget as HTMLElement).setPointerCapture(event.pointerId);
      this.isHeld.set(true);
      this.wasSwiped = true;
    }
    const furthestLeft = reading.isInNote(this.justif()) ? 0 : -OPTION;
    this.offset.set(Math.min(OPTION, Math.max(furthestLeft, this.start.offset + way)));
  }

  protected onUp(): void {
    this.start = null;
    this.isHeld.set(false);
    this.offset.update((offset) => (Math.abs(offset) < OPTION / 2 ? 0 : Math.sign(offset) * OPTION));
  }

  protected onClick(): void {
    if (this.wasSwiped) return;
    if (this.offset()) this.offset.set(0);
    else this.preview.emit();
  }

  protected choose(option: OutputEmitterRef<void>): void {
    this.offset.set(0);
    option.emit();
  }
}

function getPhoto(justif: Justificatif, justifs: JustifsService): string {
  if (reading.isPlaceholder(justif)) return justif.crc ?? '';
  if (reading.isPdf(justif)) return 'assets/icon/pdf.svg';
  return !justif.id && (justif.idHacienda ?? 0) > 0
    ? justifs.getImageHomologacion(justif.idHacienda!, justif.token, '2')
    : justifs.getImageUrl(justif.gedDocId, justif.token, '2');
}
