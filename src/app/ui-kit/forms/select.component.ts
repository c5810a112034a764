import {
  ChangeDetectionStrategy,
  Component,
  ViewEncapsulation,
  booleanAttribute,
  computed,
  input,
  output,
} from '@angular/core';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

export interface Choice<T> {
  readonly value: T;
  readonly text: string;
}

/**
 * One of a few values, chosen in a window over the page. The toolkit writes the plain text of an option and the
 * placeholder into the page as markup, so neither gets there as it came: use this in place of `ion-select`.
 */
@Component({
  selector: 'qel-select',
  template: `
    <ion-select
      interface="alert"
      [fill]="isBoxed() ? 'outline' : undefined"
      [labelPlacement]="isBoxed() ? 'stacked' : 'start'"
      [label]="isBoxed() ? label() : undefined"
      [attr.aria-label]="label()"
      [class.ion-invalid]="!!error()"
      [class.ion-touched]="!!error()"
      [errorText]="error() ?? undefined"
      [disabled]="isLocked()"
      [placeholder]="safeHint()"
      [cancelText]="'annuler' | translate"
      [okText]="agree() | translate"
      [interfaceOptions]="{ header: label() }"
      [value]="value()"
      (ionChange)="picked.emit($event.detail.value)"
      (ionBlur)="left.emit()"
    >
      @for (choice of choices(); track choice.value) {
        <ion-select-option [value]="choice.value"
          ><span>{{ choice.text }}</span></ion-select-option
        >
      }
    </ion-select>
  `,
  styles: `
    qel-select {
      display: block;
    }

    qel-select ion-select {
      min-height: var(--touch);

      // A long text takes a second line.
      &::part(text) {
        white-space: normal;
      }
    }
  `,
  imports: [IonSelect, IonSelectOption, TranslatePipe],
  encapsulation: ViewEncapsulation.None,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SelectComponent<T> {
  readonly choices = input.required<readonly Choice<T>[]>();
  readonly value = input<T | null>();
  /** Heads the window, and names the field. */
  readonly label = input.required<string>();
  /** Draws a frame with the label around the field. */
  readonly isBoxed = input(false, { transform: booleanAttribute });
  /** Stands in the field while nothing is chosen. */
  readonly hint = input<string | null>();
  readonly error = input<string | null>();
  readonly isLocked = input(false, { transform: booleanAttribute });
  /** The button that takes the choice. */
  readonly agree = input<TextKey>('ok');
  readonly picked = output<T>();
  readonly left = output();

  /** A joiner that nobody sees keeps markup from being read as such; an entity would be read out by its name. */
  protected readonly safeHint = computed(() => (this.hint() ?? '').replace(/[<&]/g, '$&\u2060'));
}
