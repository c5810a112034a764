/*
 * Holds the part of an expense form where a distance is worked out between two places. The parent
 * hands in `distancier`, and the flags for a missing home or work address are computed from it, so
 * they follow each new config without further calls. The favourites service is provided by this
 * component, so its list lives as long as the component, and the favourite buttons in its template
 * share that one instance.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ContextService } from '@app/core/context/context.service';
import type { DistancierConfig } from '@app/domain/expense-form/champs.records';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import { FormControlsModule } from '../../../ui-kit/controls/form-controls.module';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FavouriteAddressesService } from '../../favourites/favourite-addresses.service';
import { FavouriteButtonComponent } from '../../favourites/favourite-button.component';
import { ExpenseFormStore } from '../expense-form.store';

/** From where to where: the back-end tells the distance, or which address of the user it lacks for that. */
@Component({
  selector: 'app-distance-calculator',
  templateUrl: './distance-calculator.component.html',
  styleUrl: './distance-calculator.component.scss',
  imports: [FavouriteButtonComponent, FormControlsModule, IonButton, IonIcon, TranslatePipe],
  providers: [FavouriteAddressesService],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DistanceCalculatorComponent {
  private readonly context = inject(ContextService);
  private readonly router = inject(Router);
  protected readonly store = inject(ExpenseFormStore);

  readonly distancier = input.required<DistancierConfig>();

  protected readonly ChampFrais = ChampFrais;
  /**
   * Without a `value` the chain gives undefined, which the double negation turns into false:
   * nothing is called missing before there is an answer.
   */
  protected readonly lacksHome = computed(() => !!this.distancier().value?.adresseDomicileManquante);
  protected readonly lacksWork = computed(() => !!this.distancier().value?.adresseProManquante);
  /** Working for somebody whose profile he may not change. */
  protected readonly isImpersonate = computed(() => {
    const user = this.context.user();
    // Three conditions must hold together, and without a user the result is false. With a
    // logged-in id of 5 and a used id of 9 it is true if `profil` is empty; with 5 and 5 it is
    // false.
    return !!user?.isChSaisieOrDeleg && !user.utilisateur?.profil && user.userLog?.id !== user.userUsed?.id;
  });

  constructor() {
    // The service has to be injected here, while the injection context exists. The promise may be
    // dropped because `update` catches its own failure and only logs it.
    void inject(FavouriteAddressesService).update();
  }

  /** 1 for the home, 2 for the work. The form is loaded anew at the return. */
  protected async onClickChangeAddress(tab: 1 | 2): Promise<void> {
    await this.router.navigateByUrl(`/profil/coordonnees-profil/${tab}`);
  }
}
