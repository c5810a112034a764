/*
 * Draws the sign beside an address: a building for work, a house or star for home, and otherwise a
 * star button that adds or removes the favourite. Work is tested before home, so an address that
 * is both shows as work. Nothing is drawn until the list is known. A click calls the service,
 * which loads the list again after the change, and the star follows from that.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { Adresse } from '@app/domain/reference/reference.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { favouriteOf, isHome, isWork } from './address-kind';
import { FavouriteAddressesService } from './favourite-addresses.service';

/** Says what an address is to the user, and makes it one of his favourites. */
@Component({
  selector: 'app-favourite-button',
  template: `
    @if (list(); as list) {
      @if (isWork(address(), list)) {
        <i class="qel qel-entreprise" aria-hidden="true"></i>
      } @else if (isHome(address(), list)) {
        <ion-icon [name]="isFavourite() ? 'star' : 'home'" color="primary" aria-hidden="true" />
      } @else {
        <button
          type="button"
          [attr.aria-label]="('favoris' | translate) + ' ' + address().formattedAddress"
          [attr.aria-pressed]="isFavourite()"
          (click)="favourites.changeFav(address())"
        >
          <ion-icon [name]="isFavourite() ? 'star' : 'star-outline'" color="primary" aria-hidden="true" />
        </button>
      }
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      justify-content: center;
      flex: none;
      width: var(--touch);
      height: var(--touch);
      color: var(--color-primary-text);
      font-size: 22px;
    }
    button {
      display: flex;
      align-items: center;
      justify-content: center;
      width: 100%;
      height: 100%;
      background: none;
      font-size: inherit;
    }
  `,
  imports: [IonIcon, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FavouriteButtonComponent {
  /**
   * The service is not provided in the root, so a component above must provide it. Buttons under
   * the same provider share one list and change together.
   */
  protected readonly favourites = inject(FavouriteAddressesService);

  readonly address = input.required<Adresse>();

  protected readonly list = this.favourites.list;
  /**
   * An unknown list is read as an empty one, which gives false; the template shows nothing in that
   * case anyway.
   */
  protected readonly isFavourite = computed(() => !!favouriteOf(this.address(), this.list() ?? []));
  /**
   * The template can call only members of the class, so the imported functions are made members
   * here and below.
   */
  protected readonly isHome = isHome;
  protected readonly isWork = isWork;
}
