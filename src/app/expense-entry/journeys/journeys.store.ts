import { Injectable, inject } from '@angular/core';
import { type Observable, map } from 'rxjs';
import type { ApiResult } from '@app/core/http/envelopes';
import { Loaded } from '@app/core/http/loaded';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { SaisieAssistantKm } from '@app/domain/expense-form/assistant-km.records';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import { AssistantKmService } from './assistant-km.service';

const ERRORS_SHOWN = 5000;

/** Before the first journey there may be no list at all. */
const withList = (entry: SaisieAssistantKm): SaisieAssistantKm => ({ ...entry, trajets: entry.trajets ?? [] });

/**
 * The journeys that are being entered, as the back-end knows them. A change names its journey by its place in the list,
 * which others may move: so they go out one at a time, and the page waits for each answer.
 */
@Injectable()
export class JourneysStore {
  private readonly actions = inject(ActionService);
  private readonly service = inject(AssistantKmService);
  private readonly toast = inject(ToastService);

  private readonly loaded = new Loaded<SaisieAssistantKm>();
  readonly hasFailed = this.loaded.hasFailed;
  readonly model = this.loaded.value;

  load(idNote: number): void {
    this.loaded.clear();
    const session = this.service.getSaisieEtapesDistancierAvecAssistantKm(idNote);
    void this.loaded.load(session.pipe(map(({ data }) => withList(data!))));
  }

  clear(): void {
    this.loaded.clear();
  }

  /** True once the back-end has answered. */
  async change(call: () => Observable<ApiResult<SaisieAssistantKm>>): Promise<boolean> {
    const answer = await this.actions.run(call);
    if (answer) this.take(answer);
    return !!answer;
  }

  /** The same for what may bring a complaint about the journeys as a whole. */
  async changeAndTell(call: () => Observable<ApiResult<SaisieAssistantKm>>): Promise<boolean> {
    const isDone = await this.change(call);
    const errors = isDone && this.model()?.errors;
    if (errors) this.toast.error(errors, ERRORS_SHOWN);
    return isDone;
  }

  take({ data }: ApiResult<SaisieAssistantKm>): void {
    if (data && this.model()) this.model.set(withList(data));
  }

  delete(index: number): Promise<boolean> {
    return this.change(() => this.service.onDeleteTrajet(index));
  }

  setTime(index: number, field: ChampFrais.HeureDepart | ChampFrais.HeureArrivee, time: string): Promise<boolean> {
    return this.change(() => this.service.onChangeTrajetField(index, field, time));
  }

  /** True as well where there is nothing to send. */
  async setRemark(index: number, remark: string): Promise<boolean> {
    const stored = this.model()?.trajets[index]?.remarqueField.value ?? '';
    return remark === stored || this.change(() => this.service.onChangeTrajetField(index, ChampFrais.Remarque, remark));
  }
}
