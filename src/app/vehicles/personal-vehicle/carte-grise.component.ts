/*
 * Lets the user attach, view or remove one document, kept in the form store as a single value that
 * may be absent. Attaching and removing change that value alone, and no request is sent for them
 * from here. The template tells a stored document from a newly picked one by its idDocGed: a
 * stored one gets a button to view it, a new one just shows its file name.
 */
import { Component, booleanAttribute, computed, inject, input } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { MAX_KO } from '@app/core/documents/image-limit';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { DocJointService, PDF_OR_PICTURE } from '@app/domain/receipts/doc-joint.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import type { CarteGrise } from './vehicle-record';
import { VehicleFormStore } from './vehicle-form.store';

/** The registration document of a vehicle. What the user does with it counts once the vehicle is saved. */
@Component({
  selector: 'app-carte-grise',
  template: `
    @if (store.carteGrise(); as carteGrise) {
      @if (carteGrise.idDocGed) {
        <ion-button fill="outline" (click)="onVoirCG(carteGrise)">
          <ion-icon slot="start" name="document-attach-outline" aria-hidden="true" />
          {{ 'voirCarteGrise' | translate }}
        </ion-button>
      } @else {
        <p><ion-icon name="document-outline" color="primary" aria-hidden="true" />{{ carteGrise.fileName }}</p>
      }
      @if (canDelete()) {
        <ion-button
          class="delete"
          fill="clear"
          color="danger"
          shape="round"
          [attr.aria-label]="'supprimer' | translate"
          [disabled]="isLocked()"
          (click)="onDeleteCG()"
        >
          <ion-icon slot="icon-only" name="close-circle" aria-hidden="true" />
        </ion-button>
      }
    } @else if (!readOnly()) {
      <ion-button fill="outline" [disabled]="isLocked()" (click)="onAjouterCarteGrise()">
        <ion-icon slot="start" name="add-circle-outline" aria-hidden="true" />
        {{ 'ajouterCarteGrise' | translate }}
      </ion-button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--space-2);
    }
    ion-button:not(.delete) {
      flex: 1;
    }
    p {
      display: flex;
      flex: 1;
      align-items: center;
      gap: var(--space-3);
      min-width: 0;
      margin: 0;
      padding-block: var(--space-3);
      overflow-wrap: anywhere;
    }
    ion-icon {
      flex: none;
      font-size: 24px;
    }
  `,
  imports: [IonButton, IonIcon, TranslatePipe],
})
export class CarteGriseComponent {
  private readonly actions = inject(ActionService);
  private readonly dialogs = inject(DialogService);
  private readonly documents = inject(DocJointService);
  private readonly justifs = inject(JustifsService);
  private readonly translate = inject(TranslateService);
  protected readonly store = inject(VehicleFormStore);

  /**
   * Separate from readOnly, because the delete button does not look at that: a form that is
   * otherwise read-only can still allow the document to be removed.
   */
  readonly canDelete = input.required<boolean>();
  readonly readOnly = input(false, { transform: booleanAttribute });

  /**
   * Locked too while the form is not loaded, since a missing field counts as not modifiable. It
   * disables adding and deleting, but not viewing.
   */
  protected readonly isLocked = computed(() => !this.store.form.value()?.certificatImmatriculationField.isModifiable);

  protected async onAjouterCarteGrise(): Promise<void> {
    const { extensions, mimeTypes } = PDF_OR_PICTURE;
    // Picking gives nothing when the user backs out, and the document in the store is then left as
    // it was. The size limit and the accepted types are handed over here, so the check is not
    // repeated below.
    const data = await this.documents.openDocJointActionSheet(extensions, mimeTypes, MAX_KO, 'ajouterCarteGrise');
    // An idDocGed of 0 marks the file as not stored yet. Being falsy, it leads the template to the
    // plain file name, so the download is not offered for a document that the server could not
    // find by id.
    if (data) this.store.carteGrise.set({ data, fileName: data.name, idDocGed: 0, token: '' });
  }

  /**
   * Reached from the template only for a document with an idDocGed other than 0, which the
   * download needs along with the token.
   */
  protected onVoirCG({ idDocGed, token, fileName }: CarteGrise): void {
    void this.actions.run(() => this.justifs.downloadDoc(idDocGed, token, fileName));
  }

  protected async onDeleteCG(): Promise<void> {
    const question = { message: this.translate.translate('confirmSupCarteGrise'), destructive: true };
    // Clearing the value brings the button for adding back, unless the form is read-only. A
    // refused question leaves the document in place.
    if (await this.dialogs.confirm(question, 'supprimer')) this.store.carteGrise.set(undefined);
  }
}
