/*
 * Takes the dates of one per diem, opens the rest of its form once they are in order, and finally
 * saves it and returns to the note. On entering, the two ids from the route are loaded into a
 * PerdiemStore that the page provides itself, so the forms inside it work on the same data.
 * Computed signals read that store to decide what the template may show, and chosen dates go back
 * through its setters. Going on either computes or saves, depending on the state of the store;
 * leaving clears it.
 */
import { Component, ElementRef, computed, inject, input, numberAttribute } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { NavController } from '@ionic/angular/nav-controller';
import type { Subscription } from 'rxjs';
import { BackService } from '@app/core/navigation/back.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import { ErreurDatePerdiem } from '@app/domain/per-diem/per-diem.records';
import { chooseDate } from '@app/ui-kit/controls/dates/choose-date';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { DatePipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { DaysFormComponent } from '../day/days-form.component';
import { PerdiemStore } from '../perdiem.store';
import { hasStages } from '../rules/change-lists';
import { earliestEnd, hasDates, latestStart } from '../rules/journey-dates';
import { StagesFormComponent } from '../stage/stages-form.component';

/** The page shows by then what is missing. */
const DRAWN_ANEW = 100;

/**
 * An entry of null gives no message, but the form stays closed all the same, since hasForm asks
 * the store for no error at all.
 */
const DATE_ERRORS: Record<ErreurDatePerdiem, TextKey | null> = {
  [ErreurDatePerdiem.undefined]: null,
  [ErreurDatePerdiem.errorFinMinute0]: 'heureFinMinuitPerdiem',
  [ErreurDatePerdiem.debutSupFin]: 'dateDebutSupDateFin',
  [ErreurDatePerdiem.inf8heures]: 'invalidPerDiemHeures',
};

/** A per diem of a note, new or saved before: its dates, and then what the rules of the company ask for. */
@Component({
  selector: 'app-saisie-perdiem',
  templateUrl: './saisie-perdiem.page.html',
  styles: `
    qel-submit-footer p {
      margin: var(--space-1) 0 0;
      color: var(--color-text-muted);
      font-size: var(--text-s);
      text-align: center;
    }
  `,
  providers: [PerdiemStore],
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    ChoiceRowComponent,
    DatePipe,
    DaysFormComponent,
    FormPlaceholderComponent,
    IonContent,
    IonHeader,
    StagesFormComponent,
    SubmitFooterComponent,
    TranslatePipe,
  ],
})
export class SaisiePerdiemPage {
  private readonly backs = inject(BackService);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly modals = inject(ModalService);
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  protected readonly store = inject(PerdiemStore);

  readonly idNote = input.required({ transform: numberAttribute });
  /** 0 for a new one. */
  readonly idPerdiem = input.required({ transform: numberAttribute });

  protected readonly perdiem = this.store.perdiem;
  /**
   * Null both when the dates are fine and when the error has no text of its own.
   */
  protected readonly dateError = computed(() => {
    const error = this.store.dateError();
    const key = error === null ? null : DATE_ERRORS[error];
    return key && this.translate.translate(key);
  });
  /**
   * Needs the kind, both dates and no date error; hasFooter builds on it.
   */
  protected readonly hasForm = computed(() => {
    const perdiem = this.perdiem();
    return !!perdiem?.typePerDiem && hasDates(perdiem) && this.store.dateError() === null;
  });
  /**
   * Takes for granted that a per diem is loaded. hasFooter asks hasForm first, so it does not get
   * here with none.
   */
  protected readonly hasStages = computed(() => hasStages(this.perdiem()!));
  /** As long as the kind of journey is not chosen, there is nothing to go on with. */
  protected readonly hasFooter = computed(
    () => this.hasForm() && (this.hasStages() || !!this.perdiem()!.typeDeplacementField.value),
  );
  /**
   * Decides what onGoOn does: false means that a computation has to come before saving.
   */
  protected readonly canSave = computed(() => this.store.isGerman() || this.store.isComputed());

  private readonly notePath = computed(() => `/expense-saisie/note/${this.idNote()}`);
  /**
   * Set after a successful save, so that another tap during the way back does not save a second
   * time.
   */
  private isSaved = false;
  private key?: Subscription;

  /**
   * Ionic calls this at each entry, also for a page it has kept, so the key, the flag and the data
   * are set up here and not in a constructor.
   */
  ionViewWillEnter(): void {
    this.key = this.backs.keyPressed$.subscribe(() => this.onBackNote());
    this.isSaved = false;
    this.load();
  }

  /**
   * Otherwise the back key would still lead to the note while another page is in front.
   */
  ionViewWillLeave(): void {
    this.key?.unsubscribe();
  }

  /**
   * Waits for the end of the transition, so that the page keeps its content while it moves out of
   * sight.
   */
  ionViewDidLeave(): void {
    this.store.clear();
  }

  protected load(): void {
    void this.store.load(this.idNote(), this.idPerdiem());
  }

  protected onBackNote(): void {
    this.backs.leaveOut();
    void this.nav.navigateBack(this.notePath());
  }

  protected async onChangeDateDebut(): Promise<void> {
    // The latest start serves both as the date shown first and as the limit. When there is none,
    // nothing is preselected and the limit is 2100.
    const max = latestStart(this.perdiem()!);
    const date = await this.chooseDate({ value: max, max: max ?? '2100' });
    if (date) await this.store.setStart(date);
  }

  protected async onChangeDateFin(): Promise<void> {
    const min = earliestEnd(this.perdiem()!);
    const date = await this.chooseDate({ value: min, min: min ?? '2000' });
    if (date) await this.store.setEnd(date);
  }

  /** Computes first, where the back-end does it. */
  protected async onGoOn(): Promise<void> {
    if (this.isSaved) return;
    // Taken before anything is awaited, so that it can tell after the save whether the user is
    // still here.
    const isOpen = this.store.watch();
    // A tap that computes does not save as well: saving takes another tap, once canSave has turned
    // true.
    if (!this.canSave()) await this.store.compute();
    else if (await this.store.save()) {
      this.toast.success(this.translate.translate('confirmFraisEnregistre'));
      // Who has followed a link meanwhile stays where he is.
      if (!isOpen()) return;
      // Set before the navigation is awaited, which is the time in which a second tap could come.
      this.isSaved = true;
      this.backs.leaveOut();
      await this.nav.navigateRoot(this.notePath());
      return;
    }
    // Reached after a computation or a failed save. The delay lets the template draw its errors
    // first; with none on the page, nothing scrolls.
    setTimeout(() => this.element.querySelector('.has-error')?.scrollIntoView({ block: 'center' }), DRAWN_ANEW);
  }

  private async chooseDate(choice: { value?: string; min?: string; max?: string }): Promise<string | null | undefined> {
    // The choice is spread last, so its value and limits join the common settings. Closing the
    // picker in any way but by selecting answers null, and the callers then leave the store as it
    // is.
    const { data, role } = await chooseDate(this.modals, { presentation: 'date-time', doneText: 'ok', ...choice });
    return role === 'select' ? data : null;
  }
}
