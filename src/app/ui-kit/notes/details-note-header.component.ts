/*
 * Shows the amounts of a note and, on demand, the details of its header. A toggle signal decides
 * whether the computed list of details is filled, so noteDetails runs only while they are open.
 * The list follows the note and the controle input, since both are read inside the computed.
 * Downloading the note's document goes through ActionService, apart from that state.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonPopover } from '@ionic/angular/ion-popover';
import { ActionService } from '@app/core/overlays/action.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import type { Note } from '@app/domain/notes/notes.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { LabelledPipe, TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { labelText, noteDetails } from './note-details';

/** The first card of every page about one note: its amounts, and behind a button all that its header says. */
@Component({
  selector: 'qel-details-note-header',
  templateUrl: './details-note-header.component.html',
  styleUrl: './details-note-header.component.scss',
  imports: [CurrencyFormatPipe, IonIcon, IonPopover, LabelledPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DetailsNoteHeaderComponent {
  readonly note = input<Note | null>();
  /** An approver looks at it. */
  readonly controle = input(false);
  /** Without the button, only the amounts show. */
  readonly collapsable = input(true);

  private readonly actions = inject(ActionService);
  private readonly format = inject(FormatService);
  private readonly justifs = inject(JustifsService);
  private readonly translate = inject(TranslateService);

  protected readonly showDetails = signal(false);
  /** What the user asked about, and where. */
  protected readonly explained = signal<{ event: Event; hint: TextKey } | null>(null);
  /**
   * Empty while the details are closed or the note has not come. With them open, a new note or a
   * changed controle builds the list again.
   */
  protected readonly details = computed(() => {
    const note = this.note();
    return note && this.showDetails() ? noteDetails(note, this.controle(), this.format) : [];
  });

  protected onShowDetails(): void {
    this.showDetails.update((isShown) => !isShown);
  }

  protected onDownloadDoc(): void {
    // Without a docNote nothing happens. The promise is dropped on purpose with void, so whatever
    // follows the download is left to ActionService.
    const doc = this.note()?.docNote;
    if (doc) void this.actions.run(() => this.justifs.downloadDoc(doc.idDocGed, doc.token, doc.fileName));
  }

  /**
   * Goes through labelText, which cuts a closing colon off the translation.
   */
  protected label(key: TextKey): string {
    return labelText(this.translate, key);
  }
}
