import { Component, type ElementRef, afterRenderEffect, input, output, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import type { ListEdge } from '@app/core/http/paged-list';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/**
 * Where a list goes on. Asks for more as soon as it comes near the screen, also when the rows are too few to scroll,
 * and lets the user ask again for what failed.
 */
@Component({
  selector: 'qel-list-edge',
  template: `
    @switch (state()) {
      @case ('failed') {
        <p>{{ 'listeNonChargee' | translate }}</p>
        <ion-button fill="clear" (click)="reached.emit()">{{ 'reessayer' | translate }}</ion-button>
      }
      @case ('end') {}
      @default {
        <span #sentinel></span>
        <ion-spinner name="bubbles" [attr.aria-label]="'chargement' | translate" />
      }
    }
  `,
  styleUrl: './list-edge.component.scss',
  imports: [IonButton, IonSpinner, TranslatePipe],
  host: { '[attr.role]': "state() === 'failed' ? 'status' : null" },
})
export class ListEdgeComponent {
  readonly state = input.required<ListEdge>();
  readonly reached = output();

  private readonly asked = signal(0);
  private readonly sentinel = viewChild<ElementRef<HTMLElement>>('sentinel');

  constructor() {
    afterRenderEffect((onCleanup) => {
      // Watches anew after each page: an edge that stays in sight tells nothing by itself.
      this.asked();
      const sentinel = this.sentinel();
      if (!sentinel || this.state() !== 'more') return;
      const observer = new IntersectionObserver((entries) => {
        if (!entries.some(({ isIntersecting }) => isIntersecting)) return;
        this.reached.emit();
        this.asked.update((count) => count + 1);
      });
      observer.observe(sentinel.nativeElement);
      onCleanup(() => observer.disconnect());
    });
  }
}
