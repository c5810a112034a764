import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { MAX_KO } from '@app/core/documents/image-limit';
import { ActionService } from '@app/core/overlays/action.service';
import { DocJointService, PDF_OR_PICTURE } from '@app/domain/receipts/doc-joint.service';
import { PiecesJointesService } from '@app/domain/travel/pieces-jointes.service';

/** Adding a file to a trip, from its page or from the list of its attachments. */
@Injectable({ providedIn: 'root' })
export class TripAttachmentsService {
  private readonly actions = inject(ActionService);
  private readonly documents = inject(DocJointService);
  private readonly piecesJointes = inject(PiecesJointesService);

  /** True once the file that the user chose belongs to the trip. In any other case he has been told why not. */
  async add(idVoyage: number | string): Promise<boolean> {
    const { extensions, mimeTypes } = PDF_OR_PICTURE;
    const file = await this.documents.openDocJointActionSheet(extensions, mimeTypes, MAX_KO, 'ajouterUnePieceJointe');
    if (!file) return false;
    const form = new FormData();
    form.append('FILE', file);
    form.append('FILENAME', file.name);
    if (file.name.includes('.pdf')) form.append('mimeType', 'application/pdf');
    const answer = await this.actions.run(() => firstValueFrom(this.piecesJointes.createPJToVoyage(idVoyage, form)));
    if (answer && !answer.success) this.piecesJointes.toastErrorResult(answer.gedResult, file.name);
    return !!answer?.success;
  }
}
