/*
 * The offline page is imported directly, so opening it fetches no further code.
 */
import type { Routes } from '@angular/router';
import { InformationOfflinePage } from './information-offline.page';

export default [{ path: 'information-offline', component: InformationOfflinePage }] satisfies Routes;
