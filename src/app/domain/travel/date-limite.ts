/** The deadline, if there is one: the back-end also writes the first day of the year 1 for none. */
export const dateLimite = (date?: string | null): string | null => (date && !date.startsWith('0001-') ? date : null);
