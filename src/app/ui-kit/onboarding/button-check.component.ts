import { Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** What a photo becomes; the values are those of the user's camera-button setting. */
export enum TypeIconButtonCheckbox {
  justif = 0,
  note = 1,
}

export interface ButtonCheckData {
  title: TextKey;
  description: TextKey;
  icon: TypeIconButtonCheckbox;
  isSelected: boolean;
}

/** One of several choices, as a card. */
@Component({
  selector: 'qel-button-check',
  templateUrl: './button-check.component.html',
  styleUrl: './button-check.component.scss',
  imports: [IonIcon, TranslatePipe],
})
export class ButtonCheckComponent {
  readonly data = input.required<ButtonCheckData>();
  readonly onSelected = output();

  protected readonly TypeIcon = TypeIconButtonCheckbox;

  protected selectButton(): void {
    this.onSelected.emit();
  }
}
