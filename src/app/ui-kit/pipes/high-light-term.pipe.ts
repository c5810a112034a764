import { Pipe, PipeTransform } from '@angular/core';
import { splitByTerm } from '@app/core/texts/fold';
import { escapeHtml } from '@app/core/texts/html';

/** Markup that shows the text as it stands, with the places where the term was found marked. */
@Pipe({ name: 'qelHighLightTerm' })
export class HighLightTermPipe implements PipeTransform {
  transform(text: string | null | undefined, term: string | null | undefined): string {
    return splitByTerm(text ?? '', term)
      .map((part) => {
        const shown = escapeHtml(part.text);
        return part.found ? `<span class="ngb-highlight">${shown}</span>` : shown;
      })
      .join('');
  }
}
