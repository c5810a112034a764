/*
 * Presents the result held by the shared search store and turns the user's actions into outputs: a
 * guest chosen, a return to the criteria, or a professional to be entered by hand. It changes no
 * page itself; the parent does that.
 */
import { Component, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Invite, TypeInvite } from '@app/domain/expense-form/invites.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { MarkedTextDirective } from '../parts/marked-text.directive';
import { guestName } from './guests';
import { MoreThan20Component } from './more-than-20.component';
import { NotFoundFooterComponent } from './not-found-footer.component';
import { ProfessionalSearchStore } from './professional-search.store';

/** What the refined search found, with all that tells two professionals of one name apart. */
@Component({
  selector: 'app-professional-results',
  templateUrl: './professional-results.component.html',
  styleUrls: ['../parts/pick-list.scss', './guests.scss', './professional-results.component.scss'],
  imports: [
    MarkedTextDirective,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    MoreThan20Component,
    NotFoundFooterComponent,
    TranslatePipe,
  ],
})
export class ProfessionalResultsComponent {
  /**
   * The same instance that the criteria form's parent fills, so the results need not be passed in
   * as an input.
   */
  protected readonly search = inject(ProfessionalSearchStore);

  readonly editControle = input(false);
  readonly choice = output<Invite>();
  readonly refine = output();
  readonly enter = output();

  protected readonly TypeInvite = TypeInvite;
  protected readonly guestName = guestName;

  /** The place comes as markup that the page sanitises; a lone line break stands for none. */
  protected hasPlace({ societe }: Invite): boolean {
    // The comparison is exact, including the space at the end: '<br/> ' gives false, while
    // '<br/>Paris' gives true. A missing or empty place gives false as well.
    return !!societe && societe !== '<br/> ';
  }
}
