/*
 * Offers one button per picker and prints the answer of the last one opened as JSON. A button
 * hands its function to onOpen, which awaits it and writes the outcome into the result signal.
 * Pickers of plain lists go through one helper, while others open a modal or call a service
 * directly. Some entries fetch their data before the window opens, others work on samples made up
 * below.
 */
import { JsonPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { type Observable, firstValueFrom, map } from 'rxjs';
import { type PickerEntry, PickType } from '@app/domain/picking/picker-entry';
import { TypeFraisCarte, type FraisCarte } from '@app/domain/cards/cartes.records';
import { ExpenseSaisieNotesService } from '@app/domain/notes/expense-saisie-notes.service';
import { FraisService } from '@app/domain/expense-form/frais.service';
import { editPsNonRef, pickInvite, saisieFraisIndemKilo } from '@app/domain/expense-form/expense-form.modals';
import type { Invite } from '@app/domain/expense-form/invites.records';
import type { PagedResult } from '@app/core/http/envelopes';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService, type ModalResult } from '@app/core/overlays/modal.service';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import { pickNote } from '@app/domain/picking/picking.modals';
import { PickerService } from '@app/domain/picking/picker.service';
import { pickLimitedLibraryPhoto, pickNaturesOcr } from '@app/domain/receipts/receipts.modals';
import type { CodeLibelle } from '@app/core/records';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { NatureService } from '@app/domain/reference/nature.service';
import type { InvitesConfig } from '@app/domain/expense-form/champs.records';

/**
 * Sample guest that fills the correction form, so that this picker needs no earlier choice.
 */
const UNLISTED: Invite = {
  id: 900,
  code: 'N1',
  nom: 'Durand',
  prenom: 'Paul',
  typeInvite: 4,
  profession: 'Pharmacist',
  savoirFaire: 'Biology',
  codeSavoirFaire: 'B1',
  ville: 'Lyon',
};

/** For developers: opens each picker and shows what it answers. */
@Component({
  selector: 'app-pickers-gallery',
  template: `
    <ion-content class="ion-padding">
      <h1>Pickers</h1>
      @for (picker of pickers; track picker.name) {
        <ion-button size="small" fill="outline" (click)="onOpen(picker.open)">{{ picker.name }}</ion-button>
      }
      <pre data-testid="result">{{ result() | json }}</pre>
    </ion-content>
  `,
  imports: [IonButton, IonContent, JsonPipe],
})
export class PickersGalleryPage {
  private readonly cards = inject(ContactCardService);
  private readonly data = inject(FilterDataService);
  private readonly dialogs = inject(DialogService);
  private readonly frais = inject(FraisService);
  private readonly modals = inject(ModalService);
  private readonly natures = inject(NatureService);
  private readonly notes = inject(ExpenseSaisieNotesService);
  private readonly service = inject(PickerService);

  /**
   * Null before the first opening, while a picker is open, and after one that failed or answered
   * nothing.
   */
  protected readonly result = signal<unknown>(null);

  /**
   * Each open is a function, so nothing is fetched or shown before the tap; this also lets the
   * entries use constants that are defined further down. The template tracks the entries by name,
   * so names have to differ.
   */
  protected readonly pickers: readonly { name: string; open: () => Promise<unknown> }[] = [
    { name: 'Person', open: () => this.list(PickType.Personne, (term, page) => this.data.filterPersonne(term, page)) },
    { name: 'Currency', open: () => this.currency() },
    { name: 'Country', open: () => this.country() },
    { name: 'Town', open: () => this.list(PickType.Ville, (term) => this.data.filterVille(term)) },
    { name: 'Approver', open: () => this.approver() },
    { name: 'Nature', open: () => this.natures.pick(1) },
    { name: 'Receipt nature', open: () => this.receiptNature() },
    { name: 'Guest', open: () => this.modals.open(pickInvite, { config: guestsField() }) },
    { name: 'Unlisted professional', open: () => this.modals.open(editPsNonRef, { invite: UNLISTED }) },
    { name: 'Report', open: () => this.report() },
    { name: 'Receipt', open: () => this.service.pickSaisieJustifGed(1) },
    { name: 'Matching receipt', open: () => this.service.pickCorrespondanceCarteJustif(48.6, 'eur') },
    { name: 'Matching card expense', open: () => this.service.pickCorrespondanceJustifCarte(42, 'eur', CARD_EXPENSES) },
    { name: 'Mileage', open: () => this.modals.open(saisieFraisIndemKilo, { idNote: 1 }) },
    { name: 'Photos', open: () => this.modals.open(pickLimitedLibraryPhoto, { multipleSelection: true, limit: 2 }) },
    { name: 'Contact', open: () => this.cards.show({ personne: { id: 3 }, select: true }) },
    { name: 'Reason', open: () => this.dialogs.askText({ message: 'Why?', destructive: true }, 'memo', 'supprimer') },
  ];

  protected async onOpen(open: () => Promise<unknown>): Promise<void> {
    // Cleared first, so that the previous answer does not stand there while the next picker is
    // open. If open rejects, the null remains.
    this.result.set(null);
    // An undefined answer becomes null, which the page prints as such; undefined would leave the
    // place blank.
    this.result.set((await open()) ?? null);
  }

  private list<T extends CodeLibelle>(
    type: PickType,
    filterFn: (term: string, page: number) => Observable<PagedResult<T>>,
    more: Partial<PickerEntry<T>> = {},
  ): Promise<ModalResult<T>> {
    // What is in more comes last and therefore wins over type and filterFn when it names them too.
    return this.service.openPicker({ type, filterFn, ...more });
  }

  private currency() {
    return this.list(PickType.Devise, (term) => this.data.filterDevises(term), { optional: true });
  }

  /**
   * The countries are fetched before the picker opens, so a failed request means that no window
   * appears. The search and the favourites then work on the same marked array.
   */
  private async country() {
    const { data } = await firstValueFrom(this.data.filterPays('', null, 1));
    // A country without a code is compared as '' and so is no favourite; only FR and DE are.
    const pays = data.map((each) => ({ ...each, isFavorite: ['FR', 'DE'].includes(each.code ?? '') }));
    return this.list(PickType.Pays, (term) => this.data.filterAndTriPays(term, pays), {
      favorisFn: () => this.data.favorisPays(pays),
    });
  }

  /**
   * A long made-up list that shows how the picker copes with 2000 rows. Here id is the index from
   * 0, one less than the id of the entry: index 0, 5 and 10 give the entries 1, 6 and 11
   * typeSignataire 2, the others get 1. The entries 1 to 250 are principal.
   */
  private approver() {
    const people = Array.from({ length: 2000 }, (_, id) => ({
      id: id + 1,
      libelle: `Approver ${id + 1}`,
      typeSignataire: id % 5 ? 1 : 2,
      principal: id < 250,
    }));
    // The cast silences the check of getIcon, which reads a field that a plain CodeLibelle does
    // not promise. It holds only as long as the entries come from the array above.
    return this.list(PickType.Signataire, (term) => this.data.itemLibelleFilter(term, people), {
      formatterFn: ({ libelle }) => libelle ?? '',
      getIcon: ({ typeSignataire }: (typeof people)[0]) => (typeSignataire === 1 ? 'person' : 'people'),
    } as Partial<PickerEntry<CodeLibelle>>);
  }

  /**
   * The modal takes a finished model, not a stream: the first answer is awaited, and a failure
   * rejects before anything opens.
   */
  private async receiptNature() {
    const model = await firstValueFrom(this.frais.getNaturesOcrByCode(1, 'REPAS'));
    return this.modals.open(pickNaturesOcr, { model });
  }

  private async report() {
    // Only the list inside the answer goes to the modal, without the envelope around it.
    const notes = await firstValueFrom(this.notes.notes(1, 1, 1000).pipe(map(({ data }) => data)));
    return this.modals.open(pickNote, { notes });
  }
}

/**
 * A function rather than a constant: each opening gets its own object with a new empty array, so
 * guests added in one opening cannot turn up in the next.
 */
const guestsField = (): Partial<InvitesConfig> => ({
  interne: true,
  externe: true,
  profSante: true,
  typeDisplayFonction: 2,
  value: { invites: [] },
});

/**
 * The id is also the day of purchase: 3 gives '2026-03-03'. It must stay a single digit, since 10
 * would give '2026-03-010'.
 */
const card = (id: number, type: TypeFraisCarte, nature: FraisCarte['nature']): FraisCarte => ({
  id,
  type,
  dateAchat: '2026-03-0' + id,
  montantTTC: 42,
  montantDevise: 0,
  codeDevise: 'EUR',
  nature,
});

/**
 * All three cost 42 EUR, the amount that the matching picker is opened with. They differ in type
 * and nature: a Pro one with a nature, a Pro one without, and a Perso one without.
 */
const CARD_EXPENSES = [
  card(1, TypeFraisCarte.Pro, { id: 7, code: 'TAXI', libelle: 'Taxi' }),
  card(2, TypeFraisCarte.Pro, null),
  card(3, TypeFraisCarte.Perso, null),
];
