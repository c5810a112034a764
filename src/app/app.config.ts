import { LocationStrategy } from '@angular/common';
import { HTTP_INTERCEPTORS, provideHttpClient, withInterceptorsFromDi } from '@angular/common/http';
import { ApplicationConfig, provideBrowserGlobalErrorListeners, provideZonelessChangeDetection } from '@angular/core';
import {
  RouteReuseStrategy,
  provideRouter,
  withComponentInputBinding,
  withDisabledInitialNavigation,
  withPreloading,
  withRouterConfig,
} from '@angular/router';
import { provideServiceWorker } from '@angular/service-worker';
import { IonicRouteStrategy } from '@ionic/angular/ionic-route-strategy';
import { provideIonicAngular } from '@ionic/angular/provide';
import { routes } from './app.routes';
import { environment } from './core/environment';
import { OverlayHistory } from './core/overlays/overlay-history';
import { SCREENS } from './core/overlays/screens';
import { HttpErrorInterceptor } from './core/session/http-error.interceptor';
import { IdlePreloading } from './idle-preloading';
import { isInstalledApp } from './phone/device.service';
import { screens } from './screens';

export const appConfig: ApplicationConfig = {
  providers: [
    provideBrowserGlobalErrorListeners(),
    provideZonelessChangeDetection(),
    provideIonicAngular({
      // One look on every phone.
      mode: 'md',
      animated: !window.matchMedia('(prefers-reduced-motion: reduce)').matches,
      useSetInputAPI: true,
      hardwareBackButton: false,
      // Alerts and toasts may hold markup; the toolkit goes on sanitising it.
      innerHTMLTemplatesEnabled: true,
    }),
    { provide: RouteReuseStrategy, useClass: IonicRouteStrategy },
    provideHttpClient(withInterceptorsFromDi()),
    { provide: HTTP_INTERCEPTORS, useClass: HttpErrorInterceptor, multi: true },
    // The launch decides on the first page.
    provideRouter(
      routes,
      withDisabledInitialNavigation(),
      withComponentInputBinding(),
      withPreloading(IdlePreloading),
      withRouterConfig({ onSameUrlNavigation: 'reload' }),
    ),
    { provide: LocationStrategy, useClass: OverlayHistory },
    // A phone has the pages of the installed version: an older one kept beside them would come first after an update.
    provideServiceWorker('ngsw-worker.js', { enabled: environment.production && !isInstalledApp }),
    { provide: SCREENS, useValue: screens },
  ],
};
