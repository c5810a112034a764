/*
 * Shows the files of a trip in a window of its own, where they can be opened, deleted or added.
 * The list is loaded at the start and again after each change that succeeded, so it shows what the
 * back-end holds and is not edited in place. Opening and deleting run as actions, while adding is
 * left to TripAttachmentsService, which answers whether anything was added.
 */
import { Component, inject, input, type OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSkeletonText } from '@ionic/angular/ion-skeleton-text';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { map } from 'rxjs';
import { Loaded } from '@app/core/http/loaded';
import { orGone } from '@app/core/http/or-stored';
import { Refusal } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { TranslateService } from '@app/core/texts/translate.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { type PieceJointe, PiecesJointesService } from '@app/domain/travel/pieces-jointes.service';
import { BandeauTravaillerPourComponent } from '@app/ui-kit/navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { EmptyStateComponent } from '@app/ui-kit/widgets/empty-state.component';
import { LoadFailedComponent } from '@app/ui-kit/widgets/load-failed.component';
import { TripAttachmentsService } from './trip-attachments.service';

/** The files of a trip. Its traveller adds and removes them, its approver only opens them. */
@Component({
  selector: 'app-liste-pieces-jointes',
  templateUrl: './liste-pieces-jointes.component.html',
  styleUrl: './liste-pieces-jointes.component.scss',
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    EmptyStateComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonSkeletonText,
    IonToolbar,
    LoadFailedComponent,
    TranslatePipe,
  ],
})
export class ListePiecesJointesComponent implements OnInit {
  readonly idVoyage = input.required<number | string>();
  readonly isControle = input.required<boolean>();
  /**
   * Off unless the opener asks for it, unlike the two required inputs above.
   */
  readonly canAdd = input(false);

  private readonly actions = inject(ActionService);
  private readonly attachments = inject(TripAttachmentsService);
  private readonly dialogs = inject(DialogService);
  private readonly justifs = inject(JustifsService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly service = inject(PiecesJointesService);
  private readonly translate = inject(TranslateService);

  /**
   * Holds the reply as it comes, with the files under value, not a bare array.
   */
  protected readonly piecesJointes = new Loaded<{ value: PieceJointe[] }>();

  /**
   * Required inputs cannot be read in the constructor yet, so the first load waits for this hook.
   */
  ngOnInit(): void {
    void this.load();
  }

  protected load(): Promise<unknown> {
    return this.piecesJointes.load(this.service.piecesJointes(this.idVoyage()));
  }

  protected onBack(): void {
    // Closes without data; the role 'back' tells the opener that nothing was chosen.
    void this.ownWindow.close(null, 'back');
  }

  /**
   * Opening goes by id and token, whereas deleting goes by idPieceJointe: the two ids are not
   * interchangeable.
   */
  protected onOpen({ id, token, fileName }: PieceJointe): void {
    void this.actions.run(() => this.justifs.downloadDoc(id, token, fileName));
  }

  protected async onDelete({ idPieceJointe }: PieceJointe): Promise<void> {
    const question = {
      header: this.translate.translate('supprimerLeDocument'),
      message: this.translate.translate('confirmerSupprimerLeDocument'),
      destructive: true,
    };
    // Asked before the action starts, so that the action covers only the work and not the time the
    // user takes to answer.
    if (!(await this.dialogs.confirm(question, 'supprimer'))) return;
    await this.actions.run(async () => {
      // Only describes the deletion; it is handed to orGone below together with a way to look the
      // file up.
      const deletion = this.service.delete(idPieceJointe).pipe(
        map(({ value }) => {
          // A reply can arrive and still say no through a falsy value. Throwing makes that a
          // failure like any other, so the reload below is skipped.
          if (!value) throw new Refusal();
        }),
      );
      // Looks for the file in a fresh list: find gives the file while it is still there and
      // undefined once it is gone, which settles a deletion whose outcome is unclear.
      const files = this.service.piecesJointes(this.idVoyage());
      await orGone(
        deletion,
        files.pipe(map(({ value }) => value.find((file) => file.idPieceJointe === idPieceJointe))),
      );
      // Reached only when orGone did not throw, so after a failed deletion the list stays as it
      // was. The load is part of the action, which ends once the new list is there.
      await this.load();
    });
  }

  protected async onAdd(): Promise<void> {
    // A choice that was cancelled or an upload that was turned down gives false, and the list is
    // not loaded again.
    if (await this.attachments.add(this.idVoyage())) await this.load();
  }
}
