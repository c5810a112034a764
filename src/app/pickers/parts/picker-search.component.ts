import { ChangeDetectionStrategy, Component, ElementRef, input, model, output, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The field in which the user types what he looks for. */
@Component({
  selector: 'app-picker-search',
  template: `
    @if (busy()) {
      <ion-spinner name="crescent" [attr.aria-label]="'chargement' | translate" />
    } @else {
      <ion-icon name="search" aria-hidden="true" />
    }
    <input
      #field
      role="searchbox"
      [class.first-focus]="takesFocus()"
      inputmode="search"
      enterkeyhint="search"
      autocomplete="off"
      autocapitalize="off"
      spellcheck="false"
      [placeholder]="placeholder() | translate"
      [attr.aria-label]="placeholder() | translate"
      [value]="value()"
      (input)="value.set(field.value)"
    />
    @if (value()) {
      <button type="button" [attr.aria-label]="'vider' | translate" (click)="onClear()">
        <ion-icon name="close-circle" aria-hidden="true" />
      </button>
    }
  `,
  styleUrl: './picker-search.component.scss',
  imports: [IonIcon, IonSpinner, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PickerSearchComponent {
  readonly value = model('');
  readonly placeholder = input<TextKey>('search');
  /** False where the field changes what is shown as soon as it is entered. */
  readonly takesFocus = input(true);
  /** A search is running. */
  readonly busy = input(false);
  /** The user emptied the field with its button: what follows need not wait for more typing. */
  readonly cleared = output();

  private readonly field = viewChild.required<ElementRef<HTMLInputElement>>('field');

  protected onClear(): void {
    this.value.set('');
    this.cleared.emit();
    this.field().nativeElement.focus();
  }
}
