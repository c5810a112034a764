import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { NavController } from '@ionic/angular/nav-controller';
import { Loaded } from '@app/core/http/loaded';
import { DoublonsJustificatifService } from '@app/domain/approval/doublons-justificatif.service';
import type { SafDetail } from '@app/domain/receipts/saf.records';
import { SafService } from '@app/domain/receipts/saf.service';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { DoublonCardComponent } from './doublon-card.component';
import { wayBack } from './way-back';

/** An expense beside those that carry the same receipt. */
@Component({
  selector: 'app-doublons-justificatif',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'potentielsDoublons' | translate" (back)="onBack()" />
    </ion-header>
    <ion-content>
      <qel-bandeau-travailler-pour />
      @if (open.value(); as model) {
        <h2>{{ 'fraisActuel' | translate }}</h2>
        <app-doublon-card
          [doublon]="model.doublonJustifDuFrais"
          [withJustificatif]="!multi()"
          [note]="('dansLaNoteNumero' | translate) + model.doublonJustifDuFrais.numeroPieceNote"
        />
        <h2>{{ 'potentielsDoublons' | translate }}</h2>
        @for (doublon of model.doublonsJustifSurAutreFrais; track doublon.idFrais) {
          <app-doublon-card
            withJustificatif
            [doublon]="doublon"
            [note]="('dansLaNoteNumero' | translate) + doublon.numeroPieceNote"
          />
        }
      } @else {
        <qel-form-placeholder class="ion-padding" [hasFailed]="open.hasFailed()" (retry)="ionViewWillEnter()" />
      }
    </ion-content>
  `,
  styles: `
    h2 {
      margin: var(--space-5) var(--space-4) 0;
      font-size: var(--text-l);
    }
  `,
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    DoublonCardComponent,
    FormPlaceholderComponent,
    IonContent,
    IonHeader,
    TranslatePipe,
  ],
})
export class DoublonsJustificatifPage {
  private readonly held = inject(DoublonsJustificatifService).doublons;
  private readonly nav = inject(NavController);
  private readonly saf = inject(SafService);

  protected readonly open = new Loaded<SafDetail>();
  /** Several receipts are shared: none of them stands for the expense. */
  protected readonly multi = () => (this.held()?.links.length ?? 0) > 1;

  ionViewWillEnter(): void {
    const held = this.held();
    this.open.clear();
    if (held) void this.open.load(this.saf.getSafDetailByLinkedGuid(held.idFrais, held.links));
    // After a reload nothing tells which expense it was.
    else void this.onBack();
  }

  protected async onBack(): Promise<void> {
    await this.nav.navigateBack(wayBack(this.held()?.origin, this.open.value()?.doublonJustifDuFrais));
  }
}
