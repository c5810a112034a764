import type { InfoVersion } from './login.records';

/** What the version page shows; 1 shows nothing, the application may go on. */
export type VersionCode = 0 | 1 | 2 | 3 | 4 | 5;

const OF_THE_LATEST: ReadonlyMap<number, VersionCode> = new Map([
  [1, 1],
  [2, 2],
  [3, 3],
  [4, 5],
]);

const whole = (version: number | string | null): number => Number.parseInt(String(version), 10);

/** Whether this application and the company's back-end can work together. */
export function versionCode(
  info: InfoVersion,
  numVersion: string | null,
  minSupportedServerVersion: string | null,
): VersionCode {
  const { statusClient, statusLatest } = info;
  if (whole(info.currentVersionServer) < whole(minSupportedServerVersion)) return 2;
  if (whole(numVersion) >= whole(info.latestVersionStore)) {
    return OF_THE_LATEST.get(statusClient) ?? 0;
  }
  if (statusClient === 1 && (statusLatest === 2 || statusLatest === 3)) return 1;
  if (statusClient === 1 && statusLatest === 1) return 4;
  if (statusClient > 1 && statusLatest > 1) return 2;
  if ((statusClient === 2 || statusClient === 3) && statusLatest === 1) return 3;
  return 0;
}
