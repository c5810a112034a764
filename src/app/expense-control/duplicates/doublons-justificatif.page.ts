/*
 * Shows one expense beside the others that share its receipt, from a selection that an injected
 * service holds across navigation. Entering the page reads that selection, fetches the detail by
 * expense id and receipt links, and puts the result in a Loaded holder. The layout component
 * receives this holder and draws the cards or a placeholder from it. Going back combines the
 * origin kept in the selection with the expense that was loaded.
 */
import { Component, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Loaded } from '@app/core/http/loaded';
import { DoublonsJustificatifService } from '@app/domain/approval/doublons-justificatif.service';
import type { SafDetail } from '@app/domain/receipts/saf.records';
import { SafService } from '@app/domain/receipts/saf.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { DoublonCardComponent } from './doublon-card.component';
import { DoublonsLayoutComponent } from './doublons-layout.component';
import { wayBack } from './way-back';

/** An expense beside those that carry the same receipt. */
@Component({
  selector: 'app-doublons-justificatif',
  template: `
    <app-doublons-layout heading="potentielsDoublons" [open]="open" (back)="onBack()" (retry)="ionViewWillEnter()">
      @if (open.value(); as model) {
        <h2>{{ 'fraisActuel' | translate }}</h2>
        <app-doublon-card
          [doublon]="model.doublonJustifDuFrais"
          [withJustificatif]="!multi()"
          [note]="('dansLaNoteNumero' | translate) + model.doublonJustifDuFrais.numeroPieceNote"
        />
        <h2>{{ 'potentielsDoublons' | translate }}</h2>
        @for (doublon of model.doublonsJustifSurAutreFrais; track doublon.idFrais) {
          <app-doublon-card
            withJustificatif
            [doublon]="doublon"
            [note]="('dansLaNoteNumero' | translate) + doublon.numeroPieceNote"
          />
        }
      }
    </app-doublons-layout>
  `,
  styles: `
    h2 {
      margin: var(--space-5) var(--space-4) 0;
      font-size: var(--text-l);
    }
  `,
  imports: [DoublonCardComponent, DoublonsLayoutComponent, TranslatePipe],
})
export class DoublonsJustificatifPage {
  private readonly held = inject(DoublonsJustificatifService).doublons;
  private readonly nav = inject(NavController);
  private readonly saf = inject(SafService);

  protected readonly open = new Loaded<SafDetail>();
  /** Several receipts are shared: none of them stands for the expense. */
  protected readonly multi = () => (this.held()?.links.length ?? 0) > 1;

  /**
   * Serves as the layout's retry as well as the entry hook, so it must stay fit to run several
   * times on one page instance.
   */
  ionViewWillEnter(): void {
    const held = this.held();
    // Runs before both branches, because onBack reads the same holder that load fills.
    this.open.clear();
    if (held) void this.open.load(this.saf.getSafDetailByLinkedGuid(held.idFrais, held.links));
    // After a reload nothing tells which expense it was.
    else void this.onBack();
  }

  /**
   * While the holder has no value there is no expense to return to, and wayBack answers
   * /expense-controle/liste-notes. Once expense 7 of note 3 is loaded and the origin is
   * NoteAuControlFullScreen, it answers /expense-controle/note/3.
   */
  protected async onBack(): Promise<void> {
    await this.nav.navigateBack(wayBack(this.held()?.origin, this.open.value()?.doublonJustifDuFrais));
  }
}
