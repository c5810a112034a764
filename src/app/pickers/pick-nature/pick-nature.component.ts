/*
 * Offers the natures for a note and a date, either grouped by category or as one searchable list,
 * and closes its window with the chosen one. Both views are fetched side by side when the screen
 * opens, and each has its own failure flag, so one can be used although the other failed. Typing
 * filters the list already fetched and asks the server nothing.
 */
import { Component, computed, inject, input, signal, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { firstValueFrom } from 'rxjs';
import { OwnWindow } from '@app/core/overlays/own-window';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { NatureService } from '@app/domain/reference/nature.service';
import type { GroupeNatureOcr, Nature } from '@app/domain/reference/reference.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { ArrowKeysDirective } from '../parts/arrow-keys.directive';
import { NatureListComponent } from '../parts/nature-list.component';
import { PickerHeaderComponent } from '../parts/picker-header.component';
import { PickerSearchComponent } from '../parts/picker-search.component';
import { PickerSkeletonComponent } from '../parts/picker-skeleton.component';

type View = 'categorie' | 'liste';

/** Every nature that a note allows at a date, by category or in one list. */
@Component({
  selector: 'app-pick-nature',
  templateUrl: './pick-nature.component.html',
  styleUrls: ['../parts/details.scss', './pick-nature.component.scss'],
  imports: [
    EmptyStateComponent,
    IonContent,
    IonHeader,
    IonIcon,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    LoadFailedComponent,
    NatureListComponent,
    PickerHeaderComponent,
    PickerSearchComponent,
    PickerSkeletonComponent,
    TranslatePipe,
  ],
  hostDirectives: [ArrowKeysDirective],
})
export class PickNatureComponent implements OnInit {
  private readonly filterData = inject(FilterDataService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly service = inject(NatureService);

  // Opened by its address, the screen gets no inputs, which the router tells with "undefined".
  readonly idNote = input(0, { transform: (id?: number) => id ?? 0 });
  /**
   * Angular does not apply the transform to the initial value, so the default appears in both
   * places.
   */
  readonly date = input(now(), { transform: (date?: string) => date ?? now() });
  readonly filterByOCRCode = input<string | null>();

  protected readonly view = signal<View>('categorie');
  protected readonly search = signal('');
  protected readonly groupOCR = signal<GroupeNatureOcr[] | null>(null);
  protected readonly natures = signal<Nature[] | null>(null);
  protected readonly failed = signal<Partial<Record<View, boolean>>>({});
  /**
   * While the list is still null this filters an empty array, so an empty result alone does not
   * mean that nothing matches.
   */
  protected readonly naturesSearch = computed(() =>
    this.filterData.filterNaturesLocal(this.search(), this.natures() ?? []),
  );

  /**
   * Inputs are not yet set in the constructor, and `load` needs the date and the note.
   */
  ngOnInit(): void {
    this.load();
  }

  /**
   * A further call fetches both views again, even if one had failed and the other not. Lists that
   * have arrived stay until a new answer replaces them. The OCR code narrows the request for the
   * flat list alone.
   */
  protected load(): void {
    this.failed.set({});
    const natures = this.service.filter(this.date(), this.filterByOCRCode() ?? null, '', this.idNote());
    firstValueFrom(natures).then(
      (answer) => this.natures.set(answer.natures),
      () => this.fail('liste'),
    );
    firstValueFrom(this.service.listNatureByGroupOCR(this.date(), this.idNote())).then(
      (answer) => this.groupOCR.set(answer.data),
      () => this.fail('categorie'),
    );
  }

  protected onView(view: View): void {
    this.view.set(view);
    // A term typed in one view does not carry over to the other.
    this.search.set('');
  }

  protected onChoice(nature: Nature): void {
    void this.ownWindow.close(nature, 'select');
  }

  protected onBack(): void {
    void this.ownWindow.close(null, 'cancel');
  }

  private fail(view: View): void {
    // Merges instead of replacing, since both requests can fail: after 'liste' and then
    // 'categorie', both flags are true.
    this.failed.update((failed) => ({ ...failed, [view]: true }));
  }
}

/**
 * Declared below the class that uses it, which works because the field initialisers run when an
 * instance is created, after the module has been evaluated.
 */
const now = () => new Date().toISOString();
