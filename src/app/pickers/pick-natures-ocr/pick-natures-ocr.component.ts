/*
 * Shows natures in titled groups and closes its window with the chosen one. The groups are derived
 * from the model and the search term, so typing rebuilds them without a request. Without a term
 * there are the suggestions for the receipt and then the full list; with one, a single group of
 * matches takes their place.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import type { NaturesOcrChoix } from '@app/domain/receipts/documents.records';
import { OwnWindow } from '@app/core/overlays/own-window';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import type { Nature } from '@app/domain/reference/reference.records';
import { TranslateService } from '@app/core/texts/translate.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { ArrowKeysDirective } from '../parts/arrow-keys.directive';
import { NatureListComponent } from '../parts/nature-list.component';
import { PickerHeaderComponent } from '../parts/picker-header.component';
import { PickerSearchComponent } from '../parts/picker-search.component';

/** The natures that suit what was read on a receipt, and below them all others of the note. */
@Component({
  selector: 'app-pick-natures-ocr',
  templateUrl: './pick-natures-ocr.component.html',
  styleUrl: '../parts/pick-list.scss',
  imports: [
    EmptyStateComponent,
    IonContent,
    IonHeader,
    NatureListComponent,
    PickerHeaderComponent,
    PickerSearchComponent,
    TranslatePipe,
  ],
  hostDirectives: [ArrowKeysDirective],
})
export class PickNaturesOcrComponent {
  private readonly filterData = inject(FilterDataService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly translate = inject(TranslateService);

  readonly model = input.required<NaturesOcrChoix>();

  protected readonly searchValue = signal('');
  /**
   * A search looks through `natures` alone, so a suggestion that is missing there cannot be found
   * by typing. Without a term, `natures` is listed as given, and a nature that is also suggested
   * appears in both groups.
   */
  protected readonly groups = computed(() => {
    const { naturesOcr, natures } = this.model();
    const term = this.searchValue();
    const groups = term
      ? [
          {
            title: this.translate.translate('resultatDeLaRecherche'),
            natures: this.filterData.filterNaturesLocal(term, natures),
          },
        ]
      : [
          {
            title: this.translate.translate('choixCorrespondantA', naturesOcr?.libelle ?? ''),
            natures: naturesOcr?.natures ?? [],
          },
          { title: this.translate.translate('tousLesElements'), natures },
        ];
    // Drops groups that would be a title with nothing below it. With `naturesOcr` null and 12
    // natures, just the full list remains; a term without matches leaves an empty array.
    return groups.filter((group) => group.natures.length);
  });

  protected onChoice(nature: Nature): void {
    void this.ownWindow.close(nature, 'select');
  }

  /**
   * Closes with null and the role 'cancel', which lets the opener tell leaving from choosing.
   */
  protected onBack(): void {
    void this.ownWindow.close(null, 'cancel');
  }
}
