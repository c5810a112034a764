/*
 * Fills two sections, the professionals used last and the favourites, and offers the search by
 * name through the shared store. Each section has its own signal and loads on its own, so a slow
 * or failed request does not hold up the other. Guests the expense already has are removed before
 * a section is set.
 */
import { Component, type OnInit, type WritableSignal, inject, input, output, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Observable, firstValueFrom, map } from 'rxjs';
import { type Invite, TypeInvite } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { PickerSearchComponent } from '../parts/picker-search.component';
import { PickerSkeletonComponent } from '../parts/picker-skeleton.component';
import { deleteInvitesUse } from './guests';
import { MoreThan20Component } from './more-than-20.component';
import { ProfessionalRowsComponent } from './professional-rows.component';
import { ProfessionalSearchStore } from './professional-search.store';

/** Health professionals: those used last, the favourites, and a search by name. */
@Component({
  selector: 'app-professional-list',
  templateUrl: './professional-list.component.html',
  styleUrls: ['../parts/details.scss', './guests.scss'],
  imports: [
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonIcon,
    IonToolbar,
    LoadFailedComponent,
    MoreThan20Component,
    PickerSearchComponent,
    PickerSkeletonComponent,
    ProfessionalRowsComponent,
    TranslatePipe,
  ],
})
export class ProfessionalListComponent implements OnInit {
  private readonly service = inject(InvitesService);
  /**
   * The instance comes from a parent component, so the search outlives this list when another page
   * replaces it.
   */
  protected readonly search = inject(ProfessionalSearchStore);

  readonly editControle = input(false);
  readonly canRefine = input(true);
  readonly choice = output<Invite>();
  readonly refine = output();

  /**
   * ngOnInit takes the sections by position: first those used last, then the favourites.
   */
  protected readonly sections: readonly { title: TextKey; invites: WritableSignal<Invite[]> }[] = [
    { title: 'derniers20Utilises', invites: signal<Invite[]>([]) },
    { title: 'favoris', invites: signal<Invite[]>([]) },
  ];

  ngOnInit(): void {
    const [last, favourites] = this.sections;
    // For an approver neither section is loaded, and both stay empty.
    if (this.editControle()) return;
    // Gives false for an unsuccessful answer and undefined for one without items; load turns both
    // into an empty list.
    void this.load(last!.invites, this.service.getLast20PS().pipe(map(({ success, data }) => success && data?.items)));
    // Where refining is not allowed, the favourites are not requested.
    if (!this.canRefine()) return;
    const favoris = this.service.getFavoris(TypeInvite.PS);
    void this.load(favourites!.invites, favoris.pipe(map(({ success, data }) => success && data)));
  }

  /**
   * Waits for the first answer and sets the section once. On an error the section keeps its empty
   * list and the message goes to the console, so callers can ignore the promise.
   */
  private async load(section: WritableSignal<Invite[]>, list: Observable<Invite[] | false | undefined>) {
    try {
      section.set(deleteInvitesUse((await firstValueFrom(list)) || [], this.search.used));
    } catch (error) {
      console.warn('professionals', error);
    }
  }
}
