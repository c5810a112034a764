const ENTITIES: Readonly<Record<string, string>> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

/** For texts from outside that go into markup. */
export const escapeHtml = (text: string): string => text.replace(/[&<>"']/g, (sign) => ENTITIES[sign]!);

/**
 * For the toolkit's alerts and toasts, which read their texts as markup: the application's own texts may hold line
 * breaks and bold words, everything else (names of files and persons, messages of the back-end) is shown as it stands.
 */
export const overlayText = (text: string): string => escapeHtml(text).replace(/&lt;(br ?\/?|\/?b)&gt;/gi, '<$1>');

/** The same text where no markup is read. */
export const plainText = (text: string): string => text.replace(/<(br ?\/?|\/?b)>/gi, ' ').trim();
