/*
 * Draws bookings and services whose labels are delivered with the details. The element itself only
 * says whether it is a service; dates, towns, class and company come from the details, so the
 * cells have no values until those arrive. A booking shows both towns and drops the end cell
 * without a distinct end; a service keeps that cell but not its label, and shows one town if told
 * to.
 */
import { ChangeDetectionStrategy, Component, computed, input } from '@angular/core';
import { CategorieTypePresta, type Prestation, type PrestationDetails } from '@app/domain/travel/prestation.records';
import { DateUtcPipe } from '@app/ui-kit/pipes/format.pipes';
import { CellComponent } from '../cell.component';

/** Bookings and services of the company's own kinds. Their labels come with them. */
@Component({
  selector: 'app-other-body',
  template: `
    @let more = details();
    <div class="cells halves">
      <qel-cell [text]="more?.libelleDateDebut" [value]="more?.dateDebut | qelDateUtc: 'L LT'" always />
      @if (isService()) {
        <qel-cell [text]="hasEnd() ? more?.libelleDateFin : ''" [value]="more?.dateFin | qelDateUtc: 'L LT'" always />
        @if (more?.isVilleVisible) {
          <qel-cell [text]="more?.libelleVille" [value]="more?.villeDebut?.nom" always />
        }
      } @else {
        @if (hasEnd()) {
          <qel-cell [text]="more?.libelleDateFin" [value]="more?.dateFin | qelDateUtc: 'L LT'" always />
        }
        <qel-cell [text]="more?.libelleVilleDepart" [value]="more?.villeDebut?.nom" always />
        <qel-cell [text]="more?.libelleVilleArrivee" [value]="more?.villeFin?.nom" always />
      }
      @if (more?.isClasseVisible && isSet(more?.classe?.code)) {
        <qel-cell [text]="more?.libelleClasse" [value]="more?.classe?.libelle" always />
      }
      @if (more?.isCompagnieVisible && isSet(more?.compagnie?.code)) {
        <qel-cell [text]="more?.libelleCompagnie" [value]="more?.compagnie?.libelle" always />
      }
    </div>
  `,
  styleUrl: './body.scss',
  imports: [CellComponent, DateUtcPipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class OtherBodyComponent {
  readonly presta = input.required<Prestation>();
  readonly details = input<PrestationDetails>();

  protected readonly isService = computed(() => this.presta().categorieTypePresta === CategorieTypePresta.Service);
  /**
   * False while the details are missing, when there is no end, and when the end equals the start.
   */
  protected readonly hasEnd = computed(() => {
    // The empty object stands in for missing details, so both dates are undefined and the
    // destructuring does not fail.
    const { dateDebut, dateFin } = this.details() ?? {};
    return !!dateFin && dateFin !== dateDebut;
  });

  /**
   * Only null and undefined count as missing, so a code like '0' still shows its cell. The
   * template asks this in addition to the visible flag: both have to agree.
   */
  protected isSet(code: string | null | undefined): boolean {
    return code !== null && code !== undefined;
  }
}
