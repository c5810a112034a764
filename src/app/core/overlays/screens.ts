import { InjectionToken } from '@angular/core';
import type { Screen } from './modal-key';

/** The modal screens by the names of their keys: they live above the core, so the application hands them in. */
export const SCREENS = new InjectionToken<Readonly<Record<string, Screen>>>('modal screens');
