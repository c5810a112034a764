import dayjs from 'dayjs';

// Days and times are those that a text names, wherever the phone is: "2024-03-05T00:00:00Z" is the fifth of March.

/** The day of a text, as "2024-03-05". */
export const dayOf = (text: string): string => text.slice(0, 10);

/** What the phone's calendar and clock show, as "2024-03-05T14:30:00". */
export const localText = (date: Date = new Date()): string => dayjs(date).format('YYYY-MM-DDTHH:mm:ss');

export const today = (): string => dayOf(localText());
