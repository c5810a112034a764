import { bootstrapApplication } from '@angular/platform-browser';
import { setAssetPath } from '@ionic/core/components';
import { setAssetPath as setIconPath } from 'ionicons/components';
import { RootComponent } from './app/app';
import { appConfig } from './app/app.config';

// Icons are fetched by name, from the folder "svg". Both packages bring the element that does it; the first one wins.
setAssetPath(document.baseURI);
setIconPath(document.baseURI);

bootstrapApplication(RootComponent, appConfig).catch((error: unknown) => console.error(error));
