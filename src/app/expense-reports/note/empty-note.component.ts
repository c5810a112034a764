/*
 * Chooses between a first-time explanation and a plain empty state, from a preference stored on
 * the phone. The constructor reads that preference and fills a signal with three states, on which
 * the template switches. Dismissing the explanation changes the signal and stores the answer for
 * later visits.
 */
import { ChangeDetectionStrategy, Component, inject, signal } from '@angular/core';
import { PreferencesService } from '@app/phone/preferences.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';

/**
 * Key of the stored preference, shared by the read and the write. Renaming it would bring the
 * explanation back for users who had dismissed it.
 */
const HINT = 'firstTimeCreateFrais';

/** In place of the expenses of a note that has none: says what a note is for, until the user has understood. */
@Component({
  selector: 'app-empty-note',
  template: `
    @switch (firstTimeCreateFrais()) {
      @case (true) {
        <qel-alert
          [textTitle]="'uneNoteDeFrais' | translate"
          [textDescription]="'vousPouvezAjouterPlusieursFraisDansUneNote' | translate"
          [textButton]="'jaiCompris' | translate"
          (onClickButton)="onClickFirstTimeFraisAlert()"
        />
      }
      @case (false) {
        <qel-empty-state>
          <p>{{ 'aucunFrais' | translate }}</p>
        </qel-empty-state>
      }
    }
  `,
  styles: `
    qel-alert {
      margin: var(--space-4);
    }
  `,
  imports: [AlertComponent, EmptyStateComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmptyNoteComponent {
  private readonly preferences = inject(PreferencesService);

  /** Nothing until the phone has said. */
  protected readonly firstTimeCreateFrais = signal<boolean | null>(null);

  constructor() {
    // Only the exact text 'false' counts as understood: a missing value or 'true' shows the
    // explanation. Until the promise resolves the signal is null, which matches neither case, so
    // the wrong block does not flash up first.
    void this.preferences.get(HINT).then((value) => this.firstTimeCreateFrais.set(value !== 'false'));
  }

  protected onClickFirstTimeFraisAlert(): void {
    // The signal changes before the write, so the view switches without waiting for the storage.
    this.firstTimeCreateFrais.set(false);
    void this.preferences.set(HINT, 'false');
  }
}
