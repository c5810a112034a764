/*
 * Shows one service or document of a trip as a card, with everything on it drawn from the single
 * booking handed in. The icon and the state text are looked up by the booking's statut, the
 * traveller's name is formatted from its record, and all three are computed signals that follow
 * when the parent passes another booking. The only state of its own is whether the remark stands
 * open.
 */
import { ChangeDetectionStrategy, Component, computed, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { PRESTATION_TEXTS } from '@app/domain/format/state-texts';
import { nomPrenom } from '@app/domain/people/nom-prenom';
import { dateLimite } from '@app/domain/travel/date-limite';
import { EtatPrestation, type Prestation } from '@app/domain/travel/prestation.records';
import { CurrencyFormatPipe, DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CellComponent } from '../cell.component';

/**
 * Partial, so a lookup may give undefined: a state without an entry here still compiles, and its
 * card simply has no icon data.
 */
const ICONS: Readonly<Partial<Record<EtatPrestation, { name: string; color: string }>>> = {
  [EtatPrestation.Demande]: { name: 'ellipse', color: 'dark' },
  [EtatPrestation.AReserver]: { name: 'warning', color: 'warning' },
  [EtatPrestation.Reservee]: { name: 'radio-button-on', color: 'dark' },
  [EtatPrestation.AConfirmer]: { name: 'ellipse', color: 'dark' },
  [EtatPrestation.Confirmee]: { name: 'ellipse', color: 'success' },
  [EtatPrestation.Emise]: { name: 'lock-closed', color: 'dark' },
  [EtatPrestation.AAnnuler]: { name: 'close-circle', color: 'danger' },
  [EtatPrestation.Annulee]: { name: 'remove-circle', color: 'danger' },
  [EtatPrestation.Voyagee]: { name: 'checkmark-circle', color: 'success' },
};

/** A service or a document of a trip. */
@Component({
  selector: 'app-document-card',
  templateUrl: './document-card.component.html',
  styleUrls: ['./document-card.component.scss', '../cells.scss'],
  imports: [CellComponent, CurrencyFormatPipe, DateUtcPipe, IonButton, IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DocumentCardComponent {
  readonly prestation = input.required<Prestation>();

  protected readonly icon = computed(() => ICONS[this.prestation().statut]);
  protected readonly state = computed(() => PRESTATION_TEXTS[this.prestation().statut]);
  protected readonly voyageur = computed(() => nomPrenom(this.prestation().voyageur));
  /**
   * Hands the import on to the template, which reaches only members of the class.
   */
  protected readonly dateLimite = dateLimite;
  protected readonly isRemarkOpen = signal(false);

  protected showRemarque(): void {
    // Flips the flag, so a second call hides the remark again.
    this.isRemarkOpen.update((isOpen) => !isOpen);
  }
}
