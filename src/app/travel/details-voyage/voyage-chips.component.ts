/*
 * Presents a trip's state and a row of entries with their counts, and reports taps through
 * outputs. It loads nothing and opens nothing itself: the parent supplies trip, counts and
 * attachments, and decides what each output leads to. With OnPush, a list of attachments changed
 * in place would not be redrawn; the parent has to pass a new one.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { PieceJointe } from '@app/domain/travel/pieces-jointes.service';
import { EtatVoyage, type Voyage } from '@app/domain/travel/travel.records';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { DocumentsCountComponent } from '@app/ui-kit/travel/documents-count.component';
import { VoyageStateComponent } from '../voyage-state/voyage-state.component';

/** The state of a trip, and the ways to all that goes with it. */
@Component({
  selector: 'app-voyage-chips',
  templateUrl: './voyage-chips.component.html',
  styleUrl: '../../ui-kit/travel/chips.scss',
  imports: [DocumentsCountComponent, IonIcon, TranslateOneOrManyPipe, TranslatePipe, VoyageStateComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VoyageChipsComponent {
  readonly voyage = input.required<Voyage>();
  /**
   * Counted by the parent, as is nbServices; nothing here checks them against the trip.
   */
  readonly nbDocuments = input.required<number>();
  readonly nbServices = input.required<number>();
  /** Null until they have come. */
  readonly piecesJointes = input.required<readonly PieceJointe[] | null>();

  readonly alertes = output();
  readonly voyageurs = output();
  readonly documents = output();
  readonly workflow = output();
  /**
   * The one output that carries a value, a string.
   */
  readonly importSource = output<string>();
  readonly attachments = output();

  /**
   * The template cannot reach an imported enum, so the one state it compares with is handed over
   * here.
   */
  protected readonly EnCreation = EtatVoyage.EnCreation;
}
