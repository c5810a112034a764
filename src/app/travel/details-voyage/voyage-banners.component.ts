import { Component, computed, inject, linkedSignal, output } from '@angular/core';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent, TypeAlert } from '@app/ui-kit/widgets/alert.component';
import { VoyageLoadingService } from './voyage-loading.service';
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
        (onClickButton)="showAlertSaisieSansPresta.set(false)"
      />
    }
    @if (showAlertSaisieDansLePasse()) {
      <qel-alert
        [textTitle]="'voyageDansLePasseTitre' | translate"
        [textDescription]="'voyageDansLePasseDescription' | translate"
        [textButton]="'jaiCompris' | translate"
        (onClickButton)="showAlertSaisieDansLePasse.set(false)"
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
  private readonly loading = inject(VoyageLoadingService);

  readonly readAlerts = output();

  protected readonly TypeAlert = TypeAlert;

  protected readonly problems = computed(() => problemsOf(this.loading.isChecked() ? this.loading.check() : null));

  // These two can be closed, and come again at the next visit.
  protected readonly showAlertSaisieSansPresta = linkedSignal(() => this.loading.voyage()?.alerteNoPresta === true);
  protected readonly showAlertSaisieDansLePasse = linkedSignal(() => {
    const voyage = this.loading.voyage();
    return voyage?.alerteSaisieDansLePasse === true && getDateDebutInferieurDateDepart(voyage, this.loading.now());
  });
}
