/*
 * Shows a fixed warning with a translated title and a hint to narrow the search. It does no
 * counting: the parent decides when the warning appears.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { AlertComponent, TypeAlert } from '@app/ui-kit/widgets/alert.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/** The search found more professionals than it shows. */
@Component({
  selector: 'app-more-than-20',
  template: `
    <qel-alert
      [typeAlert]="TypeAlert.warning"
      [textTitle]="'plusDe20Resultats' | translate"
      [textDescription]="'veuillezAffinerVotreRecherche' | translate"
    />
  `,
  imports: [AlertComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class MoreThan20Component {
  /**
   * Templates reach only members of the class, so the imported enum is repeated here.
   */
  protected readonly TypeAlert = TypeAlert;
}
