/*
 * Draws the note held by the store, in one of three states: a failure with a retry, the loaded
 * expenses, or skeleton rows while there is neither. Once loaded, the line projected by the page
 * comes first, then the button for odometer readings if the store asks for it, the sort bar, and
 * the expenses that need attention ahead of those that conform. A section without expenses is left
 * out. Sorting and folding are written straight to the store, whereas choosing an expense and
 * retrying are passed up to the page.
 */
import { ChangeDetectionStrategy, Component, inject, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { NavController } from '@ionic/angular/nav-controller';
import type { Frais } from '@app/domain/notes/frais.records';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { DetailsNoteHeaderComponent } from '@app/ui-kit/notes/details-note-header.component';
import { FraisBarComponent } from '@app/ui-kit/notes/frais-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { ControlledNoteStore } from './controlled-note.store';
import { SectionFraisComponent } from './section-frais.component';

/** A note in front of its approver: its header, and its expenses in two sections. Pages add their own line in between. */
@Component({
  selector: 'app-controlled-note',
  template: `
    <qel-bandeau-travailler-pour />
    <qel-details-note-header [controle]="true" [note]="open.note()" />
    @if (open.hasFailed()) {
      <qel-load-failed text="errHappen" (retry)="retry.emit()" />
    } @else if (open.frais(); as frais) {
      <ng-content />
      @if (open.hasRelevesCompteurs()) {
        <ion-button expand="block" fill="outline" (click)="goToCompteurs()">
          <i slot="start" class="qel qel-compteurs_km" aria-hidden="true"></i>
          {{ 'zephReleveDeCompteur' | translate }}
        </ion-button>
      }
      <qel-frais-bar
        [count]="frais.length"
        [sort]="open.sort()"
        (sortChange)="open.onSort(open.note()!.idNote, $event)"
      />
      @if (open.fraisNonConforme(); as lines) {
        @if (lines.length) {
          <app-section-frais
            one="mnacFAnomSingle"
            many="mnacFAnom"
            [frais]="lines"
            [anomalies]="open.note()?.safsSurNote"
            [(deplie)]="open.nonConformeDeplie"
            (choose)="choose.emit($event)"
          />
        }
      }
      @if (open.fraisConforme(); as lines) {
        @if (lines.length) {
          <app-section-frais
            one="mnacFConformesSingle"
            many="mnacFConformes"
            [frais]="lines"
            [anomalies]="open.note()?.safsSurNote"
            [(deplie)]="open.conformeDeplie"
            (choose)="choose.emit($event)"
          />
        }
      }
    } @else {
      @for (row of [1, 2, 3]; track row) {
        <ion-skeleton-text animated />
      }
    }
  `,
  styles: `
    :host {
      display: block;
    }
    ion-button {
      margin: var(--space-2) var(--space-4);
    }
    i {
      margin-inline-end: var(--space-2);
    }
    ion-skeleton-text {
      width: auto;
      height: 4.5rem;
      margin: var(--space-2) var(--space-4);
      border-radius: var(--radius-l);
    }
  `,
  imports: [
    BandeauTravaillerPourComponent,
    DetailsNoteHeaderComponent,
    FraisBarComponent,
    IonButton,
    IonSkeletonText,
    LoadFailedComponent,
    SectionFraisComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ControlledNoteComponent {
  private readonly nav = inject(NavController);
  /**
   * The store is not provided in root, nor by this component, so a page around it has to list it
   * in its providers. Both then share one instance: what the page loads appears here, and folding
   * or sorting done here changes the state that the page reads.
   */
  protected readonly open = inject(ControlledNoteStore);

  /**
   * Comes from either section with the chosen expense; where it leads is left to the page.
   */
  readonly choose = output<Frais>();
  /**
   * The failure is displayed here, but loading again needs the source of the expenses, which the
   * page hands to the store.
   */
  readonly retry = output();

  protected async goToCompteurs(): Promise<void> {
    // The assertion on the note holds because the button is drawn once open.frais() has a value,
    // and the store takes the note and the expenses from the same loaded pair.
    await this.nav.navigateForward(
      `/expense-common/note-context-compteurs-vehicules-societes/${this.open.note()!.idNote}`,
    );
  }
}
