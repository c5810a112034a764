/** Address that opens the phone's dialler or its mail application; the value comes from the back-end. */
export function contactLink(scheme: 'tel' | 'mailto', value: string): string {
  const target = scheme === 'tel' ? value.replace(/\s/g, '') : value.trim();
  return `${scheme}:${encodeURIComponent(target).replace(/%2B/g, '+').replace(/%40/g, '@')}`;
}
