/*
 * Offers the ways to add a receipt in a menu and reports the chosen one to the parent. It creates
 * nothing itself.
 */
import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AddMenuComponent } from '@app/ui-kit/widgets/add-menu.component';
import { RoundButtonComponent } from '@app/ui-kit/widgets/round-button.component';

/**
 * The values the menu emits; a new way needs a member here, a button in the template and a case in
 * the parent.
 */
export type NewJustif = 'photo' | 'pdf' | 'import';

/** The button that adds receipts, and the ways it offers. */
@Component({
  selector: 'qel-justif-actions',
  template: `
    <qel-add-menu heading="ajouterDesJustificatifs" [disabled]="importEnCours()">
      <ng-template>
        <qel-round-button icon="camera" [label]="'slctPhoto' | translate" (click)="createJustifForm.emit('photo')" />
        @if (activationPdfLigne()) {
          <qel-round-button
            qelIcon="zmdi zmdi-collection-pdf"
            [label]="'PDF' | translate"
            (click)="createJustifForm.emit('pdf')"
          />
        }
        <qel-round-button icon="images" [label]="'import' | translate" (click)="createJustifForm.emit('import')" />
      </ng-template>
    </qel-add-menu>
  `,
  styles: ':host { display: contents; }',
  imports: [AddMenuComponent, RoundButtonComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class JustifActionsComponent {
  /**
   * Off by default, so the PDF button appears only when the parent asks for it.
   */
  readonly activationPdfLigne = input(false);
  /**
   * Disables the whole menu while true, so no further receipt can be started during an import.
   */
  readonly importEnCours = input(false);
  readonly createJustifForm = output<NewJustif>();
}
