/*
 * Leads the user through the pages of choosing a guest and closes the window with the result. One
 * signal holds the current page, and the title and the segment follow from it. The search store is
 * provided here, so the lists and forms below share its criteria and used guests, and they keep
 * them while pages come and go. Whichever page yields a guest, it ends in onSelectInvite, while
 * onBack walks the pages in reverse and cancels from the first ones.
 */
import { Component, type OnInit, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Invite, TypeInvite } from '@app/domain/expense-form/invites.records';
import { ActionService } from '@app/core/overlays/action.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { TextKey } from '@app/core/texts/text-key';
import type { InvitesConfig } from '@app/domain/expense-form/champs.records';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ArrowKeysDirective } from '../parts/arrow-keys.directive';
import { PickerHeaderComponent } from '../parts/picker-header.component';
import { hasErrors, withErrors } from '../professionals/criteria';
import { CriteriaFormComponent } from '../professionals/criteria-form.component';
import { SaveProfessionalService } from '../professionals/save-professional.service';
import { ExternalGuestComponent } from './external-guest.component';
import { GuestListComponent } from './guest-list.component';
import { ProfessionalListComponent } from './professional-list.component';
import { ProfessionalResultsComponent } from './professional-results.component';
import { ProfessionalSearchStore } from './professional-search.store';
import { RefineSearchComponent } from './refine-search.component';

/**
 * The order matters: the segment may show on pages up to and including SelectPS, so a new page's
 * position decides whether it can have one.
 */
enum TypePage {
  SelectInterExterne,
  SaisieExterne,
  SelectPS,
  AffinerRecherche,
  ResultAffinerRecherche,
  SaisiePSNonRef,
}

/**
 * The Record type makes the compiler demand a title for each page.
 */
const TITLES: Readonly<Record<TypePage, TextKey>> = {
  [TypePage.SelectInterExterne]: 'selectionInvites',
  [TypePage.SaisieExterne]: 'selectionInvites',
  [TypePage.SelectPS]: 'selectionInvites',
  [TypePage.AffinerRecherche]: 'affinerLaRecherche',
  [TypePage.ResultAffinerRecherche]: 'resultatDeLaRecherche',
  [TypePage.SaisiePSNonRef]: 'ajoutPSNonRef',
};

/**
 * The order is that of the segment, and the first kind that the configuration allows is the one
 * selected at the start. Each name is the key looked up in the configuration.
 */
const KINDS: readonly { type: TypeInvite; name: 'interne' | 'externe' | 'profSante'; label: TextKey }[] = [
  { type: TypeInvite.Interne, name: 'interne', label: 'internes' },
  { type: TypeInvite.Externe, name: 'externe', label: 'externes' },
  { type: TypeInvite.PS, name: 'profSante', label: 'profDeSantAbrev' },
];

/** A guest of an expense: a colleague, somebody from outside or a health professional. */
@Component({
  selector: 'app-pick-invite',
  templateUrl: './pick-invite.component.html',
  styles: `
    ion-segment {
      width: auto;
      margin: var(--space-1) var(--space-4) var(--space-3);
    }
  `,
  imports: [
    CriteriaFormComponent,
    ExternalGuestComponent,
    GuestListComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    IonToolbar,
    PickerHeaderComponent,
    ProfessionalListComponent,
    ProfessionalResultsComponent,
    RefineSearchComponent,
    TranslatePipe,
  ],
  hostDirectives: [ArrowKeysDirective],
  providers: [ProfessionalSearchStore],
})
export class PickInviteComponent implements OnInit {
  private readonly actions = inject(ActionService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly professionals = inject(SaveProfessionalService);
  protected readonly search = inject(ProfessionalSearchStore);

  readonly config = input<Partial<InvitesConfig>>();
  readonly editControle = input(false);

  protected readonly TypeInvite = TypeInvite;
  protected readonly TypePage = TypePage;
  protected readonly typeInvite = signal(TypeInvite.Aucun);
  protected readonly typePage = signal(TypePage.SelectPS);
  /**
   * Kept here because the guest list is replaced while a guest is typed by hand; its text must
   * survive until the user comes back.
   */
  protected readonly searchValueInterneExterne = signal('');
  protected readonly title = computed(() => TITLES[this.typePage()]);
  /**
   * Without a configuration no kind passes the filter and the list is empty.
   */
  protected readonly kinds = computed(() => KINDS.filter(({ name }) => this.config()?.[name]));
  /**
   * With a single kind there is nothing to switch between.
   */
  protected readonly hasSegment = computed(() => this.kinds().length > 1 && this.typePage() <= TypePage.SelectPS);

  ngOnInit(): void {
    // Set before the child components start, since the professional list filters by it as soon as
    // its data arrives.
    this.search.used = this.config()?.value?.invites ?? [];
    // With no kind allowed this falls back to Aucun, which selectType puts on the SelectPS page.
    this.selectType(this.kinds()[0]?.type ?? TypeInvite.Aucun);
  }

  /**
   * Starts the chosen kind afresh: criteria and text of the previous kind are dropped, so a name
   * typed for colleagues is not searched for among external guests.
   */
  protected selectType(type: TypeInvite): void {
    this.search.reinitRechercheAvanceePS();
    this.searchValueInterneExterne.set('');
    this.typeInvite.set(type);
    const isListed = type === TypeInvite.Interne || type === TypeInvite.Externe;
    this.typePage.set(isListed ? TypePage.SelectInterExterne : TypePage.SelectPS);
  }

  protected async goToAffinerRecherchePS(): Promise<void> {
    // The page changes only after the store has opened. If that fails, the user stays on the
    // current page.
    await this.actions.run(async () => {
      await this.search.open();
      this.typePage.set(TypePage.AffinerRecherche);
    }, 'listeNonChargee');
  }

  protected async onSaveSaisiePSNonRef(): Promise<void> {
    // Writes the errors into the shared criteria first, so that the form can show them and the
    // check below sees the current state.
    this.search.rechercheAvanceePS.update(withErrors);
    if (hasErrors(this.search.rechercheAvanceePS())) return;
    // The saved professional takes the same way out as one picked from a list.
    await this.professionals.save(this.search.rechercheAvanceePS(), (saved) => this.onSelectInvite(saved));
  }

  protected async onSelectInvite(invite: Invite): Promise<void> {
    await this.ownWindow.close(invite, 'select');
  }

  /**
   * Goes one step back inside the picker; on the two selection pages it closes the window without
   * a guest.
   */
  protected onBack(): void {
    switch (this.typePage()) {
      case TypePage.SaisieExterne:
        this.typePage.set(TypePage.SelectInterExterne);
        break;
      case TypePage.AffinerRecherche:
        // Leaving the refined search for the list discards its criteria, whereas coming back from
        // the results keeps them for another try.
        this.search.reinitRechercheAvanceePS();
        this.typePage.set(TypePage.SelectPS);
        break;
      case TypePage.SaisiePSNonRef:
        this.typePage.set(TypePage.AffinerRecherche);
        this.search.refine();
        break;
      case TypePage.ResultAffinerRecherche:
        this.typePage.set(TypePage.AffinerRecherche);
        break;
      default:
        void this.ownWindow.close(null, 'cancel');
    }
  }
}
