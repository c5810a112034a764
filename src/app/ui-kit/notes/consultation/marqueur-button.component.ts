/*
 * Shows whether an expense is on hold and opens a menu to change that. The current status and both
 * ids go into a popover with MenuMarqueurComponent, which saves the change and closes with the new
 * mark; this component then emits it. It keeps no copy of that mark, so its icon changes only once
 * the parent passes the new one back in.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { ModalResult } from '@app/core/overlays/modal.service';
import { PopoverService } from '@app/core/overlays/popover.service';
import { type MarqueurFrais, StatutMarqueur } from '@app/domain/notes/frais.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { MenuMarqueurComponent } from './menu-marqueur.component';

/** Shows an approver whether an expense is on hold, and lets him change that. */
@Component({
  selector: 'qel-marqueur-button',
  template: `
    <ion-button
      fill="clear"
      [class.on-hold]="isOnHold()"
      [color]="isOnHold() ? 'caution' : 'primary'"
      [attr.aria-label]="(isOnHold() ? 'enleverMarqueur' : 'marquerEnAttente') | translate"
      (click)="onOpenMarqueur($event)"
    >
      <ion-icon slot="icon-only" aria-hidden="true" [name]="isOnHold() ? 'hourglass' : 'bookmark-outline'" />
    </ion-button>
  `,
  styles: `
    ion-button {
      --border-radius: 50%;
    }
    .on-hold {
      border-radius: 50%;
      background: var(--color-caution-soft);
    }
  `,
  imports: [IonButton, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MarqueurButtonComponent {
  /**
   * Null and undefined both count as not on hold.
   */
  readonly marqueur = input<MarqueurFrais | null>();
  readonly idNote = input.required<number>();
  readonly idFrais = input.required<number>();
  readonly marqueurChange = output<MarqueurFrais>();

  private readonly popovers = inject(PopoverService);

  protected readonly isOnHold = computed(() => this.marqueur()?.statut === StatutMarqueur.EnAttente);

  protected async onOpenMarqueur(event: Event): Promise<void> {
    // The names must match the inputs of the menu. Without a mark the status is undefined, and the
    // menu then offers to put the expense on hold.
    const inputs = { marqueur: this.marqueur()?.statut, idNote: this.idNote(), idFrais: this.idFrais() };
    // An Ionic popover uses the click event to open at the button that was pressed.
    const look = { event, cssClass: 'popover-menu-note' };
    const { data, role }: ModalResult<MarqueurFrais> = await this.popovers.show(MenuMarqueurComponent, inputs, look);
    // A refused update closes the menu with "cancel", and a menu closed without a choice brings no
    // mark; in both cases the parent hears nothing.
    if (role === 'success' && data) this.marqueurChange.emit(data);
  }
}
