/** Reads a stored JSON text; an absent or damaged one gives the fallback. */
export function parseStored<T>(text: string | null, fallback: T): T {
  if (!text) return fallback;
  try {
    return JSON.parse(text) as T;
  } catch {
    return fallback;
  }
}
