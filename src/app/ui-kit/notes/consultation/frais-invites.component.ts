/*
 * Sorts the guests of an expense by type and lists each group under a heading with its number. The
 * GROUPS table says which types belong together, how the heading reads and how a guest is written;
 * the component pairs each entry with its guests and drops the entries that have none. A guest
 * whose type is in no entry is not listed. Contact buttons stand beside colleagues only, once the
 * card service has answered that cards are displayed.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import type { TextKey } from '@app/core/texts/text-key';
import { type Invite, TypeInvite } from '@app/domain/expense-form/invites.records';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import { nomPrenom } from '@app/domain/people/nom-prenom';
import { TranslateOneOrManyPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ContactButtonComponent } from '@app/ui-kit/widgets/contact-button.component';

/**
 * One entry of GROUPS. The template tracks the groups by "one", so that key must differ between
 * entries.
 */
interface Group {
  readonly one: TextKey;
  readonly many: TextKey;
  readonly types: readonly number[];
  /** The company may show their contact cards. */
  readonly areColleagues?: boolean;
  /**
   * The template passes the translated word for an unknown person as second argument; only the
   * health professionals make use of it.
   */
  readonly text: (invite: Invite, unknown: string) => string;
}

/**
 * Starts with a space, so that the result can be appended to a name as it is, and is empty when no
 * text is present. "Acme" and null give " (Acme)", "Acme" and "Buyer" give " (Acme / Buyer)".
 */
const inBrackets = (...texts: (string | null | undefined)[]) => {
  const present = texts.filter(Boolean);
  return present.length ? ` (${present.join(' / ')})` : '';
};

/**
 * The order here is the order on the page. A type listed in two entries would show its guests
 * twice.
 */
const GROUPS: readonly Group[] = [
  {
    one: 'invitesInternesSingle',
    many: 'invitesInternes',
    types: [TypeInvite.Interne],
    areColleagues: true,
    text: ({ nom }) => nom,
  },
  {
    one: 'invitesExternesSingle',
    many: 'invitesExternes',
    types: [TypeInvite.Externe],
    // The position appears only together with a company: without societe, fonction is left out
    // too.
    text: (invite) => nomPrenom(invite) + (invite.societe ? inBrackets(invite.societe, invite.fonction) : ''),
  },
  {
    one: 'professionnelDeSanteSingle',
    many: 'professionnelDeSante',
    // 4 for those whom the directory does not know.
    types: [TypeInvite.PS, 4],
    // The brackets around the name and its fallback are needed because + binds tighter than ||;
    // without them a guest with a name would lose his profession and number. A nameless guest with
    // profession "Nurse" and number "123" reads as the unknown text followed by " - Nurse (123)".
    text: (invite, unknown) =>
      (nomPrenom(invite) || unknown) +
      (invite.profession ? ` - ${invite.profession}` : '') +
      inBrackets(invite.numRPPS),
  },
];

/** Who was invited: colleagues, whose contact cards open, people from outside and health professionals. */
@Component({
  selector: 'qel-frais-invites',
  template: `
    <h3>{{ 'listeDesInvites' | translate }}</h3>
    @for (group of groups(); track group.one) {
      <h4 class="muted">
        <ion-icon name="people" aria-hidden="true" />
        {{ group.invites.length }} {{ group.invites.length | translateOneOrMany: group.one : group.many }}
      </h4>
      <ul>
        @for (invite of group.invites; track $index) {
          <li>
            <span>{{ group.text(invite, 'unknow' | translate) }}</span>
            @if (displayed() && group.areColleagues) {
              <qel-contact-button (click)="onContactInvite(invite)" />
            }
          </li>
        }
      </ul>
    }
  `,
  styleUrl: './frais-invites.component.scss',
  imports: [ContactButtonComponent, IonIcon, TranslateOneOrManyPipe, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisInvitesComponent {
  readonly invites = input.required<readonly Invite[]>();

  private readonly cards = inject(ContactCardService);

  /** The company shows contact cards. */
  protected readonly displayed = signal(false);
  /**
   * Copies each entry and adds its guests, so the shared table stays unchanged. Guests keep their
   * entered order within a group.
   */
  protected readonly groups = computed(() =>
    GROUPS.map((group) => ({
      ...group,
      invites: this.invites().filter(({ typeInvite }) => group.types.includes(typeInvite)),
    })).filter(({ invites }) => invites.length),
  );

  /**
   * The answer comes later, so the list is first drawn without buttons; setting the signal then
   * refreshes the OnPush view.
   */
  constructor() {
    void this.cards.displayed().then((isDisplayed) => this.displayed.set(isDisplayed));
  }

  protected onContactInvite(invite: Invite): void {
    void this.cards.show({ invite, select: false });
  }
}
