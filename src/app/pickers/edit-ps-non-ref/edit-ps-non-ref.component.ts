/*
 * Lets the user correct the criteria of a guest and closes the window with what was saved. The
 * configuration has to be loaded first, because the criteria are made from it and the guest
 * together; until then the signal holds blank ones. Saving checks the criteria, stops at errors
 * and otherwise leaves the closing to a callback.
 */
import { Component, type OnInit, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import type { ConfigPS, Invite } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import { Loaded } from '@app/core/http/loaded';
import { OwnWindow } from '@app/core/overlays/own-window';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { PickerHeaderComponent } from '../parts/picker-header.component';
import { PickerSkeletonComponent } from '../parts/picker-skeleton.component';
import { criteriaOf, hasErrors, noCriteria, withErrors } from '../professionals/criteria';
import { CriteriaFormComponent } from '../professionals/criteria-form.component';
import { SaveProfessionalService } from '../professionals/save-professional.service';

/** Corrects a guest who is a health professional of no directory. */
@Component({
  selector: 'app-edit-ps-non-ref',
  templateUrl: './edit-ps-non-ref.component.html',
  imports: [
    CriteriaFormComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    LoadFailedComponent,
    PickerHeaderComponent,
    PickerSkeletonComponent,
    TranslatePipe,
  ],
})
export class EditPsNonRefComponent implements OnInit {
  private readonly invites = inject(InvitesService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly professionals = inject(SaveProfessionalService);

  readonly invite = input<Invite>();

  protected readonly psConfig = new Loaded<ConfigPS>();
  protected readonly editPS = signal(noCriteria());

  ngOnInit(): void {
    void this.load();
  }

  protected async load(): Promise<void> {
    const config = await this.psConfig.load(this.invites.getConfigPS());
    const invite = this.invite();
    // Without a configuration or a guest the criteria stay as they are. Another run that succeeds
    // starts again from the guest and replaces what was typed.
    if (config && invite) this.editPS.set(criteriaOf(invite, config));
  }

  protected async onSaveSaisiePSNonRef(): Promise<void> {
    // The checked criteria go back into the signal first: the next line reads the errors from
    // there, and so does whatever is bound to it.
    this.editPS.update(withErrors);
    if (hasErrors(this.editPS())) return;
    // The window closes from within the callback, with the saved guest and the role 'select';
    // onBack answers null and 'cancel' instead.
    await this.professionals.save(this.editPS(), (saved) => this.ownWindow.close(saved, 'select'));
  }

  protected onBack(): void {
    void this.ownWindow.close(null, 'cancel');
  }
}
