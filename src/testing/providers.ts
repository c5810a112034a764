import { signal } from '@angular/core';
import { provideIonicAngular } from '@ionic/angular/provide';
import { SCREENS } from '@app/core/overlays/screens';
import { OneWindowService } from '@app/phone/one-window.service';
import { PhotoStoreService } from '@app/phone/photo-store.service';

/** What every test has; none opens the screens that the application provides by name, nor another window or a database. */
export default [
  provideIonicAngular({ useSetInputAPI: true, animated: false }),
  { provide: SCREENS, useValue: {} },
  {
    provide: PhotoStoreService,
    useValue: { all: () => Promise.resolve([]), keep: () => Promise.resolve(), delete: () => Promise.resolve() },
  },
  { provide: OneWindowService, useValue: { isReplaced: signal(false) } },
];
