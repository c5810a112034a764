import { environment } from '@app/core/environment';

/** Address of a receipt's small picture: a path of the back-end, or one of the application's own pictures. */
export const receiptUrl = (path: string): string =>
  path.startsWith('assets/') ? path : environment.baseUrl.replace(/\/$/, '') + path;
