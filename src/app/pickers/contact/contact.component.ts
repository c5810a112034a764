import { Component, computed, inject, input, signal, type OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { firstValueFrom } from 'rxjs';
import { type Contact, ContactService } from '@app/domain/people/contact.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

interface Named {
  readonly id: number;
}

/** The details of a person, in a popover. */
@Component({
  selector: 'app-contact',
  templateUrl: './contact.component.html',
  styleUrl: './contact.component.scss',
  imports: [IonButton, IonIcon, IonSpinner, TranslatePipe],
})
export class ContactComponent implements OnInit {
  private readonly ownWindow = inject(OwnWindow);
  private readonly contacts = inject(ContactService);

  readonly personne = input<Named | null>();
  readonly invite = input<Named | null>();
  readonly select = input(false);

  protected readonly contact = signal<Contact | null>(null);
  protected readonly failed = signal(false);

  protected readonly lines = computed(() => {
    const { email1, telephone, portable } = this.contact() ?? {};
    return [
      { icon: 'mail', text: email1 },
      { icon: 'call', text: telephone },
      { icon: 'phone-portrait', text: portable },
    ].filter(({ text }) => text);
  });
  protected readonly blocks = computed(() => {
    const { societe, service, etablissement } = this.contact() ?? {};
    const blocks: { title: TextKey; texts?: readonly string[] | null }[] = [
      { title: '0409', texts: societe },
      { title: '1492', texts: service },
      { title: '2245', texts: etablissement },
    ];
    return blocks.filter(({ texts }) => texts?.some(Boolean));
  });

  private get person(): Named | null | undefined {
    return this.personne() ?? this.invite();
  }

  async ngOnInit(): Promise<void> {
    try {
      this.contact.set(this.person ? await firstValueFrom(this.contacts.getInfoContact(this.person.id)) : null);
    } catch (error) {
      console.warn('no contact details', error);
    }
    this.failed.set(!this.contact());
  }

  protected onSelect(): void {
    void this.ownWindow.close(this.person);
  }

  protected onClose(): void {
    void this.ownWindow.close();
  }
}
