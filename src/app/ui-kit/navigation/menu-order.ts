import { MARKER } from './menu-catalogue';

// The menu order is a list of places in the menu catalogue, as texts: what comes before the marker stands in the
// navigation bar, what comes after it in the full menu.

export const MENU_ORDER_KEY = 'menuOrder';

const MOST_IN_BAR = 3;
const NATURAL_LENGTH = 13;

const upTo = (length: number, from = 0): string[] =>
  Array.from({ length: Math.max(0, length - from) }, (_, index) => String(from + index));

export function barItems(stored: string | null): string[] {
  const order = stored?.split(',') ?? upTo(NATURAL_LENGTH);
  return order.slice(0, Math.max(0, order.indexOf(MARKER)));
}

export function sheetItems(order: readonly string[]): string[] {
  return order.slice(order.indexOf(MARKER) + 1);
}

/** Fits the order to a catalogue of that many entries: the missing ones come last, those that are gone drop out. */
export function menuOrder(stored: string | null, size: number): string[] {
  let order = stored?.split(',') ?? upTo(NATURAL_LENGTH);
  if (order.length > size) order = order.filter((item) => Number(item) < size);
  return [...order, ...upTo(size, order.length)];
}

/** The order after an entry was dragged; the same one when the bar has no more room. */
export function moveItem(order: readonly string[], from: number, to: number): string[] {
  const moved = [...order];
  moved.splice(to, 0, ...moved.splice(from, 1));
  return moved.indexOf(MARKER) > MOST_IN_BAR ? [...order] : moved;
}
