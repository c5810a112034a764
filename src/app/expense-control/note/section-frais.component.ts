/*
 * Draws a button with the number of expenses and, while unfolded, the list below it. The folded
 * state is a two-way model, so the parent sets it and hears of each click, and a chosen expense is
 * passed up unchanged. A folded section has no list in the page at all: unfolding builds it anew.
 */
import { ChangeDetectionStrategy, Component, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TextKey } from '@app/core/texts/text-key';
import type { Frais, SafSurNote } from '@app/domain/notes/frais.records';
import { FraisListComponent } from '@app/ui-kit/notes/frais-list.component';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';

/** Some of a note's expenses below a heading that folds them up. */
@Component({
  selector: 'app-section-frais',
  template: `
    <button type="button" class="heading" [attr.aria-expanded]="deplie()" (click)="deplie.set(!deplie())">
      {{ frais().length | translateOneOrMany: one() : many() }}
      <ion-icon aria-hidden="true" [name]="deplie() ? 'chevron-up-outline' : 'chevron-down-outline'" />
    </button>
    @if (deplie()) {
      <qel-frais-list controle [frais]="frais()" [anomalies]="anomalies()" (choose)="choose.emit($event)" />
    }
  `,
  styles: `
    :host {
      display: block;
      margin-bottom: var(--space-3);
    }
    .heading {
      display: flex;
      width: 100%;
      min-height: var(--touch);
      align-items: center;
      justify-content: space-between;
      gap: var(--space-3);
      padding: var(--space-2) var(--space-4);
      background: none;
      color: var(--color-text);
      font: inherit;
      font-weight: 600;
      text-align: start;
    }
  `,
  imports: [FraisListComponent, IonIcon, TranslateOneOrManyPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SectionFraisComponent {
  readonly frais = input.required<readonly Frais[]>();
  /**
   * Required, yet null and undefined are accepted: the parent has to bind it but may do so before
   * it has a value.
   */
  readonly anomalies = input.required<readonly SafSurNote[] | null | undefined>();
  readonly one = input.required<TextKey>();
  readonly many = input.required<TextKey>();
  /**
   * Without a default, so the parent decides whether the section starts open. A click writes the
   * opposite value.
   */
  readonly deplie = model.required<boolean>();
  readonly choose = output<Frais>();
}
