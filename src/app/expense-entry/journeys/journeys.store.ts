import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom, map } from 'rxjs';
import type { ApiResult } from '@app/core/http/envelopes';
import { HeldRecord } from '@app/core/http/held-record';
import { Loaded } from '@app/core/http/loaded';
import { Unanswered } from '@app/core/http/or-stored';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import {
  type SaisieAssistantKm,
  TRAJET_SAUVE,
  type TrajetAssistantKm,
} from '@app/domain/expense-form/assistant-km.records';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import { AssistantKmService } from './assistant-km.service';

const ERRORS_SHOWN = 5000;

/** Before the first journey there may be no list at all. */
const withList = (entry: SaisieAssistantKm): SaisieAssistantKm => ({ ...entry, trajets: entry.trajets ?? [] });

const entriesOf = ({ natureField, trajets }: SaisieAssistantKm): string =>
  JSON.stringify([natureField.value?.id, trajets ?? []]);

type Answer = ApiResult<SaisieAssistantKm>;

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

  private readonly held = new HeldRecord(
    () => this.ask(),
    (answer) => {
      if (answer.data && entriesOf(answer.data) !== entriesOf(this.model()!)) this.take(answer);
    },
  );

  load(idNote: number): void {
    this.clear();
    this.held.open();
    const session = this.service.getSaisieEtapesDistancierAvecAssistantKm(idNote);
    void this.loaded.load(session.pipe(map(({ data }) => withList(data!))));
  }

  clear(): void {
    this.loaded.clear();
    this.held.close();
  }

  /** True once the back-end has answered. The next tap finds the answer on the page. A journey must not come or go twice. */
  async change(call: () => Observable<Answer>, isOnce = false): Promise<boolean> {
    const isDone = await this.actions.run(async () => {
      const count = this.model()?.trajets.length;
      const isOther = ({ trajets }: SaisieAssistantKm) => trajets.length !== count;
      // What has come or gone may be what he wanted next.
      await this.held.settle();
      if (this.model()?.trajets.length !== count) throw new Unanswered();
      this.take(await this.send(call, isOnce ? isOther : undefined));
      return true;
    });
    return !!isDone;
  }

  /** The same for what may bring a complaint about the journeys as a whole. */
  async changeAndTell(call: () => Observable<Answer>, isOnce = false): Promise<boolean> {
    const isDone = await this.change(call, isOnce);
    const errors = isDone && this.model()?.errors;
    if (errors) this.toast.error(errors, ERRORS_SHOWN);
    return isDone;
  }

  add(): Promise<boolean> {
    return this.changeAndTell(() => this.service.addTrajetEtapesDistancier(), true);
  }

  delete(index: number): Promise<boolean> {
    return this.change(() => this.service.onDeleteTrajet(index), true);
  }

  setTime(index: number, field: ChampFrais.HeureDepart | ChampFrais.HeureArrivee, time: string): Promise<boolean> {
    return this.change(() => this.service.onChangeTrajetField(index, field, time));
  }

  /** True as well where there is nothing to send. */
  async setRemark(index: number, remark: string): Promise<boolean> {
    const stored = this.model()?.trajets[index]?.remarqueField.value ?? '';
    return remark === stored || this.change(() => this.service.onChangeTrajetField(index, ChampFrais.Remarque, remark));
  }

  /** Makes an expense of the journey. */
  async save(numero: number): Promise<Answer> {
    const seen = this.model();
    await this.held.settle(true);
    // He has to look first.
    if (this.model() !== seen) throw new Unanswered();
    const isSaved = (trajet: TrajetAssistantKm) => trajet.numero === numero && trajet.statut === TRAJET_SAUVE;
    const answer = await this.send(
      () => this.service.saveTrajet(numero),
      ({ trajets }) => trajets.some(isSaved),
    );
    this.take(answer);
    return answer;
  }

  /** "IsMade" finds out from what is held whether that was done which must not be done twice. */
  private send(call: () => Observable<Answer>, isMade?: (held: SaisieAssistantKm) => boolean): Promise<Answer> {
    const made = async () => {
      const { data } = await this.ask();
      return data && isMade?.(withList(data)) ? { success: true, data } : undefined;
    };
    return this.held.change(() => firstValueFrom(call()), isMade && made);
  }

  /** The vehicle that they have already is no change, nor is the nature. */
  private ask(): Promise<Answer> {
    const { natureField, vehiculeField } = this.model()!;
    const vehicule = vehiculeField?.value;
    return firstValueFrom(
      vehicule
        ? this.service.onChangeBandeauField(ChampFrais.Vehicule, vehicule.id)
        : this.service.onChangeBandeauField(ChampFrais.Nature, natureField.value?.id ?? 0),
    );
  }

  private take({ data }: Answer): void {
    if (data && this.model()) this.model.set(withList(data));
  }
}
