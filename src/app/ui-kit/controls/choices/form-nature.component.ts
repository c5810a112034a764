/*
 * Picks a nature without PickerControlBase: it supplies the formatter and presentModal that the
 * shared template reads, and leaves the choosing itself to NatureService.
 */
import { Component, inject, input } from '@angular/core';
import { NatureService } from '@app/domain/reference/nature.service';
import type { Nature } from '@app/domain/reference/reference.records';
import { FormatService } from '@app/domain/format/format.service';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { PICKER_IMPORTS, PICKER_TEMPLATE } from './picker-control-base';

/** Natures have a picker of their own, by category. */
@Component({ selector: 'qel-form-nature', template: PICKER_TEMPLATE, imports: [PICKER_IMPORTS] })
export class FormNatureComponent extends FormControlBase<Nature | null> {
  private readonly format = inject(FormatService);
  private readonly natures = inject(NatureService);

  readonly idNote = input<number>();
  readonly dateFrais = input<string | null>();

  protected readonly formatter = (nature: Nature) => this.format.formatNature(nature);
  /**
   * The inputs are read at the call, so the choice follows the latest note and date; a null date
   * is passed on as undefined.
   */
  protected readonly presentModal = () => this.natures.pick(this.idNote(), this.dateFrais() ?? undefined);
}
