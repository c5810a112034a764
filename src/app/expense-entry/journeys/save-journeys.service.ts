import { Injectable, inject, signal } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { TRAJET_SAUVE } from '@app/domain/expense-form/assistant-km.records';
import { AssistantKmService } from './assistant-km.service';
import { JourneysStore } from './journeys.store';

const LONG_TOAST = 7000;

/** Makes an expense of each journey, one after the other. */
@Injectable()
export class SaveJourneysService {
  private readonly service = inject(AssistantKmService);
  private readonly store = inject(JourneysStore);
  private readonly toast = inject(ToastService);
  private readonly translate = inject(TranslateService);

  /** "2/3" while the second of three is being saved. */
  readonly progress = signal<string | null>(null);
  /** The last run left journeys unsaved. */
  readonly hasFailed = signal(false);

  /** True once there is an expense for every journey. The user is told in any case. */
  async save(): Promise<boolean> {
    const created = await this.saveAll().finally(() => this.progress.set(null));
    const isDone = this.trajets.every(({ statut }) => statut === TRAJET_SAUVE);
    this.hasFailed.set(!isDone);
    if (isDone) {
      const text = created === 1 ? 'fraisCreesEtapesDIstancierSingle' : 'fraisCreesEtapesDIstancier';
      this.toast.success(this.translate.translate(text, created));
    }
    return isDone;
  }

  private get trajets() {
    return this.store.model()?.trajets ?? [];
  }

  /** Answers how many are saved. One that is refused keeps none of the others back; a lost connection does. */
  private async saveAll(): Promise<number> {
    this.toast.clearErrors();
    const total = this.trajets.length;
    let created = 0;
    let isTold = false;
    for (const { numero, statut } of this.trajets) {
      this.progress.set(`${numero}/${total}`);
      if (statut === TRAJET_SAUVE) {
        created++;
        continue;
      }
      try {
        const answer = await firstValueFrom(this.service.saveTrajet(numero));
        if (answer.success) {
          created++;
        } else if (!isTold && answer.errorMessages?.length) {
          isTold = true;
          void this.tell(answer.errorMessages);
        }
        this.store.take(answer);
      } catch (error) {
        console.warn('journey not saved', error);
        this.toast.error(this.translate.translate('conseilRelancerEnregistrement'), LONG_TOAST);
        break;
      }
    }
    return created;
  }

  /** One after the other: together they would cover each other. */
  private async tell(messages: string[]): Promise<void> {
    for (const message of messages) await this.toast.untilGone(message, LONG_TOAST);
  }
}
