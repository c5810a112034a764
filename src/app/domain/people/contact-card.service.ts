import { Injectable, inject } from '@angular/core';
import { PopoverController } from '@ionic/angular/popover-controller';
import { firstValueFrom } from 'rxjs';
import { ContactService } from './contact.service';
import { SCREENS } from '@app/core/overlays/screens';

export interface ContactCard<P, I> {
  /** A person of the directory, or else a guest of the company's own. */
  personne?: P | null;
  invite?: I | null;
  /** Offers to choose the person. */
  select?: boolean;
}

/** The card with the details of a person, which any list of names can open. */
@Injectable({ providedIn: 'root' })
export class ContactCardService {
  private readonly contacts = inject(ContactService);
  private readonly popovers = inject(PopoverController);
  private readonly screens = inject(SCREENS);

  /** Whether the company shows such cards at all. */
  async displayed(): Promise<boolean> {
    try {
      return (await firstValueFrom(this.contacts.displayed())) === true;
    } catch {
      return false;
    }
  }

  /** Resolves with the very person or guest given when the user chose it on the card, else with nothing. */
  async show<P = never, I = never>(card: ContactCard<P, I>): Promise<P | I | undefined> {
    const popover = await this.popovers.create({
      component: await this.screens.contact(),
      componentProps: card,
      cssClass: 'popover-matricule',
    });
    const closing = popover.onWillDismiss<P | I>();
    await popover.present();
    return (await closing).data;
  }

  /** Closes the card; for the card itself. */
  async close(chosen?: unknown): Promise<void> {
    await this.popovers.dismiss(chosen);
  }
}
