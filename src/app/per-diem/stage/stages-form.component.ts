/*
 * Lists the stages of a journey and lets the user add one at the end, open one, or remove the
 * last. It shares the PerdiemStore of the page around it, and each edit puts a new list of lines
 * there, from which the computed signals follow. Adding goes straight on to the window of the new
 * stage, which is handed the same store and the index of its line.
 */
import { ChangeDetectionStrategy, Component, computed, inject } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ModalService } from '@app/core/overlays/modal.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { localText } from '@app/domain/format/local-date';
import { Utils } from '@app/domain/format/utils';
import { TypePerDiem } from '@app/domain/per-diem/per-diem.records';
import { PerdiemService } from '@app/domain/per-diem/perdiem.service';
import { PerdiemTotalsComponent } from '@app/ui-kit/notes/perdiem-totals.component';
import { DatePipe, DurationPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CapInfoComponent } from '../parts/cap-info.component';
import { LineCardComponent } from '../parts/line-card.component';
import { MealCountsComponent } from '../parts/meal-counts.component';
import { RemarkComponent } from '../parts/remark.component';
import { PerdiemStore } from '../perdiem.store';
import { newStage } from '../rules/stages';
import { SaisiePerdiemDetailEtapeComponent } from './saisie-perdiem-detail-etape.component';

/** A journey that is counted by the hour, from stage to stage: Polish ones, and Austrian ones by one of their rules. */
@Component({
  selector: 'app-stages-form',
  templateUrl: './stages-form.component.html',
  styleUrl: './stages-form.component.scss',
  imports: [
    CapInfoComponent,
    DatePipe,
    DurationPipe,
    IonButton,
    IonIcon,
    LineCardComponent,
    MealCountsComponent,
    PerdiemTotalsComponent,
    RemarkComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class StagesFormComponent {
  private readonly modals = inject(ModalService);
  private readonly service = inject(PerdiemService);
  private readonly translate = inject(TranslateService);
  protected readonly store = inject(PerdiemStore);

  /**
   * Counts on a loaded per diem, so this form may only be drawn once the store has one.
   */
  protected readonly perdiem = computed(() => this.store.perdiem()!);
  protected readonly isPolish = computed(() => this.perdiem().typePerDiem === TypePerDiem.Polonais);
  protected readonly duration = computed(() =>
    Utils.dateDiffDuration(this.perdiem().dateDebutField.value, this.perdiem().dateFinField.value),
  );

  protected async onAjouterEtape(): Promise<void> {
    // Without a complete journey nothing is added; the start date read below would otherwise be
    // missing.
    if (!this.store.isJourneyComplete()) return;
    const { dateDebutField, lignes } = this.perdiem();
    const texts = { date: this.translate.translate('7283'), place: this.translate.translate('lieu') };
    // The first kind of lodging in the Polish list is the preset, whatever the kind of journey.
    // That list must not be empty.
    const [lodging] = this.service.getTypesIndemniteLogement(true);
    // The first stage begins with the journey; later ones are still to be reached.
    const start = lignes.length ? null : localText(new Date(dateDebutField.value!));
    const stage = newStage(texts, lodging!, start);
    // Builds a new array instead of pushing to the old one, since a signal tells its readers of a
    // change by a new reference.
    this.store.edit((perdiem) => ({ ...perdiem, lignes: [...perdiem.lignes, stage] }));
    // This is still the list from before the edit, so its length is the index of the added stage:
    // with two stages there, the new one is number 2, counted from 0.
    await this.onOpenStage(lignes.length);
  }

  protected async onOpenStage(index: number): Promise<void> {
    // Gaps are no longer pointed out once the user goes on editing; onDelete does the same.
    this.store.showsGaps.set(false);
    await this.modals.show(SaisiePerdiemDetailEtapeComponent, { store: this.store, index });
  }

  protected onDelete(): void {
    this.store.showsGaps.set(false);
    // Takes off the last stage only, so the indexes of the others stay valid: three stages become
    // the first two, and an empty list stays empty.
    this.store.edit((perdiem) => ({ ...perdiem, lignes: perdiem.lignes.slice(0, -1) }));
  }
}
