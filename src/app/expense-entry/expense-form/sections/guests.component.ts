/*
 * Shows the guests of an expense and turns the events of the guest list into calls of the guests
 * service. Adding, changing, deleting and setting the count pass through `follow`, which waits for
 * the change before it touches the view; the number alone is set without it. Deleting asks the
 * user first. The guests service is provided here, so it is created and destroyed with this
 * component.
 */
import { ChangeDetectionStrategy, Component, inject, input, signal } from '@angular/core';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { InvitesConfig } from '@app/domain/expense-form/champs.records';
import type { GuestRow } from '@app/domain/expense-form/guest-rows';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { FormControlsModule } from '../../../ui-kit/controls/form-controls.module';
import { ExpenseFormStore } from '../expense-form.store';
import { FieldsInViewService } from '../fields-in-view.service';
import { GuestsService } from '../guests.service';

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
        (qelAddInvite)="follow(service.add($event))"
        (qelChangeInvite)="follow(service.change($event.row, $event.data))"
        (qelDeleteInvite)="onDeleteInvite($event)"
        (qelChangeNbInvites)="follow(service.setCount($event))"
        (qelNumConvention)="service.setNumber($event.row, $event.value)"
      />
      @if (guests.isMissing()) {
        <qel-control-error [text]="'fieldMandatory' | translate: ('invite' | translate)" />
      }
    </qel-form-field>
  `,
  providers: [GuestsService],
  imports: [FormControlsModule, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class GuestsComponent {
  private readonly dialogs = inject(DialogService);
  private readonly inView = inject(FieldsInViewService);
  private readonly translate = inject(TranslateService);
  protected readonly service = inject(GuestsService);
  protected readonly store = inject(ExpenseFormStore);

  /**
   * Its `isObligatoire` feeds the validator and its `isModifiable` the list, so both change with a
   * new config.
   */
  readonly config = input.required<InvitesConfig>();

  /** Whether the contact sheets of colleagues may be seen. */
  protected readonly displayed = signal(false);

  constructor() {
    // The constructor cannot wait for the answer, so the sheets stay hidden until it arrives. As
    // `displayed` is a signal, setting it late still renders the component despite OnPush.
    void inject(ContactCardService)
      .displayed()
      .then((displayed) => this.displayed.set(displayed));
  }

  protected async follow(change: Promise<boolean>): Promise<void> {
    // Waiting comes first, so that the view is followed with the changed list. The boolean is not
    // looked at: an answer of false is followed as well, while a rejected promise skips the next
    // step.
    await change;
    this.inView.followOnIos('invitations');
  }

  protected async onDeleteInvite(row: GuestRow): Promise<void> {
    const header = this.translate.translate('supUnInvite');
    const message = this.translate.translate('vousAllezSupInviteEnCours');
    // Without a confirmation nothing is sent and the list stays as it is. The delete then goes the
    // same way through `follow` as the other changes.
    if (await this.dialogs.confirm({ header, message, destructive: true }, 'supprimer')) {
      await this.follow(this.service.delete(row));
    }
  }
}
