import { Injectable, inject } from '@angular/core';
import { PopoverController } from '@ionic/angular/popover-controller';
import type { PopoverOptions } from '@ionic/angular';
import { ScreenOpener } from './screen-opener';

/** Small menus and cards over the page. With the tap as "event" they hang on what was tapped. */
@Injectable({ providedIn: 'root' })
export class PopoverService extends ScreenOpener<Omit<PopoverOptions, 'component' | 'componentProps'>> {
  protected readonly controller = inject(PopoverController);
}
