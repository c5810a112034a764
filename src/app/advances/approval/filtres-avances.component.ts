import { Component, inject, input, linkedSignal } from '@angular/core';
import { OwnWindow } from '@app/core/overlays/own-window';
import type { SocieteFiltree } from '@app/domain/approval/control.records';
import { ChoixSocietesComponent } from '@app/ui-kit/lists/choix-societes.component';
import { FilterWindowComponent } from '@app/ui-kit/lists/filter-window.component';

export interface FiltresAvances {
  societes: readonly SocieteFiltree[];
}

/** The companies that the approver narrows his list to. Answers with them when they are applied. */
@Component({
  selector: 'app-filtres-avances',
  template: `
    <qel-filter-window
      [(filter)]="edited"
      (back)="ownWindow.close()"
      (cleared)="reinitialiser()"
      (applied)="ownWindow.close(edited(), 'select')"
    >
      <qel-choix-societes [societes]="edited().societes" (societesChange)="edited.set({ societes: $event })" />
    </qel-filter-window>
  `,
  imports: [ChoixSocietesComponent, FilterWindowComponent],
})
export class FiltresAvancesComponent {
  protected readonly ownWindow = inject(OwnWindow);

  readonly filtres = input.required<FiltresAvances>();

  protected readonly edited = linkedSignal(() => this.filtres());

  protected reinitialiser(): void {
    this.edited.update(({ societes }) => ({ societes: societes.map((societe) => ({ ...societe, selected: false })) }));
  }
}
