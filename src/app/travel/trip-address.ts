import { OrigineUserTravel } from '@app/domain/travel/alertes.records';

const AREAS: Readonly<Record<OrigineUserTravel, string>> = {
  [OrigineUserTravel.Voyageur]: 'travel-saisie',
  [OrigineUserTravel.Valideur]: 'travel-controle',
};

/** The trip page of the side from which a shared page was opened; none for a side that does not exist. */
export function tripAddress(idVoyage: string, origin: OrigineUserTravel): string | undefined {
  const area: string | undefined = AREAS[origin];
  return area && `/${area}/details-voyage/${idVoyage}`;
}
