/*
 * Demonstration page that puts badges, sorting, menu buttons, a carousel, empty and failed lists
 * and a loader on one screen, fed by constants instead of a back-end. The badge lists below drive
 * the loops of the template, while the other samples are written straight into it. Two things
 * react to the user in this class's own code: a click on a slide shows a toast, and the wait
 * button switches a signal that makes the loader appear for a while.
 */
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonCard } from '@ionic/angular/ion-card';
import { ToastService } from '@app/core/overlays/toast.service';
import { BadgeColor } from '@app/domain/format/state-texts';
import { MotifAbsence, TypeAbsence } from '@app/domain/format/absences';
import { BadgeAbsenceComponent } from '../badges/badge-absence.component';
import { BadgeComponent } from '../badges/badge.component';
import { LvSortDirective } from '../lists/lv-sort.directive';
import { SortButtonComponent } from '../lists/sort-button.component';
import { CAROUSEL } from '../widgets/carousel/carousel.component';
import { EmptyStateComponent } from '../widgets/empty-state.component';
import { LoadFailedComponent } from '../widgets/load-failed.component';
import { LoaderComponent } from '../widgets/loader.component';
import { AddMenuComponent } from '../widgets/add-menu.component';
import { RoundButtonComponent } from '../widgets/round-button.component';

/** The small pieces of lists and menus, alive. */
@Component({
  selector: 'app-widget-states',
  template: `
    <div class="line">
      @for (badge of badges; track badge.text) {
        <qel-badge [text]="badge.text" [type]="badge.type" />
      }
    </div>

    <h2>Absences</h2>
    <div class="line">
      @for (reason of reasons; track reason) {
        <qel-badge-absence [absence]="{ reason, absenceType: TypeAbsence.AMPM }" />
      }
    </div>

    <h2>Tri</h2>
    <div lvSort lvSortActive="date" lvSortDirection="asc">
      <qel-sort-button id="date" label="date" />
      <qel-sort-button id="montant" label="montant" />
      <qel-sort-button id="nature" label="nature" start="desc" />
    </div>

    <h2>Boutons du menu</h2>
    <div class="line">
      <qel-round-button icon="camera" label="Texte" />
      <qel-round-button icon="card" label="Texte" [pastille]="3" />
      <qel-round-button qelIcon="zmdi zmdi-collection-pdf" label="Texte" [pastille]="0" />
    </div>
    <div class="add">
      <qel-add-menu heading="ajouterUnFrais">
        <ng-template>
          <qel-round-button icon="camera" label="Texte" />
          <qel-round-button icon="card" label="Texte" [pastille]="3" />
        </ng-template>
      </qel-add-menu>
    </div>

    <h2>Côte à côte</h2>
    <qel-carousel dots [perView]="1.2">
      @for (number of [1, 2, 3]; track number) {
        <ion-card qelSlide button class="slide" (click)="toast.info('Texte ' + number)">Texte {{ number }}</ion-card>
      }
    </qel-carousel>

    <h2>Liste vide, liste non chargée</h2>
    <qel-empty-state>
      <p>Texte</p>
    </qel-empty-state>
    <qel-load-failed />

    <h2>Attente</h2>
    <ion-button expand="block" (click)="onLoad()">Attendre dix secondes</ion-button>
    @if (isLoading()) {
      <qel-loader value="connexionEnCours|creationDesFrais" count="1/3" />
    }
  `,
  styles: `
    h2 {
      margin: var(--space-6) 0 var(--space-3);
      font-size: var(--text-l);
    }
    .line {
      display: flex;
      flex-wrap: wrap;
      gap: var(--space-3) var(--space-2);
    }
    .add {
      position: relative;
      height: 260px;
    }
    .slide {
      margin: 0;
      padding: var(--space-6);
    }
  `,
  imports: [
    AddMenuComponent,
    BadgeAbsenceComponent,
    BadgeComponent,
    CAROUSEL,
    EmptyStateComponent,
    IonButton,
    IonCard,
    LoadFailedComponent,
    LoaderComponent,
    LvSortDirective,
    RoundButtonComponent,
    SortButtonComponent,
  ],
})
export class WidgetStatesComponent {
  /**
   * Protected and not private, because the slides call it from the template: a click on the second
   * one shows 'Texte 2'.
   */
  protected readonly toast = inject(ToastService);

  /**
   * A template resolves names against its class, not against the imports of the file, so the enum
   * has to be a member before TypeAbsence.AMPM can be read there.
   */
  protected readonly TypeAbsence = TypeAbsence;
  /**
   * The text is also the track key of the loop, so it has to stay unique when a badge is added.
   */
  protected readonly badges = [
    { text: 'Green', type: BadgeColor.Green },
    { text: 'Red', type: BadgeColor.Red },
    { text: 'Blue', type: BadgeColor.Blue },
    { text: 'Gray', type: BadgeColor.Gray },
    { text: 'None', type: BadgeColor.None },
  ];
  /**
   * Tracked by the enum value itself, so a reason may stand here once. The template joins each
   * with the AMPM type to build the absence that its badge receives.
   */
  protected readonly reasons = [
    MotifAbsence.Absence,
    MotifAbsence.DayOff,
    MotifAbsence.PublicHoliday,
    MotifAbsence.Others,
    MotifAbsence.Weekend,
  ];
  protected readonly isLoading = signal(false);

  /**
   * Returns at once; the end of the wait is left to the timer, whose write to the signal is enough
   * to have the template updated.
   */
  protected onLoad(): void {
    this.isLoading.set(true);
    // The 10,000 milliseconds are the ten seconds that the button's label announces, so the two
    // have to change together. The arrow function keeps `this` bound to the component when the
    // timer fires.
    setTimeout(() => this.isLoading.set(false), 10_000);
  }
}
