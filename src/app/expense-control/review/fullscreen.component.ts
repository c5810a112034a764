/*
 * Leads through a note's expenses by a position and a list of remaining lines, both signals.
 * Whenever either changes, an effect asks the store for the expense in view and the one after it.
 * A rejected expense leaves the lines, and after the last one the app goes back to the list of
 * notes. That navigation, like any other, also closes this window through the subscription in the
 * constructor.
 */
import { Component, computed, effect, inject, input, linkedSignal, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationStart, Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { filter } from 'rxjs';
import { OwnWindow } from '@app/core/overlays/own-window';
import { RefusFraisService } from '@app/domain/approval/refus-frais.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import type { Frais } from '@app/domain/notes/frais.records';
import { type Note, TypeAffichageNote } from '@app/domain/notes/notes.records';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { FraisAlertesComponent } from '@app/ui-kit/notes/consultation/frais-alertes.component';
import { FraisConsultationComponent } from '@app/ui-kit/notes/consultation/frais-consultation.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CAROUSEL } from '@app/ui-kit/widgets/carousel/carousel.component';
import { ReviewStore } from './review.store';

/** The expenses of a note one after the other, each in full and with the approver's decision on it. */
@Component({
  selector: 'app-fullscreen',
  templateUrl: './fullscreen.component.html',
  styleUrl: './fullscreen.component.scss',
  imports: [
    CAROUSEL,
    FormPlaceholderComponent,
    FraisAlertesComponent,
    FraisConsultationComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    TranslatePipe,
  ],
  providers: [ReviewStore],
})
export class FullscreenComponent {
  private readonly ownWindow = inject(OwnWindow);
  private readonly nav = inject(NavController);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly refus = inject(RefusFraisService);
  protected readonly records = inject(ReviewStore);

  readonly note = input.required<Note>();
  readonly frais = input.required<readonly Frais[]>();

  protected readonly ORIGIN = TypeAffichageNote.NoteAuControlFullScreen;
  /** What is left to look at. */
  protected readonly lines = linkedSignal(() => this.frais());
  /**
   * Counted from 0, while indexFrais is the position to show, counted from 1.
   */
  protected readonly index = signal(0);
  /**
   * Index 2 of 3 lines gives 3. If that last line is removed, the index is still 2 but min(3, 2)
   * gives 2, and with no line left it gives 0.
   */
  protected readonly indexFrais = computed(() => Math.min(this.index() + 1, this.lines().length));

  constructor() {
    effect(() => {
      // The slice simply gets shorter at the end: index 3 of 4 lines yields one id, and an index
      // past the end yields none.
      const near = this.lines()
        .slice(this.index(), this.index() + 2)
        .map(({ id }) => id);
      const { idNote } = this.note();
      // Untracked, so that signals the store reads in here do not become triggers of this effect.
      // Otherwise a record that arrives could set it off again.
      untracked(() => void this.records.want(idNote, near));
    });
    // What leads to another page, be it the loss of the whole note, leaves the review behind.
    inject(Router)
      .events.pipe(
        filter((event) => event instanceof NavigationStart),
        takeUntilDestroyed(),
      )
      .subscribe(() => void this.ownWindow.close(undefined, 'cancel'));
  }

  protected async onRefuser(id: number): Promise<void> {
    const stay = () => undefined;
    // The line goes only after the rejection was confirmed by a truthy answer; otherwise the
    // expense stays in view.
    if (await this.refus.ask(this.note(), id, stay)) await this.remove(id);
  }

  protected async onEdit(id: number): Promise<void> {
    await this.preload.preloadControlEdit(this.note().idNote, id);
  }

  /**
   * The role differs from the 'cancel' of a navigation, so whoever opened the window can tell the
   * two apart.
   */
  protected onCloseFull(): void {
    void this.ownWindow.close(undefined, 'cancelReload');
  }

  private async remove(id: number): Promise<void> {
    // The index is not moved: the following expense takes the place of the removed one, and the
    // effect then asks for its new neighbour. The input itself is untouched, and a new value of it
    // would reset the lines.
    this.lines.update((lines) => lines.filter((line) => line.id !== id));
    if (!this.lines().length) await this.nav.navigateRoot('/expense-controle/liste-notes');
  }
}
