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
  const page = text.indexOf(PAGE);
  const token = text.slice(mark + MARK.length);
  return mark >= 0 && page > 0 && BASE64.test(token) ? { server: text.slice(0, page), token } : null;
}
