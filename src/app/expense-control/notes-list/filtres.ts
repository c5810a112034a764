import {
  ALERTES_FILTREES,
  type AlerteFiltree,
  type FiltreNotesControle,
  NO_ALERT,
  NO_FILTER,
} from '@app/domain/approval/control.records';

const hasAlert = (filtres: FiltreNotesControle): boolean => ALERTES_FILTREES.some((alerte) => filtres[alerte]);

/** The switch of the alerts. It never stands on with nothing ticked below it. */
export const withAlerts = (filtres: FiltreNotesControle, activeFilter: boolean): FiltreNotesControle =>
  activeFilter
    ? { ...filtres, activeFilter, sansAlertes: filtres.sansAlertes || !hasAlert(filtres) }
    : { ...filtres, activeFilter, ...NO_ALERT };

/** Notes with some alerts or notes without any: one excludes the other. */
export const tick = (
  filtres: FiltreNotesControle,
  box: AlerteFiltree | 'sansAlertes',
  isTicked: boolean,
): FiltreNotesControle => ({
  ...filtres,
  ...(box === 'sansAlertes' ? NO_ALERT : { sansAlertes: false }),
  [box]: isTicked,
});

/** What counts when the filters are applied. */
export const applied = (filtres: FiltreNotesControle): FiltreNotesControle =>
  filtres.activeFilter ? filtres : { ...filtres, ...NO_ALERT, sansAlertes: false };

export const reset = ({ societes }: FiltreNotesControle): FiltreNotesControle => ({
  ...NO_FILTER,
  societes: societes.map((societe) => ({ ...societe, selected: false })),
});

interface Critere {
  isSet: (filtres: FiltreNotesControle) => boolean;
  /** The usage event that tells of it. */
  event?: string;
}

const CRITERES: readonly Critere[] = [
  { event: 'fltr_soc', isSet: ({ societes }) => societes.some(({ selected }) => selected) },
  { event: 'fltr_type', isSet: ({ typeNote }) => !!typeNote },
  { event: 'fltr_alrt_only', isSet: ({ sansAlertes }) => sansAlertes },
  { event: 'fltr_sj', isSet: ({ sansJustificatif }) => sansJustificatif },
  { event: 'fltr_alrt_lu', isSet: ({ limiteUnitaire }) => limiteUnitaire },
  { event: 'fltr_alrt_lc', isSet: ({ limiteEnCumul }) => limiteEnCumul },
  { event: 'fltr_alrt_fj', isSet: ({ incoherenceFraisJustif }) => incoherenceFraisJustif },
  { event: 'fltr_alrt_dj', isSet: ({ doublonJustif }) => doublonJustif },
  { isSet: ({ doublonFrais }) => doublonFrais },
  { event: 'fltr_num', isSet: ({ numeroNote }) => numeroNote !== null },
  { event: 'fltr_serv', isSet: ({ service }) => !!service },
  { event: 'fltr_pers', isSet: ({ personne }) => !!personne },
  // The notes without a file are a choice too.
  { event: 'fltr_doss', isSet: ({ dossier }) => !!dossier },
];

const inForce = (filtres: FiltreNotesControle): Critere[] => CRITERES.filter(({ isSet }) => isSet(filtres));

export const countOf = (filtres: FiltreNotesControle): number => inForce(filtres).length;

/** The usage events of applying these filters, in their order. */
export const eventsOf = (filtres: FiltreNotesControle): string[] => [
  ...inForce(filtres).flatMap(({ event }) => event ?? []),
  hasAlert(filtres) ? 'fltr_alrt_on' : 'fltr_alrt_off',
];
