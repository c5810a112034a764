/*
 * Shows an Ionic input bound both ways to the caller's value, with a button that switches it
 * between masked and readable. Typing writes straight into the value model, and an absent event
 * value becomes an empty string. Whether the text is masked is kept here alone, so a parent that
 * wants it masked again has to call hide.
 */
import { ChangeDetectionStrategy, Component, input, model, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonInput } from '@ionic/angular/ion-input';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** A password, hidden until the eye beside it is tapped. */
@Component({
  selector: 'app-password-input',
  template: `
    <ion-input
      fill="outline"
      labelPlacement="stacked"
      [autocomplete]="autocomplete()"
      [type]="type()"
      [label]="label()"
      [value]="value()"
      (ionInput)="value.set($event.detail.value ?? '')"
    >
      <ion-button slot="end" fill="clear" [attr.aria-label]="'afficherMotDePasse' | translate" (click)="onShow()">
        <ion-icon slot="icon-only" [name]="type() === 'password' ? 'eye' : 'eye-off'" aria-hidden="true" />
      </ion-button>
    </ion-input>
  `,
  imports: [IonButton, IonIcon, IonInput, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class PasswordInputComponent {
  readonly label = input.required<string>();
  /**
   * Tells a password manager whether to fill in a saved password or to propose a new one.
   */
  readonly autocomplete = input.required<'current-password' | 'new-password'>();
  readonly value = model.required<string>();

  protected readonly type = signal<'password' | 'text'>('password');

  hide(): void {
    this.type.set('password');
  }

  protected onShow(): void {
    this.type.update((type) => (type === 'password' ? 'text' : 'password'));
  }
}
