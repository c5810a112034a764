/*
 * Leads through steps held in one signal: the day, then the list of natures, or a failure notice.
 * Confirming the day loads the natures valid for it; a choice closes the window with the day and
 * the identifier of the nature. Leaving the view is handled apart from closing, in an Ionic life
 * cycle hook, and a flag set on choice tells that hook whether to go back to the note.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import dayjs from 'dayjs';
import { localText } from '@app/domain/format/local-date';
import { firstValueFrom } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { NatureService } from '@app/domain/reference/nature.service';
import type { Nature } from '@app/domain/reference/reference.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { ArrowKeysDirective } from '../parts/arrow-keys.directive';
import { NatureListComponent } from '../parts/nature-list.component';
import { PickerHeaderComponent } from '../parts/picker-header.component';
import { PickerSearchComponent } from '../parts/picker-search.component';

/**
 * The day of a journey, then the mileage nature valid on that day: the expense form can do without neither. Whoever
 * turns back, whatever the way, finds himself on the note.
 */
@Component({
  selector: 'saisie-frais-indem-kilo',
  templateUrl: './saisie-frais-indem-kilo.component.html',
  styleUrl: './saisie-frais-indem-kilo.component.scss',
  imports: [
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonDatetime,
    IonFooter,
    IonHeader,
    IonIcon,
    IonToolbar,
    LoadFailedComponent,
    NatureListComponent,
    PickerHeaderComponent,
    PickerSearchComponent,
    TranslatePipe,
  ],
  hostDirectives: [ArrowKeysDirective],
})
export class SaisieFraisIndemKiloComponent {
  private readonly dialogs = inject(DialogService);
  private readonly filterData = inject(FilterDataService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly router = inject(Router);
  private readonly service = inject(NatureService);

  readonly idNote = input.required<number>();
  /** The page that this window lies over. */
  private readonly page = this.router.url;

  protected readonly locale = dayjs.locale();
  /** Local time: a UTC text would be yesterday's just after midnight. */
  protected readonly date = signal(localText());
  /**
   * Starts at the day and is moved on by onDone, to the natures or to the failure.
   */
  protected readonly step = signal<'date' | 'natures' | 'failed'>('date');
  protected readonly natures = signal<Nature[]>([]);
  protected readonly search = signal('');
  /**
   * Filters the natures already loaded, so typing sends no request.
   */
  protected readonly naturesSearch = computed(() => this.filterData.filterNaturesLocal(this.search(), this.natures()));
  /**
   * Read by ionViewWillLeave, which cannot see the value that the window was closed with.
   */
  private isChosen = false;

  ionViewWillLeave(): void {
    // Another page is on its way or there, and has closed this window.
    if (this.router.currentNavigation() || this.router.url !== this.page) return;
    // Reached on cancelling and on any other dismissal without a choice, as long as the router
    // still stands on the page where the window was opened.
    if (!this.isChosen) void this.router.navigateByUrl(`/expense-saisie/note/${this.idNote()}`);
  }

  protected async onDone(): Promise<void> {
    try {
      // The day is read at this moment. A request that fails, or one that completes without a
      // value, rejects the promise and ends in the catch below.
      const { natures } = await this.dialogs.during(() =>
        firstValueFrom(this.service.listNatureFiltreeIndemKM(this.date(), null, '', this.idNote())),
      );
      // A single nature leaves nothing to choose, so it is taken at once and the list step is
      // skipped. With none, the step still changes, and the list is empty.
      if (natures.length === 1) return this.onChoice(natures[0]!);
      this.natures.set(natures);
      this.step.set('natures');
    } catch (error) {
      console.error('mileage natures', error);
      // The day stays in its signal, so calling onDone again asks for the same one.
      this.step.set('failed');
    }
  }

  protected onChoice({ id }: Nature): void {
    // Must come before the closing: the leave hook would otherwise find the flag unset and
    // navigate to the note despite the choice.
    this.isChosen = true;
    void this.ownWindow.close({ date: this.date(), nature: id }, 'select');
  }

  protected onBack(): void {
    void this.ownWindow.close(null, 'cancel');
  }
}
