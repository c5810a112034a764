import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';

export type PhoneFeature = 'camera' | 'photos' | 'files';
/** "limited" is the answer of a user who shows only some of his photos. */
export type PermissionAnswer = 'prompt' | 'prompt-with-rationale' | 'granted' | 'denied' | 'limited';

/** What the user lets the application reach. */
@Injectable({ providedIn: 'root' })
export class PhonePermissionsService {
  async state(feature: PhoneFeature): Promise<PermissionAnswer> {
    if (!Capacitor.isNativePlatform()) return browserState(feature);
    if (feature === 'files') {
      const { Filesystem } = await import('@capacitor/filesystem');
      return (await Filesystem.checkPermissions()).publicStorage;
    }
    const { Camera } = await import('@capacitor/camera');
    return (await Camera.checkPermissions())[feature];
  }

  async ask(feature: PhoneFeature): Promise<PermissionAnswer> {
    if (!Capacitor.isNativePlatform()) return browserState(feature);
    if (feature === 'files') {
      const { Filesystem } = await import('@capacitor/filesystem');
      return (await Filesystem.requestPermissions()).publicStorage;
    }
    const { Camera } = await import('@capacitor/camera');
    return (await Camera.requestPermissions({ permissions: [feature] }))[feature];
  }
}

/**
 * A browser asks by itself when the camera starts, and its file window is the user's consent. Only a camera that he
 * has barred from this site stays shut.
 */
async function browserState(feature: PhoneFeature): Promise<PermissionAnswer> {
  if (feature !== 'camera') return 'granted';
  try {
    const { state } = await navigator.permissions.query({ name: 'camera' });
    return state === 'denied' ? 'denied' : 'granted';
  } catch {
    // Not every browser tells.
    return 'granted';
  }
}
