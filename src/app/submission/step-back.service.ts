import { Injectable, inject } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { ETAPES_REMISE, type EtapeRemise, WkfContext } from '@app/domain/approval/wkf-context';

/** The way back through a submission: to the last step before this one that had something to show, else to the note. */
@Injectable({ providedIn: 'root' })
export class StepBackService {
  private readonly context = inject(WkfContext);
  private readonly nav = inject(NavController);

  async back(from: EtapeRemise): Promise<void> {
    const earlier = ETAPES_REMISE.slice(0, ETAPES_REMISE.indexOf(from)).reverse();
    const step = earlier.find((each) => this.hasShown(each));
    if (step) await this.nav.navigateBack(`/expense-workflow/${step}`);
    else await this.toNote(this.context.note()?.idNote);
  }

  /** The note becomes the first page again; its own entry gives the submission up. */
  async toNote(idNote?: number): Promise<void> {
    const page = idNote ? `note/${idNote}` : 'liste-notes';
    await this.nav.navigateRoot(`/expense-saisie/${page}`, { animationDirection: 'back' });
  }

  private hasShown(step: EtapeRemise): boolean {
    switch (step) {
      case 'liste-frais-justificatif-obligatoire':
        return this.context.fraisJustifObligatoire().length > 0;
      case 'limites-en-cumul':
        return this.context.limitesSurNote().length > 0;
      case 'imputation-avances':
        return this.context.hasAvancesAImputer();
      case 'signataires':
        return !!this.context.workflow();
    }
  }
}
