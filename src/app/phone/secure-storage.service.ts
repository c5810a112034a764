import { Injectable } from '@angular/core';
import { SecureStorage } from '@aparajita/capacitor-secure-storage';
import { Capacitor } from '@capacitor/core';

const PREFIX = 'capacitor-storage_';

/**
 * Key chain of the phone; a browser keeps the values in its local storage. The plug-in would do the same there, once it
 * has fetched two more files, for which every start would wait.
 */
@Injectable({ providedIn: 'root' })
export class SecureStorageService {
  private readonly isPhone = Capacitor.isNativePlatform();

  async get(key: string): Promise<string | null> {
    return this.isPhone ? SecureStorage.getItem(key) : localStorage.getItem(PREFIX + key);
  }

  async set(key: string, value: string): Promise<void> {
    if (this.isPhone) await SecureStorage.setItem(key, value);
    else localStorage.setItem(PREFIX + key, value);
  }

  async remove(key: string): Promise<void> {
    if (this.isPhone) await SecureStorage.removeItem(key);
    else localStorage.removeItem(PREFIX + key);
  }

  async keys(): Promise<string[]> {
    if (this.isPhone) return SecureStorage.keys();
    const keys = Object.keys(localStorage).filter((key) => key.startsWith(PREFIX));
    return keys.map((key) => key.slice(PREFIX.length));
  }
}
