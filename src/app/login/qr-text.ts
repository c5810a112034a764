const MARK = 'M_TOKEN=';
const PAGE = '/Installation.aspx';
const BASE64 = /^(?:[A-Za-z0-9+/]{4})*(?:[A-Za-z0-9+/]{2}==|[A-Za-z0-9+/]{3}=)?$/;

export interface QrLogin {
  readonly server: string;
  readonly token: string;
}

/** Reads the sign-in code of the desktop application; anything else gives null. */
export function readQrText(text: string): QrLogin | null {
  const mark = text.indexOf(MARK);
  const server = text.slice(0, Math.max(0, text.indexOf(PAGE)));
  const token = text.slice(mark + MARK.length);
  return mark >= 0 && /^https?:\/\/./i.test(server) && BASE64.test(token) ? { server, token } : null;
}
