/*
 * Loads one decided note each time the page is entered and shows it through a store provided by
 * the page itself, so each page instance has its own. The toolbar, the badge and the loading work
 * on that store, and a retry from the template runs the same load as an entry does. Choosing an
 * expense writes the reasons of its rejection to storage and then opens the expense's page, whose
 * route carries only ids and a display type.
 */
import { Component, computed, inject, input, numberAttribute } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { NavController } from '@ionic/angular/nav-controller';
import { StorageService } from '@app/core/storage/storage.service';
import { ExpenseControleNotesService } from '@app/domain/approval/expense-controle-notes.service';
import { FormatService } from '@app/domain/format/format.service';
import type { CauseRefus, Frais, FraisControle } from '@app/domain/notes/frais.records';
import { TypeAffichageNote } from '@app/domain/notes/notes.records';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { NoteToolbarComponent } from '@app/ui-kit/notes/note-toolbar.component';
import { EtatNoteFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { ControlledNoteComponent } from './controlled-note.component';
import { ControlledNoteStore } from './controlled-note.store';

/** A note that was decided, with the expenses that were rejected. */
@Component({
  selector: 'app-detail-note-historique',
  template: `
    <ion-header class="ion-no-border">
      <qel-note-toolbar [note]="open.note()" [hasMenu]="false" (back)="onBack()" />
    </ion-header>
    <ion-content>
      <app-controlled-note (retry)="load()" (choose)="onSelectFrais($event)">
        @if (open.note()?.etatNote; as etat) {
          <qel-badge class="ion-padding-horizontal" [text]="etat | qelEtatNoteFormat" [type]="badgeColor()" />
        }
      </app-controlled-note>
    </ion-content>
  `,
  imports: [BadgeComponent, ControlledNoteComponent, EtatNoteFormatPipe, IonContent, IonHeader, NoteToolbarComponent],
  providers: [ControlledNoteStore],
})
export class DetailNoteHistoriquePage {
  private readonly controle = inject(ExpenseControleNotesService);
  private readonly format = inject(FormatService);
  private readonly nav = inject(NavController);
  private readonly storage = inject(StorageService);
  protected readonly open = inject(ControlledNoteStore);

  /**
   * The text "12" becomes the number 12; text that is not numeric becomes NaN.
   */
  readonly idNote = input.required({ transform: numberAttribute });

  /**
   * The assertion holds because the template reads this only inside its check on etatNote, when a
   * note is there. Reading it before the note is loaded would throw.
   */
  protected readonly badgeColor = computed(() => this.format.formatEtatNoteToBadgeColor(this.open.note()!.etatNote));

  /**
   * Ionic keeps a page alive below the ones opened on top of it, so this hook also runs on coming
   * back, where ngOnInit would not.
   */
  ionViewWillEnter(): void {
    this.load();
  }

  ionViewWillLeave(): void {
    this.open.leave();
  }

  protected load(): void {
    void this.open.load(this.idNote(), this.controle.fraisFilter(this.idNote()));
  }

  protected async onBack(): Promise<void> {
    await this.nav.navigateBack('/expense-controle/liste-historique-notes');
  }

  /** The page of the expense reads there why it was rejected. */
  protected async onSelectFrais(frais: Frais): Promise<void> {
    // The cast checks nothing at run time, so the signatories may still be absent; hence the
    // optional chaining below. JSON.stringify drops undefined fields, so whoever reads the entry
    // finds a key missing rather than null.
    const { causeRefus, groupeSignataire, id, signataire, signataireLogged } = frais as FraisControle;
    const cause: CauseRefus = {
      causeRefus,
      groupeSignataire,
      idSignataire: signataire?.id,
      idSignataireLogged: signataireLogged?.id,
      signataireLoggedPrenom: signataireLogged?.prenom,
      signataireLoggedNom: signataireLogged?.nom,
      idFrais: id,
    };
    // Awaited before the navigation, so that the entry is written when the next page opens. There
    // is one key for all expenses: each choice overwrites the one before.
    await this.storage.set('cause-refus', JSON.stringify(cause));
    await this.nav.navigateForward(
      `/expense-saisie/note/${this.idNote()}/frais/${id}/${TypeAffichageNote.NoteHistorique}`,
    );
  }
}
