/*
 * Loads the services and documents of one trip and lists as cards those that do not stand on its
 * timeline. The first load starts on init, and its outcome lives in one holder from which the
 * template picks a view: the failure with a retry, the cards, or two skeleton rows as long as
 * there is no value. The retry runs through the same method as the first attempt.
 */
import { Component, computed, inject, input, type OnInit } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { Loaded } from '@app/core/http/loaded';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { Prestation } from '@app/domain/travel/prestation.records';
import { Tcvs } from '@app/domain/travel/tcvs.service';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { DocumentCardComponent } from './document-card.component';

/** What goes with a trip without standing on its timeline: services and documents. */
@Component({
  selector: 'app-documents',
  template: `
    <ion-header class="ion-no-border">
      <qel-back-toolbar [text]="'servicesEtDocuments' | translate" (back)="onBack()" />
    </ion-header>
    <ion-content>
      <qel-bandeau-travailler-pour />
      @if (documents.hasFailed()) {
        <qel-load-failed (retry)="load()" />
      } @else if (shown(); as prestations) {
        @for (prestation of prestations; track prestation.id) {
          <app-document-card [prestation]="prestation" />
        }
      } @else {
        @for (row of [1, 2]; track row) {
          <ion-skeleton-text [animated]="true" />
        }
      }
    </ion-content>
  `,
  styles: `
    ion-skeleton-text {
      width: auto;
      height: 220px;
      margin: var(--space-3) var(--space-4);
      border-radius: var(--radius-l);
    }
  `,
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    DocumentCardComponent,
    IonContent,
    IonHeader,
    IonSkeletonText,
    LoadFailedComponent,
    TranslatePipe,
  ],
})
export class DocumentsComponent implements OnInit {
  readonly idVoyage = input.required<number | string>();
  /**
   * Only the number 1 counts as set: load() compares strictly, so the text '1' would be taken for
   * false.
   */
  readonly controle = input<false | 1>(false);

  private readonly ownWindow = inject(OwnWindow);
  private readonly tcvs = inject(Tcvs);

  protected readonly documents = new Loaded<Prestation[]>();
  /**
   * Undefined until there is a value, which keeps the skeleton up. An empty array is truthy, so a
   * trip with nothing to list shows no cards and no skeleton either. A booking whose
   * isShowOnTimeLine is missing stays in the list, just as one with false.
   */
  protected readonly shown = computed(() =>
    this.documents.value()?.filter(({ isShowOnTimeLine }) => !isShowOnTimeLine),
  );

  ngOnInit(): void {
    // Not earlier than here: a required input throws when it is read before Angular has set it, as
    // in the constructor.
    this.load();
  }

  protected load(): void {
    void this.documents.load(this.tcvs.documents(this.idVoyage(), this.controle() === 1));
  }

  protected onBack(): void {
    void this.ownWindow.close();
  }
}
