import { bootstrapApplication } from '@angular/platform-browser';
import { setAssetPath } from 'ionicons/components';
import { RootComponent } from './app/app';
import { appConfig } from './app/app.config';

// Icons are fetched by name, from the folder "svg".
setAssetPath(document.baseURI);

bootstrapApplication(RootComponent, appConfig).catch((error: unknown) => console.error(error));
