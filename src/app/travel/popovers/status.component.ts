/*
 * Turns the state, type and channel of a booking into one translated sentence and shows it on a
 * button that fills the popover. The three inputs feed a computed message: statusDetails picks the
 * key and the order of the words, then the translate service puts them together. A tap closes the
 * window that holds the component.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { OwnWindow } from '@app/core/overlays/own-window';
import { TranslateService } from '@app/core/texts/translate.service';
import type { EtatPrestation } from '@app/domain/travel/prestation.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { statusDetails } from './status-details';

/** Says in one sentence what the state of a booking means. A tap anywhere on it closes it. */
@Component({
  selector: 'app-status',
  template: `
    <button type="button" (click)="onDismiss()">
      <span>{{ affMessage() }}</span>
      <span class="close">
        <ion-icon name="close-outline" aria-hidden="true" />
        {{ 'fermer' | translate }}
      </span>
    </button>
  `,
  styles: `
    button {
      display: flex;
      flex-direction: column;
      gap: var(--space-3);
      width: 100%;
      padding: var(--space-4);
      background: none;
      color: var(--color-text);
      font: inherit;
      text-align: start;
    }
    .close {
      display: inline-flex;
      align-items: center;
      align-self: flex-end;
      gap: var(--space-1);
      color: var(--color-primary-text);
      font-weight: 600;
    }
  `,
  imports: [IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StatusComponent {
  readonly canal = input.required<string>();
  readonly statut = input.required<EtatPrestation>();
  readonly type = input.required<string>();

  private readonly ownWindow = inject(OwnWindow);
  private readonly translate = inject(TranslateService);

  /**
   * Reads its inputs as signals, so the sentence follows when one of them changes.
   */
  protected readonly affMessage = computed(() => {
    // A state without a message becomes an empty list, which leaves the key undefined instead of
    // failing at the destructuring.
    const [key, ...args] = statusDetails(this.statut(), this.type(), this.canal()) ?? [];
    // Without a key the translate service is not asked at all, and the button keeps only its
    // closing label.
    return key ? this.translate.translate(key, ...args) : '';
  });

  protected onDismiss(): void {
    void this.ownWindow.close();
  }
}
