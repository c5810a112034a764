import { Component, type OnInit, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { firstValueFrom } from 'rxjs';
import type { ConfigPS, Invite } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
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

  protected readonly psConfig = signal<ConfigPS | null>(null);
  protected readonly editPS = signal(noCriteria());
  protected readonly failed = signal(false);

  ngOnInit(): void {
    void this.load();
  }

  protected async load(): Promise<void> {
    this.failed.set(false);
    try {
      const config = await firstValueFrom(this.invites.getConfigPS());
      const invite = this.invite();
      if (invite) this.editPS.set(criteriaOf(invite, config));
      this.psConfig.set(config);
    } catch (error) {
      console.error('professions', error);
      this.failed.set(true);
    }
  }

  protected async onSaveSaisiePSNonRef(): Promise<void> {
    this.editPS.update(withErrors);
    if (hasErrors(this.editPS())) return;
    const saved = await this.professionals.save(this.editPS());
    if (saved) await this.ownWindow.close(saved, 'select');
  }

  protected onBack(): void {
    void this.ownWindow.close(null, 'cancel');
  }
}
