/*
 * Compares an expense with its possible duplicates, each on a card, under a summary of what they
 * share. The choice of expense comes from `DoublonsFraisService`; on entry the page uses its links
 * and id to load the model into `open`, from which the template and the summary are drawn. A retry
 * runs the same entry step again. Going back combines the origin of the choice with the expense
 * that was loaded.
 */
import { Component, computed, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { Loaded } from '@app/core/http/loaded';
import { escapeHtml } from '@app/core/texts/html';
import { TranslateService } from '@app/core/texts/translate.service';
import { DoublonsFraisService } from '@app/domain/approval/doublons-frais.service';
import { FormatService } from '@app/domain/format/format.service';
import type { SafDoublon, SafDoublonFraisViewModel } from '@app/domain/receipts/saf.records';
import { SafService } from '@app/domain/receipts/saf.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { DoublonCardComponent } from './doublon-card.component';
import { DoublonsLayoutComponent } from './doublons-layout.component';
import { wayBack } from './way-back';

/** An expense beside those that look like it. */
@Component({
  selector: 'app-doublons-frais',
  template: `
    <app-doublons-layout heading="listeDoublonsPotentiels" [open]="open" (back)="onBack()" (retry)="ionViewWillEnter()">
      @if (open.value(); as model) {
        <qel-alert class="ion-padding" [textDescription]="summary()" />
        <h2>{{ 'fraisDeLaNote' | translate }}</h2>
        <app-doublon-card [doublon]="model.doublonFrais" [note]="noteOf(model.doublonFrais)" />
        <h2>{{ 'listeDesDoublons' | translate }}</h2>
        @for (doublon of model.doublonsAutreFrais; track doublon.idFrais) {
          <app-doublon-card [doublon]="doublon" [note]="noteOf(doublon)" />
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
  imports: [AlertComponent, DoublonCardComponent, DoublonsLayoutComponent, TranslatePipe],
})
export class DoublonsFraisPage {
  /**
   * The service's own `doublons` is kept rather than its present value, so each entry and each way
   * back reads the latest choice.
   */
  private readonly held = inject(DoublonsFraisService).doublons;
  private readonly format = inject(FormatService);
  private readonly nav = inject(NavController);
  private readonly saf = inject(SafService);
  private readonly translate = inject(TranslateService);

  protected readonly open = new Loaded<SafDoublonFraisViewModel>();
  /**
   * Empty until the model is there, then put together again whenever the model changes.
   */
  protected readonly summary = computed(() => {
    const model = this.open.value();
    if (!model) return '';
    const { dateFrais, montantFrais, natureFrais } = model;
    // The text has bold words of its own, what is put into it has none.
    const facts = [
      this.format.formatCurrency(montantFrais.montant, montantFrais.devise.code),
      this.format.formatDay(dateFrais),
      natureFrais,
    ];
    // The facts fill the text by position, so amount, day and nature must keep this order. Each is
    // escaped, as a `<` in a nature would otherwise be read as markup.
    return this.translate.translate('resumeDoublonsFrais', ...facts.map(escapeHtml));
  });

  /**
   * Ionic calls this at each entry, also when it shows a page it kept alive, where `ngOnInit`
   * would not run again. Clearing comes first, so that the previous expense is not on view while
   * the next one loads.
   */
  ionViewWillEnter(): void {
    const held = this.held();
    this.open.clear();
    if (held) void this.open.load(this.saf.getSafDoublonFraisViewModelByIdNote(held.links, held.idFrais));
    // After a reload nothing tells which expense it was.
    else void this.onBack();
  }

  /**
   * Serves the expense itself and its duplicates alike. The sentence and the number are translated
   * separately and joined with a space.
   */
  protected noteOf({ numeroPieceNote }: SafDoublon): string {
    const [text, number] = [
      this.translate.translate('integreDansLaNoteDeFrais'),
      this.translate.translate('numeroX', numeroPieceNote),
    ];
    return `${text} ${number}`;
  }

  /**
   * Either argument can be undefined: the origin when no choice is held, the expense when the
   * model has not loaded or was just cleared. `wayBack` has to find a target even then.
   */
  protected async onBack(): Promise<void> {
    await this.nav.navigateBack(wayBack(this.held()?.origin, this.open.value()?.doublonFrais));
  }
}
