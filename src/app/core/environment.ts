import { isDevMode } from '@angular/core';
import { appId, build, server } from '../../../capacitor.config.json';

export interface Environment {
  readonly production: boolean;
  /** Address of the company's back-end: chosen at run time, read by every call when it is made. */
  baseUrl: string;
}

export const environment: Environment = {
  production: !isDevMode(),
  baseUrl: '',
};

/** What the maker of the application sets before it is built; its names stand in capacitor.config.json. */
export const settings = {
  /** A company's back-end answers under its code and this domain. */
  companyDomain: 'pelorin.example',
  /** Company codes with an address of their own. "/" is the server that the page came from. */
  reservedCodes: { demo: '/' } as Readonly<Record<string, string>>,
  universalLink: `https://${server.hostname}`,
  applicationId: appId,
  /** Where the stores list the application. */
  stores: {
    android: `https://play.google.com/store/apps/details?id=${appId}`,
    ios: 'https://apps.apple.com/app/id0000000000',
  },
  version: String(build),
  minServerVersion: '7030000',
  supportMailAddress: 'support@pelorin.example',
  /** Takes the place that is looked for at its end. */
  mapSearch: 'https://www.google.com/maps?q=',
  /** The public calculator of the carbon footprint of journeys, shown in a frame. */
  carbonCalculator: 'https://calculator.pelorin.example',
} as const;

/** Address of the back-end that serves a company code. */
export function companyUrl(code: string): string {
  const reserved = Object.hasOwn(settings.reservedCodes, code) ? settings.reservedCodes[code] : undefined;
  if (reserved === undefined) return `https://${encodeURIComponent(code)}.${settings.companyDomain}`;
  return new URL(reserved, window.location.origin).href.replace(/\/$/, '');
}
