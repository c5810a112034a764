import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { ContactService } from './contact.service';
import { PopoverService } from '@app/core/overlays/popover.service';
import { type Named, contact } from './people.modals';

export interface ContactCard<T extends Named> {
  /** A person of the directory, or else a guest of the company's own. */
  personne?: T | null;
  invite?: T | null;
  /** Offers to choose the person. */
  select?: boolean;
}

/** The card with the details of a person, which any list of names can open. */
@Injectable({ providedIn: 'root' })
export class ContactCardService {
  private readonly contacts = inject(ContactService);
  private readonly popovers = inject(PopoverService);

  /** Whether the company shows such cards at all. */
  async displayed(): Promise<boolean> {
    try {
      return (await firstValueFrom(this.contacts.displayed())) === true;
    } catch {
      return false;
    }
  }

  /** Resolves with the very person or guest given when the user chose it on the card, else with nothing. */
  async show<T extends Named>(card: ContactCard<T>): Promise<T | undefined> {
    const { data } = await this.popovers.open(contact, card, { cssClass: 'popover-matricule' });
    return (data as T | null | undefined) ?? undefined;
  }
}
