/*
 * Makes the security alerts that trip samples attach to a trip. The exported makers fix title,
 * level and HTML text and leave the zone to the caller, except `measles`, whose zone is a single
 * space. `warned` makes the shorter form for a booking: a level and as many entries as asked for,
 * with ids from 0.
 */
import type { SecurityAlert } from '../trips.ts';

/**
 * Each call creates its own `readAt`, so two trips with the same alert do not share it. Reading is
 * required only where the last argument is true.
 */
const alert = (libelle: string, niveau: number, zone: string, message: string, mustRead = false): SecurityAlert => ({
  id: 0,
  libelle,
  niveau,
  zone,
  message,
  isLectureExigee: mustRead,
  readAt: {},
});

export const demonstration = (zone: string) =>
  alert(
    'Demonstrations in the centre',
    1,
    zone,
    '<p>Marches are announced for the weekend. <b>Keep away from the main squares</b> and allow more time.</p>',
    true,
  );
export const earthquake = (zone: string) =>
  alert(
    'Earthquake: some roads are closed',
    3,
    zone,
    '<p>Several districts are without electricity.</p><ul><li>Call the assistance before you leave.</li>' +
      '<li>Carry water and a torch.</li><li>Do not enter damaged buildings.</li></ul>',
    true,
  );
export const heat = (zone: string) =>
  alert('Heat wave', 2, zone, '<p>Up to 39 °C in the afternoon. Drink enough and avoid the midday sun.</p>');
export const measles = () =>
  alert('Check your vaccinations', 0, ' ', '<p>Cases of measles rise worldwide. Ask your doctor for a booster.</p>');

/** The level of a booking's alerts, and how many there are. */
export const warned = (niveau: number, count = 1) => ({
  niveau,
  alertes: Array.from({ length: count }, (_, i) => ({ id: i })),
});
