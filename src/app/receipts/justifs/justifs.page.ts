/*
 * Shows either the receipts that wait for an expense or all of them, and starts what the user can
 * do with them. The lists live in JustifListsService; the page holds the filter and the sort, from
 * which sections derives days or one flat list. Orders by date need a request, since the back-end
 * does the grouping, while the others are worked out here. Each entry empties the lists, resets
 * the sort and loads again, with help, rights and waiting photos started alongside; leaving ends
 * the subscription that triggers further reloads.
 */
import { Component, computed, inject, signal, viewChild } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonPopover } from '@ionic/angular/ion-popover';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Subscription, firstValueFrom, map, merge } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { CameraService } from '@app/domain/receipts/camera.service';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { HubArchiverService } from '@app/domain/receipts/hub-archiver.service';
import { ImportFileService } from '@app/domain/receipts/import-file.service';
import { ImportService } from '@app/domain/receipts/import.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { NewPhotosService } from '@app/domain/receipts/new-photos.service';
import { RafaleService } from '@app/domain/receipts/rafale.service';
import { previewRafale } from '@app/domain/receipts/receipts.modals';
import { UploadService } from '@app/domain/receipts/upload.service';
import { TypePermission } from '@app/core/documents/permissions.service';
import { ActionService } from '@app/core/overlays/action.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { HelpMessagesService } from '@app/core/help/help-messages.service';
import { DeviceService } from '@app/phone/device.service';
import { FilesService } from '@app/phone/files.service';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { NavBarComponent } from '@app/ui-kit/navigation/nav-bar/nav-bar.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { ImportProgressComponent } from '@app/ui-kit/widgets/import-progress.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { JustifActionsComponent, type NewJustif } from '../justif-actions/justif-actions.component';
import { JustifDeletionService } from '../justif-deletion.service';
import { JustifExpenseService } from '../justif-expense.service';
import { JustifListComponent } from '../justif-list/justif-list.component';
import type { Section } from '../justif-list/list-window';
import { JustifListsService } from '../justif-lists.service';
import { DEFAULT_SORT, type SortJustifs, dateOfSort, sortCalculation } from '../justif-sort';
import { PhotoUploadsService } from '../photo-uploads.service';
import { RetourType } from '@app/domain/receipts/preview.records';
import { SortJustifComponent } from '../sort-justif/sort-justif.component';
import { UnsentPhotosComponent } from '../unsent-photos/unsent-photos.component';

const HELP_KEY = 'help-message-import';

/** Every receipt of the user: he adds them here, looks at them, and turns them into expenses. */
@Component({
  selector: 'app-justifs',
  templateUrl: './justifs.page.html',
  styleUrl: './justifs.page.scss',
  imports: [
    AlertComponent,
    BandeauTravaillerPourComponent,
    EmptyStateComponent,
    ImportProgressComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonLabel,
    IonPopover,
    IonSegment,
    IonSegmentButton,
    IonTitle,
    IonToolbar,
    JustifActionsComponent,
    JustifListComponent,
    LoadFailedComponent,
    NavBarComponent,
    SortJustifComponent,
    TranslatePipe,
    UnsentPhotosComponent,
  ],
})
export class JustifsPage {
  private readonly actions = inject(ActionService);
  private readonly helpMessages = inject(HelpMessagesService);
  private readonly camera = inject(CameraService);
  private readonly context = inject(ContextService);
  private readonly deletion = inject(JustifDeletionService);
  private readonly device = inject(DeviceService);
  private readonly expenses = inject(JustifExpenseService);
  private readonly files = inject(FilesService);
  private readonly hubArchiver = inject(HubArchiverService);
  private readonly importFile = inject(ImportFileService);
  private readonly imports = inject(ImportService);
  private readonly justifs = inject(JustifsService);
  private readonly lists = inject(JustifListsService);
  private readonly modals = inject(ModalService);
  private readonly newPhotos = inject(NewPhotosService);
  private readonly rafale = inject(RafaleService);
  private readonly router = inject(Router);
  private readonly photos = inject(PhotoUploadsService);
  private readonly uploads = inject(UploadService);

  private readonly content = viewChild.required(IonContent);

  protected readonly filterOn = signal(true);
  /**
   * Starts with the same order as the lists in JustifListsService, and the two are reset together
   * on entry.
   */
  protected readonly sort = signal(DEFAULT_SORT);
  /** Each list may have come although the other has not. */
  protected readonly hasFailed = signal(false);
  /** Ends as soon as the user interrupts, although a last photo may still be on its way. */
  protected readonly isImport = computed(() => !!this.imports.listImport()?.length && !this.imports.stop());
  /**
   * True until the answer is known, so the message does not count as unread in the meantime.
   */
  protected readonly helpMessageChecked = signal(true);
  protected readonly activationPdfLigne = signal(false);
  protected readonly activationPdfLigneHomologacion = signal(false);
  protected readonly accesHomologacion = computed(() => !!this.context.user()?.utilisateur?.accesHomologacion);

  /**
   * Null as long as the chosen list has not come, which is different from an empty list.
   */
  private readonly shown = computed(() => (this.filterOn() ? this.lists.filtered() : this.lists.model()));
  protected readonly sections = computed((): Section[] | null => {
    const groups = this.shown();
    // Null and empty pass through unchanged, so an empty list does not become one section without
    // receipts. Groups by date are already in order.
    if (!groups?.length || dateOfSort(this.sort()) !== null) return groups;
    const justifs = groups.flatMap((group) => group.justifs);
    // The null date marks a list without headings. Sorting runs over all days at once: amounts of
    // 5 and 100 on one day and 20 on another give 100, 20, 5 for "asc".
    return [{ date: null, justifs: sortCalculation(justifs, this.sort()) }];
  });
  /**
   * Looks at both lists, so the answer does not change with the filter. It counts days, not
   * receipts: ten receipts on a single day are not enough.
   */
  protected readonly isSortable = computed(() =>
    [this.lists.filtered(), this.lists.model()].some((groups) => (groups?.length ?? 0) > 1),
  );

  private updates?: Subscription;

  /**
   * Ionic keeps a page alive and calls this on each entry, so whatever must be fresh starts here
   * and not in the constructor.
   */
  ionViewWillEnter(): void {
    const updates = merge(this.importFile.getupdateJustifsEmitter(), this.context.restored$);
    // Kept so that leaving can close it; without that, each new entry would add another
    // subscription and another reload per event.
    this.updates = updates.subscribe(() => void this.refresh());
    // Has to come before refresh: it also raises the request counters, so a late answer from an
    // earlier visit is dropped.
    this.lists.empty();
    // Also before refresh, which reads this signal for its request.
    this.sort.set(DEFAULT_SORT);
    void this.aideContextuelle();
    void this.readRights();
    void this.refresh();
    void this.newPhotos.load();
    void this.priseRafaleCroppedOutside();
    void this.importPhotos();
  }

  ionViewDidLeave(): void {
    // The closed subscription also tells importPhotos that the page is no longer in view.
    this.updates?.unsubscribe();
  }

  protected async refresh(): Promise<void> {
    this.hasFailed.set(false);
    try {
      // The list in view is loaded first, and if that fails the other one is not requested.
      await this.lists.load(this.sort(), this.filterOn());
    } catch (error) {
      this.hasFailed.set(true);
      // With a list on screen, perhaps from an earlier load, the error is told to the user.
      // Without one it only goes to the console, and hasFailed carries the state.
      if (this.shown()) this.actions.tell(error, 'listeNonChargee');
      else console.error('receipts not loaded', error);
    }
  }

  protected async filter(toIntegrate: boolean): Promise<void> {
    this.filterOn.set(toIntegrate);
    // A duration of 0 jumps without animation; the scroll position of one list means nothing in
    // the other.
    void this.content().scrollToTop(0);
    const sort = this.sort();
    // onSort reloads only the list in view, so the other may still be grouped by the former date
    // or direction. Orders without groups need no request, because sections sorts whatever list is
    // shown.
    if (dateOfSort(sort) !== null && !this.lists.isGroupedAs(toIntegrate, sort)) await this.onSort(sort);
  }

  protected async onSort(sort: SortJustifs): Promise<void> {
    const before = this.sort();
    // Set before the request, so the choice shows at once and is taken back if loading fails.
    this.sort.set(sort);
    void this.content().scrollToTop(0);
    // Changing the signal is enough here: sections recomputes from the receipts already loaded.
    if (dateOfSort(sort) === null) return;
    const isSorted = await this.actions.run(
      () => this.lists.loadList(this.filterOn(), sort).then(() => true),
      'listeNonChargee',
    );
    // A failed request leaves the old groups in the list, so the old order has to be shown with
    // them.
    if (!isSorted) this.sort.set(before);
  }

  protected async onCheckHelpMessage(): Promise<void> {
    // Set before the call, so the page does not wait for the mark to be stored.
    this.helpMessageChecked.set(true);
    await this.helpMessages.markRead(HELP_KEY);
  }

  protected async onCreateJustifForm(way: NewJustif): Promise<void> {
    if (way === 'photo') await this.prisePhoto();
    else if (way === 'pdf') await this.selectPDF();
    else await this.router.navigateByUrl('/import');
  }

  protected onInterrupt(): void {
    this.imports.stop.set(true);
  }

  protected async selectPDF(): Promise<void> {
    if (!(await this.justifs.checkPermissions(TypePermission.photos))) return;
    // A failed pick is reported here and becomes null, so the next check ends both that case and a
    // pick without a file.
    const file = await this.files.pick(['application/pdf']).catch((error: unknown) => {
      this.actions.tell(error);
      return null;
    });
    if (!file) return;
    // The token is the current time in milliseconds, made once for this upload.
    const upload = this.uploads.pdf({ file, token: String(Date.now()) });
    await this.actions.run(() => upload.pipe(map((answer) => this.uploads.isTaken(answer))), 'errServer');
    // Also after a failure: the store may have it from a try whose answer was lost.
    await this.refresh();
  }

  protected async presentModalPreviewRafale(justif: Justificatif): Promise<void> {
    const { data } = await this.modals.open(previewRafale, { justif, saisie: false });
    // Goes on with the receipt that the preview hands back, not the one it was opened with, and
    // only if it was closed with AddToNote.
    if (data?.justif && data.type === RetourType.AddToNote) await this.expenses.addToNote(data.justif);
  }

  protected async ajouterFrais(justif: Justificatif): Promise<void> {
    // Nothing is added unless the archiver accepts the receipt first.
    if (await this.hubArchiver.accepts(justif)) await this.expenses.addToNote(justif);
  }

  protected async alertConfirmDelete(justif: Justificatif): Promise<void> {
    await this.deletion.askAndDelete(justif);
  }

  private async prisePhoto(): Promise<void> {
    if (!(await this.justifs.checkPermissions(TypePermission.camera))) return;
    const photo = await this.camera.takePhoto();
    // Without a photo, as when takePhoto returns nothing, no upload starts.
    if (photo) await this.photos.send(photo);
  }

  /** A photo that the home page took. */
  private async priseRafaleCroppedOutside(): Promise<void> {
    const image = this.rafale.croppedImage;
    // Cleared before the wait for the upload, so that entering the page again does not send the
    // same photo twice.
    this.rafale.croppedImage = null;
    if (image) await this.photos.send(image);
  }

  /**
   * Runs beside the first refresh, so the list shows while the import goes on. If the user has
   * left by the end, the closed subscription prevents a reload; if he has come back, a new one is
   * open and the reload takes place.
   */
  private async importPhotos(): Promise<void> {
    // Null means that no import was prepared, and the refresh on entry is then enough.
    if (!this.imports.listImport()) return;
    await this.imports.importList();
    // Also without an answer: the store may have them.
    if (!this.updates?.closed) await this.refresh();
  }

  /** Without an answer, PDF receipts are not offered. */
  private async readRights(): Promise<void> {
    // Each name stands for both a method of JustifsService and a signal of this page, so the two
    // must keep the same spelling.
    const ask = (right: 'activationPdfLigne' | 'activationPdfLigneHomologacion') =>
      firstValueFrom(this.justifs[right]()).then(
        (isActive) => this[right].set(isActive === true),
        (error: unknown) => console.warn(right, error),
      );
    // Failures are caught inside ask, so one right that cannot be read does not keep the other
    // from being set.
    await Promise.all([ask('activationPdfLigne'), ask('activationPdfLigneHomologacion')]);
  }

  private async aideContextuelle(): Promise<void> {
    // Entering again resets it, so an earlier false does not linger while the answer is awaited.
    this.helpMessageChecked.set(true);
    const isSeen = await this.helpMessages.isRead(HELP_KEY);
    // False only for an unread message on a phone whose user lacks accesHomologacion. That right
    // is read after the wait, so it reflects the user at that moment.
    this.helpMessageChecked.set(isSeen || !this.device.phoneSystem || this.accesHomologacion());
  }
}
