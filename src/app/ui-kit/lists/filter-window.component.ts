/*
 * Shows one row per criterion: a choice opens a picker, anything else is a numeric text field.
 * Both kinds end in the same write, which puts a changed copy into the two-way bound filter, so
 * the parent has each change at once and not only when the button applies. The way back, the reset
 * and the button merely emit; emptying or applying the filter is left to whoever listens.
 */
import { ChangeDetectionStrategy, Component, inject, input, model, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslateService } from '@app/core/texts/translate.service';
import type { PickerEntry } from '@app/domain/picking/picker-entry';
import { PickerService } from '@app/domain/picking/picker.service';
import { SubmitFooterComponent } from '../approval/submit-footer.component';
import { ChoiceRowComponent } from '../forms/choice-row.component';
import { TextRowComponent } from '../forms/text-row.component';
import { BandeauTravaillerPourComponent } from '../navigation/bandeau/bandeau-travailler-pour.component';
import { TranslatePipe } from '../pipes/translate.pipe';
import { BackToolbarComponent } from '../widgets/back-toolbar.component';

/** What the user chooses from a list, or none of it: its member is null then. */
interface Choice<F, Name extends keyof F> {
  name: Name;
  label: TextKey;
  /** The title of the choice of none comes as a text key. */
  entry: () => Omit<PickerEntry<NonNullable<F[Name]>>, 'optionalTitle'> & { optionalTitle: TextKey };
  /**
   * Not called for null or undefined. An empty result reads as nothing chosen: the row then shows
   * the muted prompt.
   */
  text: (chosen: NonNullable<F[Name]>) => string;
}

/** What the user types: the number of a note or of a trip. */
interface Entry<F, Name extends keyof F> {
  name: Name;
  label: TextKey;
  /**
   * Gets an empty string when the field is cleared, and has to turn that into the member's value
   * for no entry.
   */
  read: (typed: string) => F[Name];
}

/** A row of the window, for one member of the filter. */
export type Criterion<F> = { [Name in keyof F]-?: Choice<F, Name> | Entry<F, Name> }[keyof F];

/**
 * The window that narrows a list: the way back, which changes nothing, a reset, and the button that applies. It changes
 * copies of the filter, never the record that it was given. Switches and chips of the screen stand above its rows.
 */
@Component({
  selector: 'qel-filter-window',
  template: `
    <ion-header>
      <qel-back-toolbar [text]="heading() | translate" (back)="back.emit()">
        <ion-buttons slot="end">
          <ion-button (click)="cleared.emit()">{{ 'mnacReinitialiser' | translate }}</ion-button>
        </ion-buttons>
      </qel-back-toolbar>
    </ion-header>

    <ion-content>
      <qel-bandeau-travailler-pour />
      <ng-content />
      @for (criterion of criteria(); track criterion.name) {
        @if (isChoice(criterion)) {
          <qel-choice-row
            [field]="{ libelleField: criterion.label | translate }"
            [text]="textOf(criterion) || ('mnacSelectionner' | translate)"
            [class.none]="!textOf(criterion)"
            (choose)="choose(criterion)"
          />
        } @else {
          <qel-text-row
            keyboard="numeric"
            canClear
            [field]="{ libelleField: criterion.label | translate }"
            [text]="typedIn(criterion)"
            (textChange)="type(criterion, $event)"
          />
        }
      }
    </ion-content>

    <qel-submit-footer
      text="mnacAppliquer"
      icon="checkmark-circle-outline"
      [disabled]="!canApply()"
      (next)="applied.emit()"
    />
  `,
  styles: `
    :host {
      display: contents;
    }
    .field-row {
      margin-inline: var(--space-4);
    }
    .none {
      --color-text: var(--color-text-muted);
    }
  `,
  imports: [
    BackToolbarComponent,
    BandeauTravaillerPourComponent,
    ChoiceRowComponent,
    IonButton,
    IonButtons,
    IonContent,
    IonHeader,
    SubmitFooterComponent,
    TextRowComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FilterWindowComponent<F extends object> {
  private readonly pickers = inject(PickerService);
  private readonly translate = inject(TranslateService);

  readonly heading = input<TextKey>('filtrer');
  /**
   * Rows are tracked by name, so a name should come only once.
   */
  readonly criteria = input<readonly Criterion<F>[]>([]);
  readonly filter = model.required<F>();
  /**
   * Holds back the button in the footer only; the way back and the reset stay usable.
   */
  readonly canApply = input(true);

  readonly back = output();
  readonly cleared = output();
  readonly applied = output();

  protected isChoice(criterion: Criterion<F>): criterion is Choice<F, keyof F> {
    return 'entry' in criterion;
  }

  protected textOf({ name, text }: Choice<F, keyof F>): string {
    // The loose comparison also catches undefined, while 0 or false still count as chosen and
    // reach the criterion's own text.
    const chosen = this.filter()[name];
    return chosen == null ? '' : text(chosen);
  }

  protected async choose({ entry, name }: Choice<F, keyof F>): Promise<void> {
    // The title is taken out of the rest because it is still a key: spread below, it would
    // overwrite its translation.
    const { optionalTitle, ...rest } = entry();
    // These defaults stand before the spread, so an entry that brings its own value or last
    // replaces them.
    const { data, role } = await this.pickers.openPicker({
      value: null,
      last: [],
      optional: true,
      optionalTitle: this.translate.translate(optionalTitle),
      ...rest,
    });
    // Closing the picker with another role leaves the filter alone. Selecting without data stores
    // null, the choice of none.
    if (role === 'select') this.set(name, (data ?? null) as F[keyof F]);
  }

  protected typedIn({ name }: Criterion<F>): string {
    // A stored 0 is shown as "0"; only null and undefined leave the field empty.
    return String(this.filter()[name] ?? '');
  }

  protected type(criterion: Criterion<F>, text?: string | null): void {
    // The check narrows the type, as the template may pass either kind; a null text is read as an
    // empty one.
    if ('read' in criterion) this.set(criterion.name, criterion.read(text ?? ''));
  }

  private set(name: keyof F, value: F[keyof F]): void {
    // A new object is needed: a signal given the same reference again tells nobody. The copy is
    // shallow, so nested values remain shared with the old filter.
    this.filter.update((filter) => ({ ...filter, [name]: value }));
  }
}
