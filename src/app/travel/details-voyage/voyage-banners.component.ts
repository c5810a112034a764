/*
 * Shows up to four banners above a trip, fed from two sources in the shared store. Two follow from
 * the check before submission and stay as long as its result does; the other two follow from flags
 * of the trip itself and can be closed. When the check brings a problem, an effect asks the
 * surrounding SteadyDirective to bring the top into view. Reading the alerts is left to the
 * parent, through an output.
 */
import {
  Component,
  type WritableSignal,
  computed,
  effect,
  inject,
  linkedSignal,
  output,
  untracked,
} from '@angular/core';
import { SecondTapsService } from '@app/core/overlays/second-taps.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent, TypeAlert } from '@app/ui-kit/widgets/alert.component';
import { SteadyDirective } from './steady.directive';
import { VoyageStore } from './voyage.store';
import { getDateDebutInferieurDateDepart, problemsOf } from './voyage-rules';

/** Why a draft cannot or should not be handed in yet. */
@Component({
  selector: 'app-voyage-banners',
  template: `
    @if (problems().impossible) {
      <qel-alert
        [typeAlert]="TypeAlert.critical"
        [textTitle]="'travelRemiseControle' | translate"
        [textDescription]="'impRemiseVoyage' | translate"
      />
    }
    @if (showAlertSaisieSansPresta()) {
      <qel-alert
        [textTitle]="'errVoyageSansPrestaTitre' | translate"
        [textDescription]="'ceVoyageNeContientAucunePrestation' | translate"
        [textButton]="'jaiCompris' | translate"
        (onClickButton)="close(showAlertSaisieSansPresta)"
      />
    }
    @if (showAlertSaisieDansLePasse()) {
      <qel-alert
        [textTitle]="'voyageDansLePasseTitre' | translate"
        [textDescription]="'voyageDansLePasseDescription' | translate"
        [textButton]="'jaiCompris' | translate"
        (onClickButton)="close(showAlertSaisieDansLePasse)"
      />
    }
    @if (problems().alertsUnread) {
      <qel-alert
        [typeAlert]="TypeAlert.critical"
        [textTitle]="'travelRemiseControle' | translate"
        [textDescription]="'ceVoyageContientDesAlertesDeSecu' | translate"
        [textButton]="'jeLisLesAlertesDeSecu' | translate"
        (onClickButton)="readAlerts.emit()"
      />
    }
  `,
  styles: `
    qel-alert {
      margin: var(--space-3) var(--space-4);
    }
  `,
  imports: [AlertComponent, TranslatePipe],
})
export class VoyageBannersComponent {
  private readonly loading = inject(VoyageStore);
  private readonly secondTaps = inject(SecondTapsService);

  readonly readAlerts = output();

  /**
   * Makes the enum reachable for the template, which sees only members of the class.
   */
  protected readonly TypeAlert = TypeAlert;

  /**
   * Until the check of this visit has ended, null goes in, so a result left from an earlier one
   * raises no banner.
   */
  protected readonly problems = computed(() => problemsOf(this.loading.isChecked() ? this.loading.check() : null));

  // These two can be closed, and come again at the next visit.
  protected readonly showAlertSaisieSansPresta = linkedSignal(() => this.loading.voyage()?.alerteNoPresta === true);
  /**
   * A linked signal can be written like any other, yet is computed anew when the trip in the store
   * changes. Closing therefore lasts until another trip object is set.
   */
  protected readonly showAlertSaisieDansLePasse = linkedSignal(() => {
    const voyage = this.loading.voyage();
    // Read without tracking: otherwise each update of the time, such as on coming back to the
    // application, would compute this again and reopen a banner already closed.
    const now = untracked(this.loading.now);
    // Both must hold: the flag from the back-end and the comparison of the trip's dates with now.
    return voyage?.alerteSaisieDansLePasse === true && getDateDebutInferieurDateDepart(voyage, now);
  });

  constructor() {
    // Found through the element tree, so this component has to stand inside an element with
    // appSteady; elsewhere it cannot be created.
    const steady = inject(SteadyDirective);
    effect(() => {
      const { alertsUnread, impossible } = this.problems();
      // The scroll happens only near the top. In a view 700 pixels high, a traveller at 650 is
      // taken to 0, while one at 750 stays where he is.
      if (alertsUnread || impossible) steady.showTop();
    });
  }

  /** The next banner moves up into its place. */
  protected close(banner: WritableSignal<boolean>): void {
    banner.set(false);
    // Told once the banner is set to go, because what lies under the finger is then no longer what
    // was tapped.
    this.secondTaps.changed();
  }
}
