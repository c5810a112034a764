/*
 * Lists the actions that menuEntries allows for a note and carries out the chosen one. A choice
 * first closes the menu's own window, and what follows depends on the action: the two view actions
 * are handed to whoever opened the menu, while deleting, odometers and editing go on from here.
 * Deleting and editing end in a navigation.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { NavController } from '@ionic/angular/nav-controller';
import { OwnWindow } from '@app/core/overlays/own-window';
import { type MenuAction, menuEntries } from '@app/domain/notes/menu-entries';
import { NoteDeletionService } from '@app/domain/notes/note-deletion.service';
import type { ValeursMenuNote } from '@app/domain/notes/notes.modals';
import { OriginMenu } from '@app/domain/notes/notes.records';
import { OdometersService } from '@app/domain/notes/odometers.service';
import { ReleveCompteurService } from '@app/domain/vehicles/releve-compteur.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** What can be done with a whole note. It closes before anything else happens. */
@Component({
  selector: 'app-menu-note',
  template: `
    <ion-list lines="none">
      @for (entry of entries(); track entry.action) {
        <ion-item button [detail]="false" (click)="choose(entry.action)">
          @if (entry.icon) {
            <ion-icon
              slot="start"
              aria-hidden="true"
              [name]="entry.icon"
              [color]="entry.action === 'delete' ? 'danger' : undefined"
              [class.turned]="entry.action === 'fullscreen'"
            />
          } @else {
            <i slot="start" aria-hidden="true" [class]="entry.qelIcon + ' ' + compteurs.errCompteurColor()"></i>
          }
          <ion-label>{{ entry.label | translate }}</ion-label>
        </ion-item>
      }
    </ion-list>
  `,
  styles: `
    [slot='start'] {
      margin-inline-end: var(--space-4);
      font-size: 22px;
    }
    i:not(.errDanger) {
      color: var(--ion-color-medium);
    }
    .turned {
      transform: rotate(90deg);
    }
  `,
  imports: [IonIcon, IonItem, IonLabel, IonList, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MenuNoteComponent {
  private readonly deletion = inject(NoteDeletionService);
  private readonly nav = inject(NavController);
  private readonly odometers = inject(OdometersService);
  private readonly ownWindow = inject(OwnWindow);
  protected readonly compteurs = inject(ReleveCompteurService);

  readonly values = input.required<ValeursMenuNote>();
  protected readonly entries = computed(() => menuEntries(this.values()));

  /**
   * The close is awaited first, so that the question, the odometers or the next page do not come
   * up while the menu is still closing. An action without a branch below ends with the close.
   */
  protected async choose(action: MenuAction): Promise<void> {
    const isView = action === 'calendaire' || action === 'fullscreen';
    // For calendaire and fullscreen the action itself goes along with the close; for the others
    // that argument is undefined.
    await this.ownWindow.close('', isView ? action : undefined);
    if (action === 'delete') await this.onDeleteNote();
    else if (action === 'compteurs') await this.odometers.open(this.values());
    else if (action === 'edit') await this.onEditNote();
  }

  /**
   * Asks, deletes, then leaves, in this order. A refusal stops before anything is deleted, and a
   * deletion that rejects never reaches the navigation.
   */
  private async onDeleteNote(): Promise<void> {
    if (!(await this.deletion.ask('supNoteEtFraisAsso'))) return;
    await this.deletion.delete(this.values().idNote);
    // A root navigation clears the page stack, so going back does not lead to the deleted note.
    await this.nav.navigateRoot('/expense-saisie/liste-notes/1');
  }

  private async onEditNote(): Promise<void> {
    const { idNote, origin } = this.values();
    // Becomes a part of the path: note 42 opened from DetailNote leads to saisie-note/0/42, from
    // any other origin to saisie-note/1/42.
    const controle = origin === OriginMenu.DetailNote ? 0 : 1;
    await this.nav.navigateForward(`/expense-saisie/saisie-note/${controle}/${idNote}`);
  }
}
