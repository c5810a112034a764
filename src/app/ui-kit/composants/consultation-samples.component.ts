/*
 * Shows one sample expense through three pieces: its alerts, its receipts and its details. The
 * first and the last read the same model and origin, while the receipts get an empty list marked
 * as missing.
 */
import { Component } from '@angular/core';
import { TypeAffichageNote } from '@app/domain/notes/notes.records';
import { CONSULTATION } from '../notes/consultation/consultation';
import { FraisConsultationComponent } from '../notes/consultation/frais-consultation.component';
import { SAMPLE_CONSULTATION } from './sample-consultation';

/** One expense in full, as an approver sees it. */
@Component({
  selector: 'app-consultation-samples',
  template: `
    <qel-frais-alertes [model]="model" [idNote]="1" [origin]="origin" />
    <qel-frais-justifs isMissing [justifs]="[]" />
    <qel-frais-consultation [model]="model" [origin]="origin" />
  `,
  imports: [CONSULTATION, FraisConsultationComponent],
})
export class ConsultationSamplesComponent {
  /**
   * This is the shared constant itself, not a copy, so a change made to it would outlive the
   * component.
   */
  protected readonly model = SAMPLE_CONSULTATION;
  protected readonly origin = TypeAffichageNote.NoteAuControle;
}
