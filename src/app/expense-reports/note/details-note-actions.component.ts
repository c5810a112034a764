/*
 * Draws the add menu of a note from a fixed table, leaving out the ways that the user or the note
 * does not allow, and emits the chosen one without acting on it. What is hidden comes partly from
 * inputs and partly from two requests made at the start; since these end up in signals, the menu
 * is worked out again when an answer arrives.
 */
import {
  ChangeDetectionStrategy,
  Component,
  type OnInit,
  computed,
  inject,
  input,
  output,
  signal,
} from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import type { TextKey } from '@app/core/texts/text-key';
import { HomeService } from '@app/domain/home/home.service';
import type { Pastilles } from '@app/domain/notes/notes.records';
import { PerdiemService } from '@app/domain/per-diem/perdiem.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AddMenuComponent } from '@app/ui-kit/widgets/add-menu.component';
import { RoundButtonComponent } from '@app/ui-kit/widgets/round-button.component';

/** Where a new expense comes from. */
export type NewFrais =
  'photo' | 'fraisCarte' | 'justificatif' | 'empty' | 'perdiem' | 'refuses' | 'trajets' | 'indemKilo';

/**
 * The name ends up as data-cy, by which tests find the button. The count names the field of
 * Pastilles shown as a badge; a way without it has none.
 */
interface Way {
  readonly from: NewFrais;
  readonly label: TextKey;
  readonly name: string;
  readonly icon?: string;
  readonly qelIcon?: string;
  readonly count?: keyof Pastilles;
}

/**
 * The order here is the order in the menu. The from values must stay unique, because the template
 * tracks the buttons by them.
 */
const WAYS: readonly Way[] = [
  { from: 'photo', label: 'slctPhoto', name: 'btnPhoto', icon: 'camera' },
  { from: 'fraisCarte', label: 'slctFraisCartes', name: 'btnFraisCarte', icon: 'card', count: 'nbFraisCarte' },
  { from: 'justificatif', label: 'mesJustificatifs', name: 'btnBibliotheque', icon: 'image', count: 'nbJustificatifs' },
  { from: 'empty', label: 'saisieManuelle', name: 'btnSansJustif', icon: 'add-circle' },
  { from: 'perdiem', label: 'perdiem', name: 'btnPerdiem', qelIcon: 'zmdi zmdi-calendar-alt' },
  { from: 'refuses', label: 'fraisRefuses', name: 'btnFraisRefuses', icon: 'repeat-outline', count: 'nbFraisRefuse' },
  {
    from: 'trajets',
    label: 'trajetsMultiples',
    name: 'btnTrajetsMultiples',
    qelIcon: 'qel qel-add_road_black_24dp',
  },
  { from: 'indemKilo', label: 'indemKilo', name: 'btnIndemKilo', icon: 'car' },
];

/** The button that adds an expense to a note, and the ways it offers. */
@Component({
  selector: 'qel-details-note-actions',
  template: `
    <qel-add-menu heading="ajouterUnFrais">
      <ng-template>
        @for (way of ways(); track way.from) {
          <qel-round-button
            [attr.data-cy]="way.name"
            [icon]="way.icon"
            [qelIcon]="way.qelIcon"
            [label]="way.label | translate"
            [pastille]="way.count && pastilles()?.[way.count]"
            (click)="createFraisFrom.emit(way.from)"
          />
        }
      </ng-template>
    </qel-add-menu>
  `,
  styles: ':host { display: contents; }',
  imports: [AddMenuComponent, RoundButtonComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class DetailsNoteActionsComponent implements OnInit {
  private readonly home = inject(HomeService);
  private readonly perdiems = inject(PerdiemService);
  private readonly user = inject(ContextService).user;

  /** Null until they have been counted. */
  readonly pastilles = input.required<Pastilles | null>();
  readonly autoriserPerDiem = input.required<boolean>();
  readonly assistantTrajet = input.required<boolean>();
  readonly hasFraisKm = input.required<boolean>();

  readonly createFraisFrom = output<NewFrais>();

  /**
   * Both start at the value that hides their entry, so nothing is offered before its answer has
   * come.
   */
  private readonly cards = signal(0);
  private readonly perdiem = signal(false);

  protected readonly ways = computed(() => {
    // A way without a key here is undefined, hence not hidden: justificatif, empty and refuses are
    // in the menu whatever the rest says. With no cards, no per diem, both note inputs false and
    // no accesHomologacion, the menu holds photo, justificatif, empty and refuses.
    const isHidden: Partial<Record<NewFrais, boolean>> = {
      photo: !!this.user()?.utilisateur?.accesHomologacion,
      fraisCarte: !this.cards(),
      perdiem: !this.perdiem(),
      trajets: !this.assistantTrajet(),
      indemKilo: !this.hasFraisKm(),
    };
    return WAYS.filter(({ from }) => !isHidden[from]);
  });

  /**
   * Runs here and not in the constructor because autoriserPerDiem is a required input, which
   * cannot be read before Angular has set it.
   */
  ngOnInit(): void {
    // Each answer shows its own entry; a failed one leaves it hidden.
    this.home.getHome().subscribe({ next: ({ nbCartes }) => this.cards.set(nbCartes), error: console.warn });
    this.perdiems.isPerdiem().subscribe({
      // Takes both: exactly true from the service and the permission of the note. Either one
      // missing keeps the entry hidden.
      next: (isOffered) => this.perdiem.set(isOffered === true && this.autoriserPerDiem()),
      error: console.warn,
    });
  }
}
