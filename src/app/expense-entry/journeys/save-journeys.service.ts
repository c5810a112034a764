import { Injectable, inject, signal } from '@angular/core';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { TRAJET_SAUVE } from '@app/domain/expense-form/assistant-km.records';
import { JourneysStore } from './journeys.store';

const LONG_TOAST = 7000;

/** Makes an expense of each journey, one after the other. */
@Injectable()
export class SaveJourneysService {
  private readonly actions = inject(ActionService);
  private readonly store = inject(JourneysStore);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** "2/3" while the second of three is being saved. */
  readonly progress = signal<string | null>(null);
  /** The last run left journeys unsaved. */
  readonly hasFailed = signal(false);

  /** True once there is an expense for every journey. The user is told in any case. */
  async save(): Promise<boolean> {
    this.toast.clearErrors();
    const failure = await this.saveAll().then(
      () => undefined,
      (error: unknown) => ({ error }),
    );
    this.progress.set(null);
    const { trajets } = this;
    const isDone = trajets.length > 0 && trajets.every(({ statut }) => statut === TRAJET_SAUVE);
    this.hasFailed.set(!isDone);
    if (isDone) {
      const text = trajets.length === 1 ? 'fraisCreesEtapesDIstancierSingle' : 'fraisCreesEtapesDIstancier';
      this.toast.success(this.translate.translate(text, trajets.length));
    } else if (failure) {
      this.actions.tell(failure.error, 'conseilRelancerEnregistrement', LONG_TOAST);
    }
    return isDone;
  }

  private get trajets() {
    return this.store.model()?.trajets ?? [];
  }

  /** One that is refused keeps none of the others back; a lost connection does. */
  private async saveAll(): Promise<void> {
    const { trajets } = this;
    let isTold = false;
    for (const { numero, statut } of trajets) {
      if (statut === TRAJET_SAUVE) continue;
      this.progress.set(`${numero}/${trajets.length}`);
      const { errorMessages, success } = await this.store.save(numero);
      if (success || isTold || !errorMessages?.length) continue;
      isTold = true;
      void this.tell(errorMessages);
    }
  }

  /** One after the other: together they would cover each other. */
  private async tell(messages: string[]): Promise<void> {
    for (const message of messages) await this.toast.untilGone(message, LONG_TOAST);
  }
}
