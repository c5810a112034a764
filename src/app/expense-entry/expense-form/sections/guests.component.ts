import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import type { Observable } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { InvitesConfig } from '@app/domain/expense-form/champs.records';
import type { SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FormControlsModule } from '../../../ui-kit/controls/form-controls.module';
import { ExpenseFormStore } from '../expense-form.store';
import { ExpenseSaisieFraisInvitesService } from '../expense-saisie-frais-invites.service';
import { FieldsInViewService } from '../fields-in-view.service';

const MOST_GUESTS = 20;

/** Who was invited. */
@Component({
  selector: 'app-guests',
  template: `
    <qel-form-field
      *qelFormField="'invitations'; config: config(); validators: { invitationsRequired: config().isObligatoire }"
      template="empty"
    >
      <qel-form-invites
        #guests
        [isModifiable]="config().isModifiable"
        [displayed]="displayed()"
        [editControle]="store.isControl()"
        (qelAddInvite)="send(service.add($event))"
        (qelChangeInvite)="send(service.changeInvite($event.data, $event.index))"
        (qelDeleteInvite)="onDeleteInvite($event)"
        (qelChangeNbInvites)="onChangeNbInvites($event)"
      />
      @if (guests.isMissing()) {
        <qel-control-error [text]="'fieldMandatory' | translate: ('invite' | translate)" />
      }
    </qel-form-field>
  `,
  imports: [FormControlsModule, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GuestsComponent {
  private readonly dialogs = inject(DialogService);
  private readonly inView = inject(FieldsInViewService);
  private readonly translate = inject(TranslateService);
  protected readonly service = inject(ExpenseSaisieFraisInvitesService);
  protected readonly store = inject(ExpenseFormStore);

  readonly config = input.required<InvitesConfig>();

  /** Whether the contact sheets of colleagues may be seen. */
  protected readonly displayed = signal(false);

  constructor() {
    void inject(ContactCardService)
      .displayed()
      .then((displayed) => this.displayed.set(displayed));
  }

  protected async send(call: Observable<SaisieFrais>): Promise<void> {
    await this.store.take(call);
    this.inView.followOnIos('invitations');
  }

  protected async onDeleteInvite(index: number): Promise<void> {
    const header = this.translate.translate('supUnInvite');
    const message = this.translate.translate('vousAllezSupInviteEnCours');
    if (await this.dialogs.confirm({ header, message, destructive: true }, 'supprimer')) {
      await this.send(this.service.delete(index));
    }
  }

  protected async onChangeNbInvites(typed: number): Promise<void> {
    const count = typed < 0 || typed > MOST_GUESTS ? 0 : typed;
    await this.store.setGuestCount(count);
    this.inView.followOnIos('invitations');
  }
}
