/*
 * Shows the details of one person and answers whoever opened the window. The person comes from one
 * of two inputs and is looked up by id at the start; the two computed lists follow the loaded
 * value and stay empty while there is none. Selecting closes the window with the person as it was
 * given, not with the details that were loaded.
 */
import { Component, computed, inject, input, type OnInit } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { of } from 'rxjs';
import { type Contact, ContactService } from '@app/domain/people/contact.service';
import { Loaded } from '@app/core/http/loaded';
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

  protected readonly contact = new Loaded<Contact | null>();

  /**
   * A line without text is dropped: when only email1 is filled, the mail row alone remains.
   */
  protected readonly lines = computed(() => {
    const { email1, telephone, portable } = this.contact.value() ?? {};
    return [
      { icon: 'mail', text: email1 },
      { icon: 'call', text: telephone },
      { icon: 'phone-portrait', text: portable },
    ].filter(({ text }) => text);
  });
  /**
   * A block goes when its list is missing, empty or made of empty texts only: [''] is dropped,
   * ['', 'A'] stays with both entries.
   */
  protected readonly blocks = computed(() => {
    const { societe, service, etablissement } = this.contact.value() ?? {};
    const blocks: { title: TextKey; texts?: readonly string[] | null }[] = [
      { title: '0409', texts: societe },
      { title: '1492', texts: service },
      { title: '2245', texts: etablissement },
    ];
    return blocks.filter(({ texts }) => texts?.some(Boolean));
  });

  /**
   * personne wins when both are set; null counts as not set, so invite is tried then as well.
   */
  private get person(): Named | null | undefined {
    return this.personne() ?? this.invite();
  }

  ngOnInit(): void {
    // The inputs have their values only from here on, not yet in the constructor. Without a person
    // no request is made, and the load still gets an answer, null.
    void this.contact.load(this.person ? this.contacts.getInfoContact(this.person.id) : of(null));
  }

  protected onSelect(): void {
    void this.ownWindow.close(this.person);
  }

  protected onClose(): void {
    void this.ownWindow.close();
  }
}
