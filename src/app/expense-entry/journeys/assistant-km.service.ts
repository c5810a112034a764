import { Injectable, inject } from '@angular/core';
import dayjs from 'dayjs';
import type { Observable } from 'rxjs';
import { dayOf } from '@app/domain/format/local-date';
import { ApiService } from '@app/core/http/api.service';
import type { ApiResult } from '@app/core/http/envelopes';
import type { CodeLibelle } from '@app/core/records';
import type { Adresse } from '@app/domain/reference/reference.records';
import type { SaisieAssistantKm } from '@app/domain/expense-form/assistant-km.records';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';

type Reponse = Observable<ApiResult<SaisieAssistantKm>>;

/** What each field of a journey takes; an empty text or null clears it. */
export interface ChangementsTrajet {
  [ChampFrais.Dossier]: CodeLibelle | null;
  [ChampFrais.HeureDepart]: string;
  [ChampFrais.HeureArrivee]: string;
  [ChampFrais.Date]: string;
  [ChampFrais.Remarque]: string;
  [ChampFrais.DistancierFrom]: Adresse;
  [ChampFrais.DistancierTo]: Adresse;
}

const BASE = 'expense/assistant-km/saisie';

/** Journeys that are entered together. The back-end keeps them; every answer is their whole new state. */
@Injectable({ providedIn: 'root' })
export class AssistantKmService {
  private readonly api = inject(ApiService);

  getSaisieEtapesDistancierAvecAssistantKm(idNote: number): Reponse {
    return this.api.get(`${BASE}/${idNote}`);
  }

  /** Of all journeys at once. */
  onChangeBandeauField(field: ChampFrais.Nature | ChampFrais.Vehicule, id: number): Reponse {
    return this.api.post(`${BASE}/bandeau/change/${field}`, id);
  }

  addTrajetEtapesDistancier(): Reponse {
    return this.api.get(`${BASE}/trajet/new`);
  }

  /** The index is the journey's place in the list, saved ones included. */
  onChangeTrajetField<F extends keyof ChangementsTrajet>(
    index: number,
    field: F,
    value: ChangementsTrajet[F],
  ): Reponse {
    return this.api.post(`${BASE}/trajet/${index}/change/${field}`, encode(field, value));
  }

  onDeleteTrajet(index: number): Reponse {
    return this.api.get(`${BASE}/trajet/${index}/delete`);
  }

  saveTrajet(numero: number): Reponse {
    return this.api.get(`${BASE}/trajet/${numero}/save`);
  }
}

/** A date is the day as picked, at midnight in UTC; a time is that of the user's clock. */
function encode(field: ChampFrais, value: unknown): unknown {
  if (typeof value !== 'string') return value;
  if (field === ChampFrais.Date) return `${dayOf(value)}T00:00:00.000Z`;
  const isTime = field === ChampFrais.HeureDepart || field === ChampFrais.HeureArrivee;
  return isTime && value.length > 'HH:mm'.length ? dayjs(value).format('HH:mm') : value;
}
