/*
 * Presents one expense of a set of possible duplicates: the step of its note, an icon for its
 * nature and a picture of its receipt. All of these are computed from the `doublon` input and
 * follow it when it changes. `canZoom` builds on `image`, and `zoom` opens the same receipt in a
 * modal.
 */
import { ChangeDetectionStrategy, Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IconesService } from '@app/core/documents/icones.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { NOTE_STEPS } from '@app/domain/format/state-texts';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { zoomJustif } from '@app/domain/receipts/receipts.modals';
import type { SafDoublon } from '@app/domain/receipts/saf.records';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { CurrencyFormatPipe, DayPipe, NatureFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

const PDF = 'application/pdf';

/** One of several expenses that may be the same, with its receipt where that is what they share. */
@Component({
  selector: 'app-doublon-card',
  templateUrl: './doublon-card.component.html',
  styleUrl: './doublon-card.component.scss',
  imports: [BadgeComponent, CurrencyFormatPipe, DayPipe, IonIcon, NatureFormatPipe, TranslatePipe],
  host: { class: 'page-card' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DoublonCardComponent {
  private readonly icones = inject(IconesService);
  private readonly justifs = inject(JustifsService);
  private readonly modals = inject(ModalService);

  readonly doublon = input.required<SafDoublon>();
  /** Says in which note the expense is. */
  readonly note = input.required<string>();
  /**
   * The transform lets a parent write the bare attribute, which counts as true; left out, it is
   * false.
   */
  readonly withJustificatif = input(false, { transform: booleanAttribute });

  protected readonly etat = computed(() => NOTE_STEPS[this.doublon().typeEtatNote]);
  protected readonly icone = computed(
    () => `qel-icone ${this.icones.getNatureIconeOcr(this.doublon().natureFrais.affectationOcr)}`,
  );
  /**
   * A PDF gets a fixed icon, whatever its id or token. Another type needs both to build an
   * address, so an id of 0 or an empty token gives null and no picture.
   */
  protected readonly image = computed(() => {
    const { id, mimeType, token } = this.doublon().justificatif;
    if (mimeType === PDF) return 'assets/icon/pdf.svg';
    return id && token ? this.justifs.getImageUrl(id, token, '2') : null;
  });
  /**
   * A PDF has an `image` too, its icon, so the type has to be tested as well to keep that icon
   * from being enlarged.
   */
  protected readonly canZoom = computed(() => !!this.image() && this.doublon().justificatif.mimeType !== PDF);

  protected async zoom(): Promise<void> {
    await this.modals.open(zoomJustif, { justificatif: this.doublon().justificatif });
  }
}
