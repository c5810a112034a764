import { Component } from '@angular/core';
import { TypeAffichageNote } from '@app/domain/notes/notes.records';
import { CONSULTATION } from '../notes/consultation/consultation';
import { MarqueurButtonComponent } from '../notes/consultation/marqueur-button.component';
import { MarqueParComponent } from '../notes/marque-par.component';
import { SAMPLE_CONSULTATION } from './sample-consultation';

/** One expense in full, as an approver sees it. */
@Component({
  selector: 'app-consultation-samples',
  template: `
    @let frais = model.frais;
    <qel-frais-alertes [model]="model" [idNote]="1" [origin]="origin" />
    <qel-frais-justifs isMissing [justifs]="frais.justificatifs" />
    <qel-frais-resume [frais]="frais" [amount]="frais.montantRemboursableDevSaisie" [icon]="frais.nature?.icone">
      <qel-marqueur-button actions [marqueur]="frais.marqueur" [idNote]="1" [idFrais]="1" />
      <qel-marque-par [marqueur]="frais.marqueur" />
      <qel-frais-depassement [model]="model" />
    </qel-frais-resume>
    <qel-frais-tva [frais]="frais" />
    <qel-frais-trajet [frais]="frais" />
    <qel-frais-details [frais]="frais" />
    <qel-frais-perdiem [model]="model" />
  `,
  imports: [CONSULTATION, MarqueParComponent, MarqueurButtonComponent],
})
export class ConsultationSamplesComponent {
  protected readonly model = SAMPLE_CONSULTATION;
  protected readonly origin = TypeAffichageNote.NoteAuControle;
}
