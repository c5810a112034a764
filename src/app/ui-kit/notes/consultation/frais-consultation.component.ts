/*
 * Works out, from one expense and the kind of note display it is opened in, what its view may
 * offer, and reports what the user does through two outputs. The rules themselves are plain
 * functions of the approval domain; the computed signals here feed them the inputs and the current
 * user, and so follow when one of these changes. The class never writes to the model: a request to
 * edit or a new mark goes to the parent, which has to pass in a new model for the view to change.
 */
import { ChangeDetectionStrategy, Component, computed, inject, input, output } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { ContextService } from '@app/core/context/context.service';
import { exchanged, isEditable, isUnderControl } from '@app/domain/approval/consultation-rules';
import { BadgeColor } from '@app/domain/format/state-texts';
import type { ConsultationFrais } from '@app/domain/notes/consultation-frais.records';
import type { MarqueurFrais } from '@app/domain/notes/frais.records';
import { TypeAffichageNote } from '@app/domain/notes/notes.records';
import { BadgeComponent } from '@app/ui-kit/badges/badge.component';
import { CurrencyFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { MarqueParComponent } from '../marque-par.component';
import { CONSULTATION } from './consultation';
import { MarqueurButtonComponent } from './marqueur-button.component';

/** One whole expense, from its receipts to its details, with what can be done with it in the place where it is shown. */
@Component({
  selector: 'qel-frais-consultation',
  templateUrl: './frais-consultation.component.html',
  styleUrl: './frais-consultation.component.scss',
  imports: [
    BadgeComponent,
    CONSULTATION,
    CurrencyFormatPipe,
    IonButton,
    IonIcon,
    MarqueParComponent,
    MarqueurButtonComponent,
    TranslatePipe,
  ],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class FraisConsultationComponent {
  readonly model = input.required<ConsultationFrais>();
  readonly origin = input.required<TypeAffichageNote>();

  readonly edit = output();
  readonly marqueurChange = output<MarqueurFrais>();

  /**
   * Kept as it is and called inside isEditable, so that a change of user is followed there.
   */
  private readonly user = inject(ContextService).user;

  /**
   * A template reaches only the members of its class, so the enum is repeated here.
   */
  protected readonly BadgeColor = BadgeColor;
  /**
   * Inside the arrow the bare name is the imported rule, not this member, which would need
   * "this.". The same holds for isEditable and exchanged below.
   */
  protected readonly isUnderControl = computed(() => isUnderControl(this.origin()));
  protected readonly isHistory = computed(() => this.origin() === TypeAffichageNote.NoteHistorique);
  protected readonly isEditable = computed(() => isEditable(this.model(), this.origin(), this.user()));
  protected readonly exchanged = computed(() => exchanged(this.model(), this.origin()));
}
