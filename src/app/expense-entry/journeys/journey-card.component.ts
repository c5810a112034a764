/*
 * Shows one journey of a list and reports what the user wants done with it. The card changes
 * nothing itself: its outputs go to the parent, which is expected to pass in a new `trajet`, and
 * the computed members follow from that. Most outputs carry no data, since the parent knows which
 * card it listens to.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TrajetAssistantKm } from '@app/domain/expense-form/assistant-km.records';
import { FormatService } from '@app/domain/format/format.service';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { DayPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FavouriteButtonComponent } from '../favourites/favourite-button.component';
import { lacksDetails } from './journey-rules';

/** One of several journeys: when, from where to where, and for which file. */
@Component({
  selector: 'app-journey-card',
  templateUrl: './journey-card.component.html',
  styleUrl: './journey-card.component.scss',
  imports: [ChoiceRowComponent, DayPipe, FavouriteButtonComponent, IonButton, IonIcon, TranslatePipe],
})
export class JourneyCardComponent {
  private readonly format = inject(FormatService);

  readonly trajet = input.required<TrajetAssistantKm>();
  /** As the user counts. */
  readonly position = input.required<number>();
  /**
   * Decided by the parent, as a single card cannot know how many journeys there are.
   */
  readonly canDelete = input.required<boolean>();
  /** It was left over when the others were saved. */
  readonly hasFailed = input(false);

  readonly details = output();
  readonly delete = output();
  readonly chooseDate = output();
  /**
   * Tells which end is meant, with the same two names that `ends` gives its entries.
   */
  readonly chooseAdresse = output<'depart' | 'arrivee'>();
  readonly chooseDossier = output();

  protected readonly hasDetails = computed(() => {
    const { heureDepartField, heureArriveeField, remarqueField } = this.trajet();
    // One visible field among the three is enough; a field that is absent counts as hidden.
    return [heureDepartField, heureArriveeField, remarqueField].some((field) => field?.isVisible);
  });
  /**
   * Inside the arrow the bare name is the imported rule, not this member.
   */
  protected readonly lacksDetails = computed(() => lacksDetails(this.trajet()));
  /**
   * `as const` keeps each name a literal type, so that it can be emitted by `chooseAdresse`; a
   * plain string would not fit.
   */
  protected readonly ends = computed(() => [
    { name: 'depart' as const, field: this.trajet().adresseDepartField },
    { name: 'arrivee' as const, field: this.trajet().adresseArriveeField },
  ]);
  protected readonly dossier = computed(() => this.format.formatDossier(this.trajet().dossierTrajetField?.value));
  protected readonly unit = computed(() => this.format.formatUniteDistance(this.trajet().uniteDistance));
}
