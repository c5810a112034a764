import { ChangeDetectionStrategy, Component, input, model, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TextKey } from '@app/core/texts/text-key';
import { BadgeColor } from '@app/domain/format/state-texts';
import type { Frais, FraisControle, TypeSaf } from '@app/domain/notes/frais.records';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { RowWindowDirective } from '@app/ui-kit/lists/row-window.directive';
import { FraisMarksComponent } from '@app/ui-kit/notes/frais-marks.component';
import { FraisRowComponent } from '@app/ui-kit/notes/frais-row.component';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** Of the lowest rows, in pixels. */
const ROW_HEIGHT = 80;

/** Some of a note's expenses below a heading that folds them up. */
@Component({
  selector: 'app-section-frais',
  template: `
    <button type="button" class="heading" [attr.aria-expanded]="deplie()" (click)="deplie.set(!deplie())">
      {{ frais().length | translateOneOrMany: one() : many() }}
      <ion-icon aria-hidden="true" [name]="deplie() ? 'chevron-up-outline' : 'chevron-down-outline'" />
    </button>
    @if (deplie()) {
      <div #list="qelRowWindow" [qelRowWindow]="frais()" [rowHeight]="ROW_HEIGHT">
        @for (line of list.shown(); track line.slot) {
          @let found = anomalies().get(line.row.id);
          <qel-frais-row [frais]="line.row" [hasAnomaly]="!!found" (tap)="choose.emit(line.row)">
            <qel-frais-marks controle [frais]="line.row" [anomalies]="found" />
            @if (isRefuse(line.row)) {
              <qel-badge small [type]="BadgeColor.Red" [text]="'refuse' | translate" />
            }
          </qel-frais-row>
        }
      </div>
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
    /* Few are drawn at a time, and their heights count at once. */
    qel-frais-row {
      content-visibility: visible;
    }
  `,
  imports: [
    BadgeComponent,
    FraisMarksComponent,
    FraisRowComponent,
    IonIcon,
    RowWindowDirective,
    TranslateOneOrManyPipe,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SectionFraisComponent {
  readonly frais = input.required<readonly (Frais | FraisControle)[]>();
  readonly anomalies = input.required<ReadonlyMap<number, ReadonlySet<TypeSaf>>>();
  readonly one = input.required<TextKey>();
  readonly many = input.required<TextKey>();
  readonly deplie = model.required<boolean>();
  readonly choose = output<Frais>();

  protected readonly BadgeColor = BadgeColor;
  protected readonly ROW_HEIGHT = ROW_HEIGHT;

  protected isRefuse(frais: Frais | FraisControle): boolean {
    return 'isRefuse' in frais && frais.isRefuse;
  }
}
