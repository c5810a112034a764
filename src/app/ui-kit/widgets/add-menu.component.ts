import {
  ChangeDetectionStrategy,
  Component,
  ElementRef,
  TemplateRef,
  contentChild,
  inject,
  input,
  signal,
} from '@angular/core';
import { NgTemplateOutlet } from '@angular/common';
import { IonIcon } from '@ionic/angular/ion-icon';
import { OpenOverlaysService, type Overlay } from '@app/core/overlays/open-overlays.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/**
 * The round button over the foot of a page that unfolds the ways to add something: the round buttons of the ng-template
 * between its tags. A tap on any of them folds it up. Stands in the slot "fixed" of an ion-content.
 */
@Component({
  selector: 'qel-add-menu',
  template: `
    @if (isOpen()) {
      <div class="veil" (click)="dismiss()"></div>
      <div class="panel" (click)="dismiss()">
        <h2>{{ heading() | translate }}</h2>
        <ng-container [ngTemplateOutlet]="ways()" />
      </div>
    }
    <button
      type="button"
      class="toggle"
      [disabled]="disabled()"
      [attr.aria-label]="heading() | translate"
      [attr.aria-expanded]="isOpen()"
      (click)="isOpen() ? dismiss() : open()"
    >
      <ion-icon [name]="isOpen() ? 'close' : 'add-circle'" aria-hidden="true" />
    </button>
  `,
  styleUrl: './add-menu.component.scss',
  imports: [IonIcon, NgTemplateOutlet, TranslatePipe],
  host: { '(keydown.escape)': 'dismiss()' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class AddMenuComponent implements Overlay {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly overlays = inject(OpenOverlaysService);

  readonly heading = input.required<TextKey>();
  readonly disabled = input(false);

  protected readonly ways = contentChild.required(TemplateRef);
  protected readonly isOpen = signal(false);

  /** The way back closes it, as it does a window. */
  readonly backdropDismiss = true;
  get isConnected(): boolean {
    return this.host.isConnected;
  }

  protected open(): void {
    this.isOpen.set(true);
    this.overlays.opened(this);
  }

  dismiss(): Promise<boolean> {
    const isOpen = this.isOpen();
    this.isOpen.set(false);
    if (isOpen) this.overlays.closed(this);
    return Promise.resolve(isOpen);
  }
}
