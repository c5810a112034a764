/*
 * Offers refusal and approval at the foot of a page and merely reports the taps; the page that
 * uses it does the work. The place of the approval depends on check: a spinner while it runs, a
 * button to try again when it failed, and the approval itself otherwise. The page moves check
 * along, for example from 'failed' back to 'running' after a retry and then to 'done'.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** What an approver decides of what is in front of him. */
@Component({
  selector: 'qel-decision-footer',
  template: `
    <ion-footer>
      <ion-toolbar>
        <div>
          <ion-button fill="clear" color="danger" [disabled]="!isThere()" (click)="refuse.emit()">
            <ion-icon slot="start" name="close-circle-outline" aria-hidden="true" />
            {{ 'rejeter' | translate }}
          </ion-button>
          @switch (check()) {
            @case ('running') {
              <ion-spinner [attr.aria-label]="'chargement' | translate" />
            }
            @case ('failed') {
              <ion-button fill="clear" (click)="retry.emit()">
                <ion-icon slot="start" name="refresh" aria-hidden="true" />
                {{ 'reessayer' | translate }}
              </ion-button>
            }
            @default {
              <ion-button fill="clear" color="success" (click)="approve.emit()">
                <ion-icon slot="start" name="checkmark-circle-outline" aria-hidden="true" />
                {{ 'approuver' | translate }}
              </ion-button>
            }
          }
        </div>
      </ion-toolbar>
    </ion-footer>
  `,
  styles: `
    :host {
      display: contents;
    }

    div {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-2);
    }

    ion-button,
    ion-spinner {
      flex: 1 0 auto;
      margin: 0;
    }

    // Two long words fit side by side; larger ones stand below each other.
    ion-button {
      --padding-start: var(--space-1);
      --padding-end: var(--space-1);
      font-size: var(--text-m);
    }

    ion-spinner {
      height: 28px;
      align-self: center;
    }
  `,
  imports: [IonButton, IonFooter, IonIcon, IonSpinner, IonToolbar, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DecisionFooterComponent {
  /** There is something to refuse already. */
  readonly isThere = input(true);
  /** What has to be known before the approval: it takes the place of its button until then. */
  readonly check = input<'running' | 'failed' | 'done'>('done');

  /**
   * Depends on isThere alone, so a refusal is possible while the check is running or after it
   * failed.
   */
  readonly refuse = output();
  /**
   * Can be emitted just while the approval button is drawn. isThere does not disable that button,
   * so a page that is still loading has to hold it back with 'running'.
   */
  readonly approve = output();
  /**
   * The button to try again stays until the page changes check; nothing is reset here.
   */
  readonly retry = output();
}
