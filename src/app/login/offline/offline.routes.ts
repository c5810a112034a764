import type { Routes } from '@angular/router';
import { InformationOfflinePage } from './information-offline.page';

// Comes with the route, in one piece: without a network nothing more can be fetched.
export default [{ path: 'information-offline', component: InformationOfflinePage }] satisfies Routes;
