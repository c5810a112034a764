/*
 * Lists the reasons for being unhappy with the application and starts a support mail about the one
 * chosen. The template draws a row for each topic and passes the row's index to mailTo, which
 * hands the matching subject to the mail service. Going back depends on whether the page lies in
 * an overlay or was reached by its address.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { NavController } from '@ionic/angular/nav-controller';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { SupportMailService } from '../avis/support-mail.service';

/** Asks what is wrong, in a modal over the page where the user said that he does not like the application. */
@Component({
  selector: 'app-vous-naimez-pas-pelorin',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'vousNAimezPasPelorin' | translate" (back)="onBack()" />
    </ion-header>
    <ion-content>
      <div class="ion-padding">
        <h2>{{ 'quEstCeQuiNeVaPas' | translate }}</h2>
        <p class="muted">{{ 'aidezNousAAmeliorerLApplicationEtRepondreAVosBesoins' | translate }}</p>
      </div>
      <ion-list>
        @for (topic of topics; track topic.label) {
          <ion-item button detail (click)="mailTo($index)">
            <ion-label class="ion-text-wrap">{{ topic.label | translate }}</ion-label>
          </ion-item>
        }
      </ion-list>
    </ion-content>
  `,
  imports: [BackToolbarComponent, IonContent, IonHeader, IonItem, IonLabel, IonList, TranslatePipe],
})
export class VousNAimezPasPelorinPage {
  private readonly mail = inject(SupportMailService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly nav = inject(NavController);

  /**
   * The label is what the list shows and the subject what the mail gets; they differ for the last
   * topic, whose label 'autre' would say little in a mailbox. Labels must stay unique, as the loop
   * tracks its rows by them.
   */
  protected readonly topics: readonly { label: TextKey; subject: TextKey }[] = [
    { label: 'jAiUnProblemeAvecLApp', subject: 'jAiUnProblemeAvecLApp' },
    { label: 'jAimeraiUneNouvelleFonctionnalite', subject: 'jAimeraiUneNouvelleFonctionnalite' },
    { label: 'autre', subject: 'utilisationDePelorinAutres' },
  ];

  protected mailTo(topic: number): void {
    // The index comes from the loop over this same array, so it is always in range and the
    // assertion holds.
    this.mail.write(this.topics[topic]!.subject);
  }

  protected onBack(): void {
    // Opened by its address it is a page like any other.
    void (this.ownWindow.overlay ? this.ownWindow.close() : this.nav.navigateRoot('/home'));
  }
}
