import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';

/** Severity of an alert card. */
export enum TypeAlert {
  regular = 0,
  warning = 1,
  critical = 2,
}

/** A card with something to know or to heed. Its texts may hold simple markup, which is sanitised. */
@Component({
  selector: 'qel-alert',
  templateUrl: './alert.component.html',
  styleUrl: './alert.component.scss',
  imports: [IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AlertComponent {
  readonly typeAlert = input<TypeAlert>();
  readonly textTitle = input<string>();
  readonly textDescription = input<string>();
  readonly textButton = input<string>();
  readonly iconName = input('information-circle');

  readonly onClickAlert = output();
  readonly onClickButton = output();

  protected readonly TypeAlert = TypeAlert;
}
