import { Component, computed, inject, input, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonDatetime } from '@ionic/angular/ion-datetime';
import dayjs from 'dayjs';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** A calendar, with or without a clock, a month or a clock alone in a small window. The role "select" brings the choice, null for "none". */
@Component({
  selector: 'qel-date-window',
  template: `
    <h2 hidden>{{ (presentation() === 'time' ? 'heure' : 'date') | translate }}</h2>
    <ion-datetime
      size="cover"
      hourCycle="h23"
      [preferWheel]="!hasCalendar()"
      [firstDayOfWeek]="1"
      [locale]="locale"
      [max]="max() ?? farthest"
      [min]="min()"
      [presentation]="presentation()"
      [value]="start()"
    >
      <span slot="time-label">{{ 'heure' | translate }}</span>
    </ion-datetime>
    <footer>
      @if (canClear()) {
        <ion-button fill="clear" color="medium" class="clear" (click)="close(null, 'select')">
          {{ 'vider' | translate }}
        </ion-button>
      }
      <ion-button fill="clear" color="medium" (click)="close(null, 'cancel')">{{ 'annuler' | translate }}</ion-button>
      <ion-button fill="clear" (click)="done()">{{ doneText() | translate }}</ion-button>
    </footer>
  `,
  styles: `
    ion-datetime {
      --background: var(--color-surface);
      --wheel-fade-background-rgb: var(--ion-color-white-rgb);
    }
    footer {
      display: flex;
      justify-content: flex-end;
      padding: 0 var(--space-2) var(--space-2);
    }
    .clear {
      margin-inline-end: auto;
    }
  `,
  imports: [IonButton, IonDatetime, TranslatePipe],
})
export class DateWindowComponent {
  private readonly ownWindow = inject(OwnWindow);
  private readonly calendar = viewChild.required(IonDatetime);

  readonly presentation = input.required<'date' | 'date-time' | 'month-year' | 'time'>();
  readonly value = input<string | null>();
  readonly min = input<string>();
  readonly max = input<string>();
  readonly canClear = input(false);
  readonly doneText = input<TextKey>('done');

  protected readonly hasCalendar = computed(() => this.presentation().startsWith('date'));
  /** A calendar on which nobody has chosen anything would confirm no day at all. */
  protected readonly start = computed(
    () => this.value() ?? dayjs().format(this.presentation() === 'date' ? 'YYYY-MM-DD' : 'YYYY-MM-DDTHH:mm'),
  );

  /** Without an end the toolkit offers no year after the present one. */
  protected readonly farthest = dayjs().add(10, 'year').endOf('year').format('YYYY-MM-DD');
  protected readonly locale = dayjs.locale();

  protected async done(): Promise<void> {
    // Takes what the wheels show, also when nobody turned them.
    await this.calendar().confirm();
    const value = this.calendar().value as string | null | undefined;
    await this.close(value, value ? 'select' : 'cancel');
  }

  protected close(data: string | null | undefined, role: string): Promise<void> {
    return this.ownWindow.close(data, role);
  }
}
