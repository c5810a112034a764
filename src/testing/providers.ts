import { provideIonicAngular } from '@ionic/angular/provide';
import { SCREENS } from '@app/core/overlays/screens';

/** What every test has; none opens the screens that the application provides by name. */
export default [provideIonicAngular({ useSetInputAPI: true, animated: false }), { provide: SCREENS, useValue: {} }];
