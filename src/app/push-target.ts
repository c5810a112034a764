import { OriginDetailAvance } from './domain/advances/advances.records';

/** What the back-end puts into a push notification; the numbers may come as texts. */
export interface PushNotificationData {
  type?: string;
  idNote?: number | string;
  idAvance?: number | string;
  idMission?: number | string;
}

/** The page that a tapped notification opens, or null. */
export function pushTarget({ type, idNote, idAvance, idMission }: PushNotificationData): string | null {
  const isRecord = (id: number | string | undefined) => Number(id) > 0;
  switch (type) {
    case 'noteFrais':
      return isRecord(idNote) ? `/expense-controle/note/${idNote}` : null;
    case 'recapPaiementNdf':
      return '/expense-saisie/liste-notes/2';
    case 'statutAvance':
      return isRecord(idAvance)
        ? `/expense-common/details-avance/${idAvance}/${OriginDetailAvance.AvanceAuControle}`
        : null;
    case 'relanceVoyageur':
      return isRecord(idMission) ? `/travel-saisie/details-voyage/${idMission}` : null;
    default:
      return null;
  }
}
