import { Injectable } from '@angular/core';
import { Preferences } from '@capacitor/preferences';

/** Plain settings of the device. They outlive a log-out, unlike what the application stores for a user. */
@Injectable({ providedIn: 'root' })
export class PreferencesService {
  async get(key: string): Promise<string | null> {
    return (await Preferences.get({ key })).value;
  }

  set(key: string, value: string): Promise<void> {
    return Preferences.set({ key, value });
  }
}
