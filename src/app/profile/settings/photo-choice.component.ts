/*
 * Offers two places for a photo as a pair of buttons and marks the current one. It holds no choice
 * itself: a click only emits choose, and the mark moves when the parent passes in a new value.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { TextKey } from '@app/core/texts/text-key';
import type { ActionPhoto } from '@app/domain/people/profil.service';
import { SWITCH_STYLE } from '@app/ui-kit/controls/simple/switch-style';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/**
 * 0 is a real choice, so "none yet" has to be null; compared strictly, null marks neither button.
 */
const CHOICES: readonly { value: ActionPhoto; text: TextKey }[] = [
  { value: 1, text: 'ajouterDansMaNote' },
  { value: 0, text: 'ajouterDansMesJustificatifs' },
];

/** Where a photo of the home page's camera goes. */
@Component({
  selector: 'app-photo-choice',
  template: `
    @for (choice of choices; track choice.value) {
      <button type="button" [attr.aria-pressed]="choice.value === value()" (click)="choose.emit(choice.value)">
        {{ choice.text | translate }}
      </button>
    }
  `,
  styles: SWITCH_STYLE,
  imports: [TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PhotoChoiceComponent {
  readonly value = input.required<ActionPhoto | null>();
  readonly choose = output<ActionPhoto>();

  protected readonly choices = CHOICES;
}
