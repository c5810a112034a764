import {
  ChangeDetectionStrategy,
  Component,
  type OutputEmitterRef,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** What lies beside a row, behind its card. */
export interface SwipeOption {
  readonly icon: string;
  readonly label: TextKey;
  readonly color: 'primary' | 'danger' | 'medium' | 'success';
}

export const DELETE_OPTION: SwipeOption = { icon: 'trash', label: 'supprimer', color: 'danger' };
export const REFUSE_OPTION: SwipeOption = { icon: 'close-circle-outline', label: 'rejeter', color: 'danger' };
export const APPROVE_OPTION: SwipeOption = { icon: 'checkmark-circle-outline', label: 'approuver', color: 'success' };

/** Width of what a swipe lays open. */
const OPTION = 96;
/** A tap moves a little too. */
const STILL = 8;

/**
 * A card of a long list: a tap opens it, a swipe offers what can be done with it. Of plain elements: a dozen of the
 * toolkit's for each row would be felt while hundreds of them scroll by.
 */
@Component({
  selector: 'qel-swipe-row',
  templateUrl: './swipe-row.component.html',
  styleUrl: './swipe-row.component.scss',
  imports: [IonIcon, TranslatePipe],
  host: {
    '(pointerdown)': 'onDown($event)',
    // A mouse would carry the picture away instead.
    '(dragstart)': '$event.preventDefault()',
    '(pointermove)': 'onMove($event)',
    '(pointerup)': 'onUp()',
    '(pointercancel)': 'onUp()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SwipeRowComponent {
  /** Laid open by a swipe to the right. */
  readonly start = input<SwipeOption | null>(null);
  /** Laid open by a swipe to the left. */
  readonly end = input<SwipeOption | null>(null);
  readonly disabled = input(false);
  /** What the row shows: another one begins with its card in place. */
  readonly item = input<unknown>();

  readonly tap = output();
  readonly onStart = output();
  readonly onEnd = output();

  /** How far the card is pushed aside; above 0 to the right. */
  protected readonly offset = linkedSignal({ source: this.item, computation: () => 0 });
  protected readonly isHeld = signal(false);
  private origin: { x: number; offset: number } | null = null;
  private wasSwiped = false;

  protected onDown({ clientX, isPrimary }: PointerEvent): void {
    this.wasSwiped = false;
    if (isPrimary && (this.start() || this.end())) this.origin = { x: clientX, offset: this.offset() };
  }

  protected onMove(event: PointerEvent): void {
    if (!this.origin) return;
    const way = event.clientX - this.origin.x;
    if (!this.isHeld()) {
      if (Math.abs(way) < STILL) return;
      (event.currentTarget as HTMLElement).setPointerCapture(event.pointerId);
      this.isHeld.set(true);
      this.wasSwiped = true;
    }
    const [left, right] = [this.end() ? -OPTION : 0, this.start() ? OPTION : 0];
    this.offset.set(Math.min(right, Math.max(left, this.origin.offset + way)));
  }

  protected onUp(): void {
    this.origin = null;
    this.isHeld.set(false);
    this.offset.update((offset) => (Math.abs(offset) < OPTION / 2 ? 0 : Math.sign(offset) * OPTION));
  }

  protected onClick(): void {
    if (this.wasSwiped) return;
    if (this.offset()) this.offset.set(0);
    else this.tap.emit();
  }

  protected choose(option: OutputEmitterRef<void>): void {
    this.offset.set(0);
    option.emit();
  }
}
