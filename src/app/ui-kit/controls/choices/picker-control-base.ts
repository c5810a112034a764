import { Directive, inject } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { firstValueFrom, type Observable } from 'rxjs';
import type { FieldConfig } from '@app/core/forms/field-config';
import { FormatService } from '@app/domain/format/format.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import type { ModalResult } from '@app/core/overlays/modal.service';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { FormErrorDirective } from '@app/ui-kit/forms/form-error.directive';
import { PickerControlComponent } from '@app/ui-kit/forms/picker-control.component';

/** The view of every control whose value is chosen in a picker. */
export const PICKER_TEMPLATE = `
  <qel-picker-control
    formError
    [formControl]="control()"
    [openPicker]="onItemClick$"
    [openModal]="presentModal"
    [formatter]="formatter"
    (qelChange)="report($event)"
  />
`;

export const PICKER_IMPORTS = [FormErrorDirective, PickerControlComponent, ReactiveFormsModule] as const;

/**
 * A field whose value is an item of a list. A subclass says how an item reads, which list the picker searches and, where
 * the field may stay empty, the text for no choice.
 */
@Directive()
export abstract class PickerControlBase<T, Config extends FieldConfig = FieldConfig> extends FormControlBase<
  T | null,
  Config
> {
  private readonly dialogs = inject(DialogService);
  private readonly picker = inject(PickerService);
  protected readonly format = inject(FormatService);
  protected readonly service = inject(FilterDataService);
  protected readonly translate = inject(TranslateService);

  protected abstract readonly formatter: (item: T) => string;
  protected readonly noChoiceKey: TextKey = '';

  protected readonly presentModal = async (): Promise<ModalResult<T>> => {
    const optional = !!this.noChoiceKey && !this.config().isObligatoire;
    const optionalTitle = this.translate.translate(this.noChoiceKey);
    return this.open({ optional, optionalTitle, ...(await this.entry()) });
  };

  protected abstract entry(): PickerEntry<T> | Promise<PickerEntry<T>>;

  protected open(entry: PickerEntry<T>): Promise<ModalResult<T>> {
    return this.picker.openPicker(entry);
  }

  /** A list that is loaded before the picker opens, and then searched on the phone. */
  protected load<L>(list: Observable<L>): Promise<L> {
    return this.dialogs.during(() => firstValueFrom(list));
  }
}
