/*
 * Shows what a trip has to pass for approval, lets the traveller pick an approver for a process
 * and hands the trip in. The submission and the trip are loaded together. A pick is written into
 * the loaded submission itself, and handing in posts that same object, so the choices travel with
 * it. Status 0 closes the window; another answer keeps it open with the reasons in a toast.
 */
import { Component, inject, input, signal, type OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { forkJoin, of, tap } from 'rxjs';
import { Loaded } from '@app/core/http/loaded';
import { OwnWindow } from '@app/core/overlays/own-window';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatPersonne } from '@app/core/session/user';
import { FormatService } from '@app/domain/format/format.service';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import { PickType } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { TravelSaisieVoyagesService } from '@app/domain/travel/travel-saisie-voyages.service';
import type { Voyage } from '@app/domain/travel/travel.records';
import type { ProcessWorkflow, RemiseWorkflowVoyage, SignataireVoyage } from '@app/domain/travel/workflow.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { ContactButtonComponent } from '@app/ui-kit/widgets/contact-button.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { TravelWorkflowService } from '../travel-workflow.service';
import { filterSignataires } from './signataires';
import { TripSubmissionService, reasons } from './trip-submission.service';

/** The steps that a trip has to pass, and the approvers that its traveller chooses for them. */
@Component({
  selector: 'app-workflow-etapes',
  templateUrl: './workflow-etapes.component.html',
  styleUrl: './workflow-etapes.component.scss',
  imports: [
    BackToolbarComponent,
    ContactButtonComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    IonToggle,
    IonToolbar,
    LoadFailedComponent,
    TranslatePipe,
  ],
})
export class WorkflowEtapesComponent implements OnInit {
  readonly idVoyage = input.required<number | string>();

  private readonly contacts = inject(ContactCardService);
  private readonly format = inject(FormatService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly pickers = inject(PickerService);
  private readonly submission = inject(TripSubmissionService);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);
  private readonly voyages = inject(TravelSaisieVoyagesService);
  private readonly workflow = inject(TravelWorkflowService);

  /** The submission is changed in place and sent back whole, with the members that are not known here. */
  protected readonly loaded = new Loaded<{ model: RemiseWorkflowVoyage; voyage: Voyage }>();
  /**
   * Stays false until the contact service has answered, which happens independently of the loading
   * of the trip.
   */
  protected readonly contactDisplay = signal(false);
  /** The back-end refused the trip: shows which approvers are missing. */
  protected readonly isError = signal(false);

  ngOnInit(): void {
    this.load();
    void this.contacts.displayed().then((displayed) => this.contactDisplay.set(displayed));
  }

  protected load(): void {
    const id = this.idVoyage();
    // forkJoin delivers once both requests are complete and fails as soon as one of them does, so
    // a submission is not shown without its trip. The id is written into infoRemise before the
    // value is stored, so it is part of what is sent back later.
    void this.loaded.load(
      forkJoin({ model: this.workflow.getMissionWorkFlow(id), voyage: this.voyages.voyage(id) }).pipe(
        tap(({ model }) => (model.infoRemise.idVoyage = id)),
      ),
    );
  }

  protected onBack(): void {
    void this.ownWindow.close();
  }

  /**
   * Changes the process in place: it belongs to the loaded submission, so there is nothing to
   * merge before handing in.
   */
  protected async onSelectProcess(process: ProcessWorkflow): Promise<void> {
    const { data } = await this.pickers.openPicker<SignataireVoyage>({
      type: PickType.SignataireTravel,
      // The candidates came with the process, so typing filters them locally without a request;
      // "of" merely gives the result the form of an Observable.
      filterFn: (term) => of(filterSignataires(process.signataires, term)),
      formatterFn: this.formatterSignataire,
    });
    // Closed without a choice: the approver chosen before stays.
    if (!data) return;
    process.signataireParDefault = data;
    // The change above happened deep inside the object, which a signal does not notice. A new
    // outer object makes it notify its readers. The copy is shallow on purpose: model and its
    // processes stay the same objects, so later picks still reach what is submitted. An empty
    // value stays empty.
    this.loaded.value.update((shown) => shown && { ...shown });
  }

  protected onContact({ signataire }: SignataireVoyage): void {
    void this.contacts.show({ personne: signataire });
  }

  /**
   * On success the submission service has already led back to the list of trips by the time this
   * window closes.
   */
  protected async onRemiseWkf({ model, voyage }: { model: RemiseWorkflowVoyage; voyage: Voyage }): Promise<void> {
    const answer = await this.submission.submit(model, voyage);
    // An undefined answer fits neither branch: the user has been told already, and the window
    // stays open for another try.
    if (answer?.status === 0) await this.ownWindow.close();
    else if (answer) {
      this.isError.set(true);
      // reasons returns an empty string when the back-end gave no message, hence "||": with "??"
      // the toast would be empty.
      this.toast.error(reasons(answer) || this.translate.translate('errHappen'));
    }
  }

  /** A candidate with the number 0 stands for nobody. */
  protected chosen({ signataireParDefault }: ProcessWorkflow): SignataireVoyage | null {
    // One test covers both a missing candidate and the number 0.
    return signataireParDefault?.id ? signataireParDefault : null;
  }

  /**
   * An arrow function in a field, because the picker receives it detached from the component and
   * it still needs "this" for the format service. Nobody, whether missing or with the number 0,
   * gives an empty text. Otherwise isGroupeSignataire decides: 0 formats the person, 1 takes the
   * label of the group.
   */
  protected readonly formatterSignataire = (signataire?: SignataireVoyage | null): string => {
    if (!signataire?.id) return '';
    return signataire.isGroupeSignataire
      ? (signataire.groupeSignataire?.libelle ?? '')
      : this.format.formatPersonne(signataire.signataire, FormatPersonne.NomPrenom);
  };
}
