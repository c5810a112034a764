import { Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { ContextService } from '@app/core/context/context.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { TravaillerPourService } from '@app/domain/people/travailler-pour.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** First in the content of a page: tells for whom the user works, and brings him back to his own account. */
@Component({
  selector: 'qel-bandeau-travailler-pour',
  template: `
    @if (visible()) {
      @let person = user()?.userUsed;
      <p>
        {{ 'vousTravaillezPour' | translate }} {{ person?.firstName }} {{ person?.lastName }} ({{
          person?.libelleSociete
        }})
      </p>
      <button type="button" [attr.aria-label]="'revenirAMonCompte' | translate" (click)="modeRetour()">
        <ion-icon name="reload" aria-hidden="true" />
      </button>
    }
  `,
  styleUrl: './bandeau-travailler-pour.component.scss',
  imports: [IonIcon, TranslatePipe],
  host: { '[hidden]': '!visible()' },
})
export class BandeauTravaillerPourComponent {
  /** The home page says so while the user works as himself. */
  readonly home = input(false);

  private readonly context = inject(ContextService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly nav = inject(NavController);
  private readonly travaillerPour = inject(TravaillerPourService);

  protected readonly user = this.context.user;
  protected readonly visible = computed(() => !this.home() && !this.context.userLogIsUserUsed());

  protected async modeRetour(): Promise<void> {
    if (!(await this.travaillerPour.switchToTravaillerpour(0))) return;
    void this.ownWindow.close().catch(() => undefined);
    // An address never used before, so that a page of the home area in the history is not taken up again.
    await this.nav.navigateRoot(`/home/${Date.now()}`);
  }
}
