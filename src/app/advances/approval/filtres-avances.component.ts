import { Component, inject, input, linkedSignal } from '@angular/core';
import { ModalService } from '@app/core/overlays/modal.service';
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
      (back)="modals.close()"
      (cleared)="reinitialiser()"
      (applied)="modals.close(edited(), 'select')"
    >
      <qel-choix-societes [societes]="edited().societes" (societesChange)="edited.set({ societes: $event })" />
    </qel-filter-window>
  `,
  imports: [ChoixSocietesComponent, FilterWindowComponent],
})
export class FiltresAvancesComponent {
  protected readonly modals = inject(ModalService);

  readonly filtres = input.required<FiltresAvances>();

  protected readonly edited = linkedSignal(() => this.filtres());

  protected reinitialiser(): void {
    this.edited.update(({ societes }) => ({ societes: societes.map((societe) => ({ ...societe, selected: false })) }));
  }
}
