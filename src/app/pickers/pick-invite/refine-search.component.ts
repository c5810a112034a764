/*
 * Presents the refined search over the shared `ProfessionalSearchStore` and tells its parent when
 * to move on. Criteria, results and failure live in the store, so they outlast this component for
 * as long as the store's provider does.
 */
import { Component, inject, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { CriteriaFormComponent } from '../professionals/criteria-form.component';
import { MoreThan20Component } from './more-than-20.component';
import { NotFoundFooterComponent } from './not-found-footer.component';
import { ProfessionalSearchStore } from './professional-search.store';

/** The search of health professionals by all that is known of them. */
@Component({
  selector: 'app-refine-search',
  templateUrl: './refine-search.component.html',
  styleUrl: './guests.scss',
  styles: `
    .summary {
      display: flex;
      min-height: var(--touch);
      align-items: center;
      justify-content: space-between;
      gap: var(--space-3);
      padding: 0 var(--space-4);
    }
  `,
  imports: [
    CriteriaFormComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    LoadFailedComponent,
    MoreThan20Component,
    NotFoundFooterComponent,
    TranslateOneOrManyPipe,
    TranslatePipe,
  ],
})
export class RefineSearchComponent {
  /**
   * The component does not provide the store itself, so one of its ancestors has to. Adding it to
   * the providers here would create a second store, without the name typed on another page.
   */
  protected readonly search = inject(ProfessionalSearchStore);

  /**
   * Neither output carries a value; a parent that wants what was found reads it from the store.
   */
  readonly results = output();
  readonly enter = output();
}
