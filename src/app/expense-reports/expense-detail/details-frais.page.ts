/*
 * Shows one expense and leads on to editing, copying or refusing it. The three route inputs say
 * which expense is meant and from where it was opened; the store loads the model from them on each
 * entry and lets go of it on leaving. The origin also decides the way back, whether the menu
 * appears and which form is prepared for an edit.
 */
import { Component, computed, inject, input, numberAttribute } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { PopoverService } from '@app/core/overlays/popover.service';
import { isUnderControl } from '@app/domain/approval/consultation-rules';
import { RefusFraisService } from '@app/domain/approval/refus-frais.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { TypeAffichageNote } from '@app/domain/notes/notes.records';
import { DeviceService } from '@app/phone/device.service';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { FraisAlertesComponent } from '@app/ui-kit/notes/consultation/frais-alertes.component';
import { FraisConsultationComponent } from '@app/ui-kit/notes/consultation/frais-consultation.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { backPath, isDuplicableInDetail } from './frais-view';
import { MenuFraisComponent } from './menu-frais.component';
import { FraisStore } from './frais.store';

/** One expense with all that belongs to it, for its owner and for his approvers. */
@Component({
  selector: 'app-details-frais',
  templateUrl: './details-frais.page.html',
  styleUrl: './details-frais.page.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    FraisAlertesComponent,
    FraisConsultationComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    IonToolbar,
    LoadFailedComponent,
    TranslatePipe,
  ],
  providers: [FraisStore],
})
export class DetailsFraisPage {
  readonly idNote = input.required({ transform: numberAttribute });
  readonly idFrais = input.required({ transform: numberAttribute });
  /**
   * Route values arrive as text. The switch in onEdit compares strictly, so without the conversion
   * no case would match and each edit would take the default.
   */
  readonly origin = input.required<TypeAffichageNote, unknown>({ transform: numberAttribute });

  private readonly nav = inject(NavController);
  private readonly popovers = inject(PopoverService);
  private readonly preload = inject(PreloadSaisieFraisService);
  private readonly refus = inject(RefusFraisService);
  protected readonly open = inject(FraisStore);

  protected readonly menuIcon =
    inject(DeviceService).phoneSystem === 'ios' ? 'ellipsis-horizontal-circle' : 'ellipsis-vertical';

  protected readonly isUnderControl = computed(() => isUnderControl(this.origin()));
  /**
   * False until the model is there, and after that only for an expense that may be copied from
   * this origin, so the menu never opens without a purpose.
   */
  protected readonly hasMenu = computed(() => {
    const model = this.open.model();
    return !!model && isDuplicableInDetail(model, this.origin());
  });

  /**
   * Also runs on the return from a page pushed on top, such as the edit form, so the expense is
   * read again after a change.
   */
  ionViewWillEnter(): void {
    this.load();
  }

  ionViewWillLeave(): void {
    this.open.leave();
  }

  protected load(): void {
    void this.open.load(this.idNote(), this.idFrais(), this.origin());
  }

  protected async onBack(): Promise<void> {
    const path = backPath(this.origin(), this.idNote(), this.idFrais());
    // Replaces the current history entry, so that going back afterwards does not lead to this
    // expense again.
    await this.nav.navigateBack(path, { replaceUrl: true });
  }

  protected async onOpenMenu(event: Event): Promise<void> {
    // The values are read when the menu is opened; the popover gets plain values, not the signals.
    // The event lets Ionic place it beside the button that was tapped.
    const inputs = { idNote: this.idNote(), idFrais: this.idFrais(), origin: this.origin() };
    await this.popovers.show(MenuFraisComponent, inputs, { event, cssClass: 'popover-menu-note' });
  }

  /**
   * Needs a loaded model, as the assertion does not check for one. A per diem has a form of its
   * own whatever the origin, which is why it is dealt with before the switch.
   */
  protected async onEdit(): Promise<void> {
    const { fraisLight, perdiem } = this.open.model()!;
    const [idNote, idFrais] = [this.idNote(), this.idFrais()];
    if (perdiem) {
      // The id of the per diem stands between those of the note and the expense: note 12, per diem
      // 5 and expense 40 give /expense-saisie/saisie-perdiem/12/5/40.
      await this.nav.navigateForward(`/expense-saisie/saisie-perdiem/${idNote}/${fraisLight.idPerdiem}/${idFrais}`);
      return;
    }
    // Control and calendar each have their own way into the form, and so does control from the
    // calendar. All other origins share the plain edit.
    switch (this.origin()) {
      case TypeAffichageNote.NoteAuControle:
        return this.preload.preloadControlEdit(idNote, idFrais);
      case TypeAffichageNote.NoteAuControleCalendaire:
        return this.preload.preloadControlCalendaireEdit(idNote, idFrais);
      case TypeAffichageNote.NoteEnSaisieCalendaire:
        return this.preload.preloadCalendaireEdit(idNote, idFrais);
      default:
        return this.preload.preloadEdit(idNote, idFrais);
    }
  }

  protected async onRefuser(): Promise<void> {
    const model = this.open.model();
    // The way back is passed as a callback, so it is the refusal service that calls it, not this
    // method. The arrow keeps `this` bound to the page. Without a model nothing happens.
    if (model) await this.refus.refuse(this.idNote(), model, () => this.onBack());
  }
}
