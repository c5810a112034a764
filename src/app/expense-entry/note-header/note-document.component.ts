/*
 * Shows the document of a note, or a button to add one where the field is visible or obligatory.
 * The names come from the store: first the file just chosen, then the one the note already has, so
 * both can be listed until the save. The cross calls detach, which drops both at once. Choosing a
 * file only hands it to the store.
 */
import { Component, computed, inject, model } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { MAX_KO } from '@app/core/documents/image-limit';
import { DocJointService } from '@app/domain/receipts/doc-joint.service';
import { ControlErrorComponent } from '@app/ui-kit/forms/control-error.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { NoteHeaderStore } from './note-header.store';

const EXTENSIONS = ['.pdf', '.doc', '.docx', '.xls', '.xlsx'];
/**
 * In the same order as the extensions above: a format added to one list belongs in the other as
 * well.
 */
const TYPES = [
  'application/pdf',
  'application/msword',
  'application/vnd.openxmlformats-officedocument.wordprocessingml.document',
  'application/vnd.ms-excel',
  'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
];

/** The one document that goes with a note. */
@Component({
  selector: 'app-note-document',
  template: `
    @if (names().length) {
      <div class="field-row">
        <div class="qel-item" [class.is-not-modifiable]="!field().isModifiable">
          <ion-icon name="document-attach-outline" color="primary" aria-hidden="true" />
          <div class="body">
            @for (name of names(); track $index) {
              <p>{{ 'pieceJointe' | translate }} {{ name }}</p>
            }
          </div>
          <button
            type="button"
            class="clear"
            [attr.aria-label]="'supprimer' | translate"
            [disabled]="!field().isModifiable"
            (click)="store.detach()"
          >
            <ion-icon name="close" aria-hidden="true" />
          </button>
        </div>
      </div>
    } @else if (field().isVisible || field().isObligatoire) {
      <button
        type="button"
        class="add"
        [class.is-mandatory]="field().isObligatoire"
        [class.has-error]="isMissing()"
        [disabled]="!field().isModifiable"
        (click)="onClickDoc()"
      >
        <ion-icon name="cloud-upload-outline" aria-hidden="true" />
        {{ 'documentsSingle' | translate }}
      </button>
      <qel-control-error [text]="isMissing() ? ('fieldMandatory' | translate: field().libelleField) : null" />
    }
  `,
  styleUrl: './note-document.component.scss',
  imports: [ControlErrorComponent, IonIcon, TranslatePipe],
})
export class NoteDocumentComponent {
  /**
   * Opens the sheet where the user picks the file, and is given the accepted formats and the size
   * limit.
   */
  private readonly documents = inject(DocJointService);
  protected readonly store = inject(NoteHeaderStore);

  /** A save was refused because there is none. */
  readonly isMissing = model(false);

  /**
   * The component may only be rendered while the store has a note; without one this throws.
   */
  protected readonly field = computed(() => this.store.note()!.documentJointField);
  /** One that was just chosen takes the place of the other with the save. */
  protected readonly names = computed(() =>
    [this.store.file()?.name, this.field().value?.fileName].filter((name) => name !== undefined),
  );

  protected async onClickDoc(): Promise<void> {
    // The complaint goes away with the tap, even if the user then picks nothing. As a model, the
    // change also reaches a parent that binds it both ways.
    this.isMissing.set(false);
    const file = await this.documents.openDocJointActionSheet(
      EXTENSIONS,
      TYPES,
      MAX_KO,
      'ajouterUnDocumentJointALaNote',
    );
    // Without a file everything stays as it was. With one, the list of names is no longer empty,
    // and the row with the cross takes the place of the button.
    if (file) this.store.attach(file);
  }
}
