/*
 * Edits a search in a window of its own and hands it back when it is applied. The filters passed
 * in seed a local signal, which the filter window changes through two-way binding, and isSearch
 * decides after a change whether it may be applied. Applying closes the window with the edited
 * filters and the role 'select', the one role on which the calling page filters its list. The
 * criteria table tells the filter window how its fields are picked, typed and shown.
 */
import { Component, computed, inject, input, linkedSignal } from '@angular/core';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { FiltreHistoriqueNotes } from '@app/domain/approval/control.records';
import { FormatService } from '@app/domain/format/format.service';
import { PickType } from '@app/domain/picking/picker-entry';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { type Criterion, FilterWindowComponent } from '@app/ui-kit/lists/filter-window.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { MarkupDirective } from '@app/ui-kit/widgets/markup.directive';
import { NO_SEARCH } from './expense-controle-historique-notes.service';

/** A search needs a criterion: the groups' decisions are too many to be listed. */
export const isSearch = (filtres: FiltreHistoriqueNotes): boolean =>
  Object.entries(filtres).some(([name, value]) => (name === 'numeroPieces' ? Number(value) > 0 : !!value));

/** Searches what the approver's groups have decided. Answers with the search when it is applied. */
@Component({
  selector: 'app-recherche-liste-historique-notes',
  template: `
    <qel-filter-window
      heading="rechercher"
      [criteria]="criteria"
      [canApply]="canApply()"
      [(filter)]="edited"
      (back)="ownWindow.close()"
      (cleared)="edited.set(NO_SEARCH)"
      (applied)="ownWindow.close(edited(), 'select')"
    >
      <p class="ion-padding-horizontal" [qelMarkup]="'infoFiltresRechercheNotesControleesGroupeSign' | translate"></p>
    </qel-filter-window>
  `,
  imports: [FilterWindowComponent, MarkupDirective, TranslatePipe],
})
export class RechercheListeHistoriqueNotesComponent {
  private readonly filterData = inject(FilterDataService);
  private readonly format = inject(FormatService);
  protected readonly ownWindow = inject(OwnWindow);

  readonly filtres = input.required<FiltreHistoriqueNotes>();

  /**
   * A template can reach members of its component but not constants of the module, hence this
   * field for the reset.
   */
  protected readonly NO_SEARCH = NO_SEARCH;
  /**
   * A linkedSignal is writable yet starts from the input, and starts over if the input changes.
   * Edits stay in here until they are applied, so going back leaves the caller's filters as they
   * were.
   */
  protected readonly edited = linkedSignal(() => this.filtres());
  /**
   * A note number counts when it is above zero: '12' alone allows the search, while '0' or 'abc'
   * does not, since Number('abc') is NaN and NaN > 0 is false. For the other criteria a picked
   * record is enough.
   */
  protected readonly canApply = computed(() => isSearch(this.edited()));

  /**
   * Picked criteria have an entry that describes the picker and a text that shows the choice. The
   * note number is typed, so it has a read function in their place. A new criterion also needs its
   * field in NO_SEARCH and in the request that the service builds, or it will not reach the
   * back-end.
   */
  protected readonly criteria: readonly Criterion<FiltreHistoriqueNotes>[] = [
    {
      name: 'societes',
      label: 'societe',
      entry: () => ({
        type: PickType.Societe,
        optionalTitle: 'noSociete',
        // An arrow function, here and in the entries below, keeps this bound to the component when
        // the picker calls it with a term and a page.
        filterFn: (term, page) => this.filterData.filterSociete(term, page),
      }),
      text: (societe) => this.format.formatSociete(societe),
    },
    {
      name: 'etablissements',
      label: 'etablissement',
      entry: () => ({
        type: PickType.Etablissement,
        optionalTitle: 'noEtablissement',
        filterFn: (term, page) => this.filterData.filterEtablissement(term, page),
      }),
      text: (etablissement) => this.format.formatAuditCodeLibelleCodeSoc(etablissement),
    },
    {
      name: 'services',
      label: 'service',
      entry: () => ({
        type: PickType.Service,
        optionalTitle: 'noService',
        filterFn: (term, page) => this.filterData.filterAllService(term, page),
      }),
      text: (service) => this.format.formatService(service),
    },
    {
      name: 'personnes',
      label: 'personne',
      entry: () => ({
        type: PickType.Personne,
        optionalTitle: 'noPersonne',
        filterFn: (term, page) => this.filterData.filterPersonne(term, page),
      }),
      // An empty company code is filtered out before joining, so no dash is left hanging: 'Nom
      // Prenom - 10' with code 10, and 'Nom Prenom' without one.
      text: ({ codeSoc, nom, prenom }) => [`${nom} ${prenom}`, codeSoc].filter(Boolean).join(' - '),
    },
    {
      name: 'typesNote',
      label: 'typeDeNote',
      entry: () => ({
        type: PickType.TypeNote,
        optionalTitle: 'noTypeNote',
        filterFn: (term, page) => this.filterData.filterTypeNote(term, page),
      }),
      text: (typeNote) => this.format.formatTypeNote(typeNote),
    },
    { name: 'numeroPieces', label: 'numeroDeNote', read: (typed) => typed },
    {
      name: 'dossiers',
      label: 'dossier1',
      entry: () => ({
        type: PickType.Dossier,
        optionalTitle: 'noDossier',
        filterFn: (term, page) => this.filterData.filterDossier1(term, page),
      }),
      text: (dossier) => this.format.formatDossier(dossier),
    },
  ];
}
