/*
 * Lists rejected expenses page by page in a sort order that outlives the visit. Entering reads the
 * stored order and then loads the first page; pulling to refresh or choosing another sort starts
 * again from that page. A tap opens the details and a deletion has its own service, but on both
 * ways the row leaves the list only after the deletion has been reported back.
 */
import { Component, inject, input, numberAttribute, signal } from '@angular/core';
import type { RefresherCustomEvent } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonRefresher } from '@ionic/angular/ion-refresher';
import { IonRefresherContent } from '@ionic/angular/ion-refresher-content';
import { PagedList } from '@app/core/http/paged-list';
import { BackService } from '@app/core/navigation/back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import type { SortState } from '@app/core/sort-state';
import { StorageService } from '@app/core/storage/storage.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieFraisRefuseService } from '@app/domain/notes/expense-saisie-frais-refuse.service';
import type { FraisRefuse } from '@app/domain/notes/frais-refuse.records';
import { LvSortDirective } from '@app/ui-kit/lists/lv-sort.directive';
import { PagedListComponent } from '@app/ui-kit/lists/paged-list.component';
import { SortButtonComponent } from '@app/ui-kit/lists/sort-button.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { DetailsFraisRefuseComponent } from './details-frais-refuse.component';
import { FraisRefuseRowComponent } from './frais-refuse-row.component';
import { RefusDeletionService } from './refus-deletion.service';
import * as tris from './tri-frais-refuses';

/**
 * Key under which onTri writes the order and ionViewWillEnter finds it; under another key the
 * orders already stored would no longer be found.
 */
const STORED = 'tri-frais-refuses';
/**
 * The record type makes the compiler ask for a label as soon as a column is added to COLONNES.
 */
const LABELS: Readonly<Record<tris.Colonne, TextKey>> = {
  dateFrais: 'auditDateDuFrais',
  dateRefus: 'dateDuRefus',
  nature: 'nature',
  montant: 'montant',
};

/** What approvers sent back to the user: he reads why, puts it into a note again, or deletes it. */
@Component({
  selector: 'app-frais-refuses',
  templateUrl: './frais-refuses.page.html',
  styleUrl: './frais-refuses.page.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    FraisRefuseRowComponent,
    IonContent,
    IonFooter,
    IonHeader,
    IonRefresher,
    IonRefresherContent,
    LvSortDirective,
    NavBarComponent,
    PagedListComponent,
    SortButtonComponent,
    TranslatePipe,
  ],
})
export class FraisRefusesPage {
  /** 0 outside any note. */
  readonly idNote = input.required({ transform: numberAttribute });

  private readonly backService = inject(BackService);
  private readonly deletion = inject(RefusDeletionService);
  private readonly dialogs = inject(DialogService);
  private readonly frais = inject(ExpenseSaisieFraisRefuseService);
  private readonly modals = inject(ModalService);
  private readonly storage = inject(StorageService);
  private readonly translate = inject(TranslateService);

  /**
   * A template reaches only what its class holds, so the functions of the module and the labels
   * are handed on as fields.
   */
  protected readonly tris = tris;
  protected readonly LABELS = LABELS;
  /** Absent until it has been read. */
  protected readonly tri = signal<tris.EtatTriFraisRefuses | null>(null);
  /**
   * The function names the id as what tells one row from another.
   */
  protected readonly pagination = new PagedList<FraisRefuse>(({ id }) => id);

  async ionViewWillEnter(): Promise<void> {
    // Has to be set before first(), which takes the order as present; with null, requestPage would
    // fail. Nothing stored yet means sorting by the date of the expense.
    this.tri.set(tris.readTri(await this.storage.get(STORED)));
    await this.first();
  }

  protected async first(): Promise<void> {
    // The order is read whenever a page is asked for, not once in advance, so a request follows
    // the sort in force at that moment.
    const load = () => this.pagination.first((page) => this.frais.getFrais(tris.requestPage(this.tri()!, page)));
    // Placeholders stand in for rows that are still to come; those that are there must not be tapped any more.
    await (this.pagination.items.length ? this.dialogs.during(load) : load());
  }

  protected async refresh({ target }: RefresherCustomEvent): Promise<void> {
    await this.first();
    // The refresher keeps turning until it is told to stop, hence only after the new rows are in.
    await target.complete();
  }

  protected async onTri(sort: SortState): Promise<void> {
    // Only the chosen column changes its direction. With montant on 2, sorting by dateRefus
    // ascending sets dateRefus to 1 and leaves montant on 2, ready for its next turn.
    const tri = tris.sortedAs(this.tri()!, sort);
    this.tri.set(tri);
    // Not awaited, as the list does not depend on the stored text. All four columns are written,
    // since readTri rejects a text that lacks one.
    void this.storage.set(STORED, JSON.stringify(tri));
    await this.first();
  }

  protected async onSelectFraisRefuse(frais: FraisRefuse): Promise<void> {
    // A per diem cannot go into a note, so the tap ends with a message and the details stay
    // closed.
    if (frais.isPerDiem) {
      await this.dialogs.alert({ message: this.translate.translate('perDiemCannotBeImportedIntoNote') });
      return;
    }
    // Resolves when the details are closed. Only the role 'delete' takes the row out here; any
    // other way of closing leaves the list as it is.
    const { role } = await this.modals.show(DetailsFraisRefuseComponent, { frais, idNote: this.idNote() });
    if (role === 'delete') await this.pagination.delete(frais);
  }

  protected async alertConfirm(frais: FraisRefuse): Promise<void> {
    // False covers both a user who thinks better of it and a deletion that did not succeed; the
    // row stays in both cases.
    if (await this.deletion.delete(frais)) await this.pagination.delete(frais);
  }

  protected onBack(): void {
    // The path carries the note the page was opened with: idNote 12 gives /expense-saisie/note/12.
    void this.backService.back(`/expense-saisie/note/${this.idNote()}`);
  }
}
