import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';
import { dayOf, localText } from '@app/domain/format/local-date';
import { CategorieTypePresta, type Prestation, TypePrestation } from '@app/domain/travel/prestation.records';
import { EtatVoyage, type Voyage } from '@app/domain/travel/travel.records';
import type { StatusMessages } from '@app/domain/travel/workflow.records';

dayjs.extend(utc);

const UNREAD_ALERTS = 8225;
const CLOSED: readonly EtatVoyage[] = [EtatVoyage.Annulee, EtatVoyage.Refusee, EtatVoyage.Verouillee];

/** Not handed in for approval yet. */
export const isDraft = ({ statut }: Voyage): boolean => statut <= EtatVoyage.EnCreation;

export const takesAttachments = ({ statut }: Voyage): boolean => !CLOSED.includes(statut);

/** Which of the two banners the check before the submission raises. */
export function problemsOf(check: StatusMessages | null): { alertsUnread: boolean; impossible: boolean } {
  const codes = (check?.messages ?? []).map(({ codeInfo }) => codeInfo ?? 0);
  const unread = codes.indexOf(UNREAD_ALERTS);
  // Unread alerts explain whatever is reported after them.
  const others = unread < 0 ? codes : codes.slice(0, unread);
  return { alertsUnread: unread >= 0, impossible: others.some((code) => code !== 0) };
}

/** By days where the trip has no times, and by the minute otherwise. */
export function getDateDebutInferieurDateDepart(
  { afficherDateHeure, dateDebutVoyage, dateFinVoyage }: Voyage,
  now: Date,
): boolean {
  const dates = [dateDebutVoyage?.value, dateFinVoyage?.value].filter((date) => !!date) as string[];
  return dates.some((date) => (afficherDateHeure ? dayOf(date) < dayOf(localText(now)) : dayjs(date).isBefore(now)));
}

/** Bookings begin and end by the clock of the place: so goes the phone of who travels. */
const clock = (now: Date) => dayjs.utc(localText(now));

const isPassed = (date: string | null | undefined, now: Date): boolean =>
  !!date && dayjs.utc(date).isBefore(clock(now));

/** A flight over the date line lands before it has left. */
export const hasEnded = ({ dateDebut, dateFin }: Prestation, now: Date): boolean =>
  isPassed(dateFin, now) && isPassed(dateDebut ?? dateFin, now);

/** What is still to come leaves the list an hour before it begins. */
export const isVisible = ({ dateDebut }: Prestation, now: Date): boolean =>
  !dateDebut || !dayjs.utc(dateDebut).subtract(1, 'hour').isBefore(clock(now));

/** What a trip holds beside the cards of its timeline, and whether there is anything else. */
export function allPrestaPassed(timeline: readonly Prestation[], now: Date) {
  let nbDocuments = 0;
  let nbServices = 0;
  let nbOthers = 0;
  for (const presta of timeline) {
    const { categorieTypePresta, isShowOnTimeLine, typePrestation } = presta;
    if (isPassedBooking(presta, now)) nbOthers++;
    else if (typePrestation === TypePrestation.Hotel) continue;
    else if (categorieTypePresta === CategorieTypePresta.Document) nbDocuments++;
    else if (categorieTypePresta === CategorieTypePresta.Service && !isShowOnTimeLine) nbServices++;
    else nbOthers++;
  }
  return { nbDocuments, nbServices, allPassed: !nbOthers };
}

function isPassedBooking(presta: Prestation, now: Date): boolean {
  const { Document, Service } = CategorieTypePresta;
  const category = presta.infoDateTravel?.categorie;
  return (
    isPassed(presta.dateDebut, now) &&
    presta.categorieTypePresta !== Document &&
    presta.categorieTypePresta !== Service &&
    !!category &&
    category !== Service &&
    !presta.isShowOnTimeLine
  );
}
