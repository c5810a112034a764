import { Component, booleanAttribute, computed, inject, input, linkedSignal, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { previewMemo, zoomJustif } from '@app/domain/receipts/receipts.modals';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { Utils } from '@app/domain/format/utils';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CAROUSEL } from '@app/ui-kit/widgets/carousel/carousel.component';
import { DotsComponent } from '@app/ui-kit/widgets/carousel/dots.component';

/** The receipts side by side: the finger pushes from one to the next. */
@Component({
  selector: 'qel-form-select-justif',
  templateUrl: './form-select-justif.component.html',
  styleUrl: './form-select-justif.component.scss',
  imports: [CAROUSEL, DotsComponent, IonButton, IonIcon, TranslatePipe],
})
export class FormSelectJustifComponent {
  private readonly modals = inject(ModalService);
  private readonly service = inject(JustifsService);

  readonly justifs = input.required<Justificatif[]>();
  readonly isModifiable = input(false);
  readonly isObligatoire = input(false);
  readonly hasError = input(false);
  /** Leaves out the button that adds a receipt. */
  readonly control = input(false);
  /** Offers to see where each text was read on the picture. */
  readonly showsZones = input(false, { transform: booleanAttribute });
  readonly qelAddJustif = output();
  readonly qelRemoveJustif = output<string>();

  /** Other receipts start at the first; the same ones in a new answer stay where the user left them. */
  private readonly ids = computed(() =>
    this.justifs()
      .map(({ id }) => id)
      .join(),
  );
  protected readonly index = linkedSignal({ source: this.ids, computation: () => 0 });
  protected readonly current = computed(() => this.justifs()[this.index()]);
  protected readonly isPdf = Utils.isPdf;

  protected imageOf(justif: Justificatif): string {
    return Utils.isPdf(justif) ? 'assets/icon/pdf.svg' : this.service.getImageUrl(justif.id, justif.token, '2');
  }

  protected onOpen(justif: Justificatif, encadrementOCR = false): void {
    if (Utils.isPdf(justif)) this.service.onPDFDownload(justif.id, justif.token);
    else void this.modals.open(zoomJustif, { justificatif: justif, encadrementOCR });
  }

  protected onMemo({ memo }: Justificatif): void {
    void this.modals.open(previewMemo, { memo });
  }

  protected onRemove({ id }: Justificatif): void {
    this.qelRemoveJustif.emit(JSON.stringify(id));
  }
}
