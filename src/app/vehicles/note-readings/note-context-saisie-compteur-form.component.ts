/*
 * Enters or corrects a reading, with the typed values and the marks for missing ones held in a
 * store that each form has to itself. Validation marks what is missing, checks the date against
 * the vehicle and then passes the record to the readings service. Whoever opened the window learns
 * the outcome from the "save" flag that it closes with.
 */
import { Component, computed, inject, input } from '@angular/core';
import { BackService } from '@app/core/navigation/back.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type {
  DetailCompteurVehicule,
  ReleveCompteur,
  VehiculeSociete,
} from '@app/domain/vehicles/releve-compteur.records';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { ChoiceRowComponent } from '@app/ui-kit/forms/choice-row.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ReadingsService } from '../readings/readings.service';
import { ReleveFormStore } from '../readings/releve-form.store';
import { outOfPeriod, unitOf } from '../readings/releve-rules';
import { ReleveWindowComponent } from '../readings/releve-window.component';

/** A reading of a company vehicle for a note. Answers with "save" once it is saved. */
@Component({
  selector: 'app-note-context-saisie-compteur-form',
  templateUrl: './note-context-saisie-compteur-form.component.html',
  providers: [ReleveFormStore],
  imports: [BandeauTravaillerPourComponent, ChoiceRowComponent, ReleveWindowComponent, TranslatePipe],
})
export class NoteContextSaisieCompteurFormComponent {
  private readonly backService = inject(BackService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly readings = inject(ReadingsService);
  private readonly store = inject(ReleveFormStore);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** Both are absent where an address shows the form by itself. */
  readonly vehicule = input<VehiculeSociete>();
  readonly note = input<Pick<DetailCompteurVehicule, 'uniteDistance' | 'numeroPiece'>>();
  /** The one to correct. */
  readonly releve = input<ReleveCompteur | null>();
  /** For an approver. */
  readonly idNote = input<number>();

  /**
   * Stays without a unit until both the note and the vehicle are given.
   */
  protected readonly unit = computed(() => {
    const note = this.note();
    return note && this.vehicule() && unitOf(note.uniteDistance);
  });

  /**
   * The vehicle tells the two uses apart: with one the form is a window that must be closed with
   * an answer, without one it is a page to go back from.
   */
  protected onBack(): void {
    if (this.vehicule()) void this.ownWindow.close({ save: false });
    else void this.backService.back();
  }

  /** Takes a date away on which the vehicle was not there, and says so. */
  protected checkPeriod(): boolean {
    const date = this.store.date();
    // An empty date passes here, since a missing one is marked separately. The vehicle is needed
    // as soon as there is a date.
    const problem = date && outOfPeriod(date, this.vehicule()!);
    if (!problem) return true;
    this.store.date.set(null);
    this.toast.error(this.translate.translate(problem));
    return false;
  }

  protected async onValider(): Promise<void> {
    // Zero counts as not read, so a reading has to be at least above 0.
    const isRead = this.store.nbReleve > 0;
    this.store.isReleveMissing.set(!isRead);
    // Runs after the missing reading is marked, so that mark shows even if the date is refused. It
    // must also come before the date mark: a refused date has just been emptied, and the return
    // keeps it from being reported as missing besides the toast.
    if (!this.checkPeriod()) return;
    this.store.isDateMissing.set(!this.store.date());
    if (!isRead || !this.store.date()) return;
    const form = this.store.record({ id: this.vehicule()!.id });
    // The window closes from a callback, which leaves it to the readings service to call it. The
    // note id is undefined for an owner.
    await this.readings.save(form, () => this.ownWindow.close({ save: true }), { idNote: this.idNote() });
  }
}
