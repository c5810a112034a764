/*
 * Words two counts as one text: documents alone when there are no services, services alone when
 * there are no documents, and otherwise a combined text with their sum.
 */
import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { TranslateOneOrManyPipe } from '../pipes/format.pipes';
import { TranslatePipe } from '../pipes/translate.pipe';

/** How many documents and services of a trip its timeline does not show. */
@Component({
  selector: 'qel-documents-count',
  template: `
    @if (!nbServices()) {
      {{ nbDocuments() }} {{ nbDocuments() | translateOneOrMany: 'documentsSingle' : 'documents' }}
    } @else if (!nbDocuments()) {
      {{ nbServices() }} {{ nbServices() | translateOneOrMany: 'servicesSingle' : 'services' }}
    } @else {
      {{ 'nServicesEtDocuments' | translate: nbDocuments() + nbServices() }}
    }
  `,
  imports: [TranslateOneOrManyPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DocumentsCountComponent {
  /**
   * With 2 documents and 3 services the combined text gets 5. With 0 and 0 the first branch wins,
   * so documents are named.
   */
  readonly nbDocuments = input.required<number>();
  readonly nbServices = input.required<number>();
}
