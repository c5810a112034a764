/*
 * Draws guests as a list of buttons and hands the tapped one to the parent through `choice`. It
 * keeps no state of its own: the parent supplies the list, the term to mark in the names, and
 * whether favourites get a star.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { type Invite, TypeInvite } from '@app/domain/expense-form/invites.records';
import { MarkedTextDirective } from '../parts/marked-text.directive';
import { guestName } from './guests';

@Component({
  selector: 'app-professional-rows',
  template: `
    <ul class="pick-list">
      @for (invite of invites(); track $index) {
        <li>
          <button type="button" class="pick-row" (click)="choice.emit(invite)">
            @if (invite.idFavoris && showsFavourites()) {
              <ion-icon name="star" color="warning" aria-hidden="true" />
            }
            <span>
              <span [qelMarked]="guestName(invite)" [term]="term()"></span>
              @if (invite.typeInvite === TypeInvite.PS && invite.numRPPS) {
                ({{ invite.numRPPS }})
              }
              @if (invite.profession) {
                - <span class="muted profession">{{ invite.profession }}</span>
              }
            </span>
          </button>
        </li>
      }
    </ul>
  `,
  styleUrl: '../parts/pick-list.scss',
  styles: `
    .profession {
      display: inline-block;
    }
  `,
  imports: [MarkedTextDirective, IonIcon],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ProfessionalRowsComponent {
  /**
   * With OnPush, a change shows when the parent passes a new array, not when it alters the one it
   * gave before.
   */
  readonly invites = input.required<readonly Invite[]>();
  readonly term = input('');
  readonly showsFavourites = input(true);
  readonly choice = output<Invite>();

  /**
   * A template reaches only members of its class, so the imported enum and function are repeated
   * here as fields.
   */
  protected readonly TypeInvite = TypeInvite;
  protected readonly guestName = guestName;
}
