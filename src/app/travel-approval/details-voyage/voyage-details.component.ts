/*
 * Turns a trip into the facts that its page lists and holds the one fact the approver wants
 * explained. `voyageFacts` does the work, with the text and format services handed over from here.
 * `explained` has the shape that `FactsComponent` emits, the fact with its click event, and is
 * null while nothing is asked.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonPopover } from '@ionic/angular/ion-popover';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import type { VoyageControle } from '@app/domain/travel/controle.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { DocumentsCountComponent } from '@app/ui-kit/travel/documents-count.component';
import type { Fact } from '../facts/fact';
import { FactsComponent } from '../facts/facts.component';
import { StagesComponent } from './stages.component';
import { voyageFacts } from './voyage-facts';

/** What a trip is about: why it breaks the travel policy, its stages, its documents and all that was entered for it. */
@Component({
  selector: 'app-voyage-details',
  templateUrl: './voyage-details.component.html',
  styleUrl: './voyage-details.component.scss',
  imports: [DocumentsCountComponent, FactsComponent, IonIcon, IonPopover, StagesComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class VoyageDetailsComponent {
  readonly voyage = input.required<VoyageControle>();
  /**
   * Both counts come ready from the parent; `countDocsEtServices` returns them under these names,
   * leaving out services that stand on the timeline.
   */
  readonly nbDocuments = input.required<number>();
  readonly nbServices = input.required<number>();

  readonly documents = output();

  private readonly format = inject(FormatService);
  private readonly translate = inject(TranslateService);

  /**
   * Worked out again when the trip changes, since `voyageFacts` builds a new list and keeps
   * nothing between calls.
   */
  protected readonly facts = computed(() => voyageFacts(this.voyage(), this.translate, this.format));
  /** What the approver asked about, and where. */
  protected readonly explained = signal<{ fact: Fact; event: Event } | null>(null);
}
