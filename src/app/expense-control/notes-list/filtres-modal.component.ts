/*
 * Edits the filters of the notes in a signal of its own, which the criteria, switches, boxes and
 * companies all read and replace. The rules between the alerts are left to the pure functions of
 * the filters module. Only applying closes the window with the role 'select' and the filters,
 * cleared of alerts if their switch is off. Going back closes it without a result, so the caller
 * keeps the filters it had.
 */
import { Component, inject, input, linkedSignal } from '@angular/core';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { TextKey } from '@app/core/texts/text-key';
import type { AlerteFiltree, FiltreNotesControle } from '@app/domain/approval/control.records';
import { FormatService } from '@app/domain/format/format.service';
import { PickType } from '@app/domain/picking/picker-entry';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import type { FiltresControle } from '@app/domain/reference/reference.records';
import { ChoixSocietesComponent } from '@app/ui-kit/lists/choix-societes.component';
import { type Criterion, FilterWindowComponent } from '@app/ui-kit/lists/filter-window.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { applied, reset, tick, withAlerts } from './filtres';

/**
 * The boxes in the order they are shown. Each name is also a key of the filters: the template
 * reads the ticked state by it and hands it to tick. 'sansAlertes' is typed apart because it
 * excludes the others.
 */
const ALERTES: readonly { name: AlerteFiltree | 'sansAlertes'; label: TextKey }[] = [
  { name: 'limiteUnitaire', label: 'filtreLimiteUnitaire' },
  { name: 'limiteEnCumul', label: 'filtreLimiteCumul' },
  { name: 'incoherenceFraisJustif', label: 'filtreIncoherence' },
  { name: 'doublonJustif', label: 'filtreDoublonJustif' },
  { name: 'doublonFrais', label: 'filtreDoublonFrais' },
  { name: 'sansAlertes', label: 'filtreSansAlertes' },
];

/** What the approver narrows his list of notes to. Answers with the filters when they are applied. */
@Component({
  selector: 'app-filtres-modal',
  template: `
    <qel-filter-window
      [criteria]="criteria"
      [(filter)]="edited"
      (back)="ownWindow.close()"
      (cleared)="edited.set(reset(edited()))"
      (applied)="ownWindow.close(applied(edited()), 'select')"
    >
      <div class="switches">
        <ion-toggle
          justify="space-between"
          [checked]="edited().sansJustificatif"
          (ionChange)="edited.set({ ...edited(), sansJustificatif: $event.detail.checked })"
        >
          {{ 'fraisSansJustificatifs' | translate }}
        </ion-toggle>
        <ion-toggle
          justify="space-between"
          [checked]="edited().activeFilter"
          (ionChange)="edited.set(withAlerts(edited(), $event.detail.checked))"
        >
          {{ 'filtreAlertes' | translate }}
        </ion-toggle>
        @if (edited().activeFilter) {
          @for (alerte of ALERTES; track alerte.name) {
            <ion-checkbox
              justify="start"
              labelPlacement="end"
              [checked]="edited()[alerte.name]"
              (ionChange)="edited.set(tick(edited(), alerte.name, $event.detail.checked))"
            >
              {{ alerte.label | translate }}
            </ion-checkbox>
          }
        }
      </div>
      @if (edited().societes.length) {
        <qel-choix-societes
          [societes]="edited().societes"
          (societesChange)="edited.set({ ...edited(), societes: $event })"
        />
      }
    </qel-filter-window>
  `,
  styles: `
    .switches {
      display: flex;
      flex-direction: column;
      padding: var(--space-2) var(--space-4);
    }
    ion-toggle,
    ion-checkbox {
      width: 100%;
      min-height: 44px;
      --background-checked: var(--ion-color-primary);
    }
  `,
  imports: [ChoixSocietesComponent, FilterWindowComponent, IonCheckbox, IonToggle, TranslatePipe],
})
export class FiltresModalComponent {
  private readonly filterData = inject(FilterDataService);
  private readonly format = inject(FormatService);
  protected readonly ownWindow = inject(OwnWindow);

  /**
   * The filters in force when the window opens. Their companies must be an array, even an empty
   * one, as the template reads its length.
   */
  readonly filtres = input.required<FiltreNotesControle>();
  /**
   * The values on offer; each search below looks through its own list in here.
   */
  readonly filtresListe = input.required<FiltresControle>();

  /**
   * A template sees only members of its class, so the constant and the imported functions are made
   * members here.
   */
  protected readonly ALERTES = ALERTES;
  protected readonly applied = applied;
  protected readonly reset = reset;
  protected readonly tick = tick;
  protected readonly withAlerts = withAlerts;
  /**
   * Starts from the input but can be written to. The handlers in the template set new objects
   * instead of changing the old one, so the caller's filters stay as they were. A new input value
   * would replace the edits.
   */
  protected readonly edited = linkedSignal(() => this.filtres());

  /**
   * Most criteria open a picker through entry and show the chosen value through text. The note
   * number is typed instead: "42" is read as 42, while an empty text, "abc" and "0" all give null.
   * It has to be null and not 0 or NaN, since the count of filters takes whatever differs from
   * null as set.
   */
  protected readonly criteria: readonly Criterion<FiltreNotesControle>[] = [
    {
      name: 'service',
      label: 'service',
      // A function, because a required input cannot be read yet while the fields are being
      // initialised. The list is read at each search, so it is the current one.
      entry: () => ({
        type: PickType.Service,
        optionalTitle: 'noService',
        filterFn: (term) => this.filterData.filterServiceControle(term, this.filtresListe().services),
      }),
      // Code "A1" and label "Ventes" give "A1 - Ventes". If either is missing, the other stands
      // alone without a dash.
      text: ({ code, libelle }) => [code, libelle].filter(Boolean).join(' - '),
    },
    {
      name: 'personne',
      label: 'personne',
      entry: () => ({
        type: PickType.Personne,
        optionalTitle: 'noPersonne',
        filterFn: (term) => this.filterData.filterPersonneControle(term, this.filtresListe().personnes),
      }),
      // The name comes first and the company code only if there is one: "Durand Anne - S1", or
      // just "Durand Anne".
      text: ({ codeSoc, nom, prenom }) => [`${nom} ${prenom}`, codeSoc].filter(Boolean).join(' - '),
    },
    {
      name: 'dossier',
      label: 'dossier1',
      entry: () => ({
        type: PickType.Dossier,
        optionalTitle: 'noDossier',
        filterFn: (term) => this.filterData.filterDossierControle(term, this.filtresListe().dossiers),
      }),
      text: (dossier) => this.format.formatDossier(dossier),
    },
    {
      name: 'typeNote',
      label: 'mnacTypeNote',
      entry: () => ({
        type: PickType.TypeNote,
        optionalTitle: 'noTypeNote',
        filterFn: (term) => this.filterData.filterTypeNoteControle(term, this.filtresListe().typesNote),
      }),
      text: (typeNote) => this.format.formatTypeNote(typeNote),
    },
    { name: 'numeroNote', label: 'mnacNumNote', read: (typed) => Number(typed) || null },
  ];
}
