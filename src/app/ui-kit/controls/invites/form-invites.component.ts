/*
 * Lets the user add, fill, edit and star the guests of an expense. Guests are picked or edited in
 * modals; the result is put into the form control and emitted, while the rows on screen stay as
 * they are until the config brings a new list. Stars and convention numbers are the exception:
 * they are written at once into a local copy of the list, from which the rows are computed. That
 * copy starts over with each new config value.
 */
import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { firstValueFrom, map, startWith, switchMap } from 'rxjs';
import { editPsNonRef, pickInvite } from '@app/domain/expense-form/expense-form.modals';
import { type GuestRow, placeOf, rowsOf } from '@app/domain/expense-form/guest-rows';
import type { Invite } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import type { Invitations, InvitesConfig } from '@app/domain/expense-form/champs.records';
import { accepted } from '@app/core/http/refusal';
import { ActionService } from '@app/core/overlays/action.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import { ControlErrorComponent } from '@app/ui-kit/forms/control-error.component';
import { EntryDirective } from '@app/ui-kit/forms/entry.directive';
import { FigureDirective } from '@app/ui-kit/forms/figure.directive';
import { FormControlBase } from '@app/ui-kit/forms/form-control-base';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { ContactButtonComponent } from '@app/ui-kit/widgets/contact-button.component';
import { PS_NON_REF, companyOf, isColleague, isGuest, isProfessional } from './invite';

/** The guests of an expense. It tells every wish; the list changes with the back-end's answer. */
@Component({
  selector: 'qel-form-invites',
  templateUrl: './form-invites.component.html',
  styleUrl: './form-invites.component.scss',
  imports: [
    ContactButtonComponent,
    ControlErrorComponent,
    EntryDirective,
    FigureDirective,
    IonButton,
    IonIcon,
    TranslatePipe,
  ],
})
export class FormInvitesComponent extends FormControlBase<Invitations, InvitesConfig> {
  private readonly actions = inject(ActionService);
  private readonly cards = inject(ContactCardService);
  private readonly modals = inject(ModalService);
  private readonly service = inject(InvitesService);

  readonly isModifiable = input(false);
  /** Whether the contact sheets of colleagues may be seen. */
  readonly displayed = input(false);
  readonly editControle = input(false);

  readonly qelAddInvite = output<Invite>();
  readonly qelChangeInvite = output<{ row: GuestRow; data: Invite }>();
  readonly qelDeleteInvite = output<GuestRow>();
  readonly qelChangeNbInvites = output<number>();
  readonly qelNumConvention = output<{ row: GuestRow; value: string }>();

  /** The guests as last answered, with the stars and numbers changed since. */
  private readonly invites = linkedSignal(() => this.config().value?.invites ?? []);
  /**
   * Follows the local copy, so a changed star or number shows without a new config.
   */
  protected readonly rows = computed(() => rowsOf(this.invites()));

  /** Redrawn in red as soon as the form finds no guest. */
  readonly isMissing = toSignal(
    toObservable(this.control).pipe(
      switchMap((control) =>
        control.events.pipe(
          startWith(null),
          map(() => control.dirty && control.hasError('required')),
        ),
      ),
    ),
  );

  /**
   * The template reaches only members of the class, hence these references to imported functions
   * and a constant.
   */
  protected readonly isColleague = isColleague;
  protected readonly PS_NON_REF = PS_NON_REF;
  protected readonly companyOf = companyOf;
  protected readonly isGuest = isGuest;
  protected readonly isProfessional = isProfessional;

  /**
   * The text "0" is not empty and does go out, as the number 0.
   */
  protected onCount(text: string | null): void {
    // An emptied box is no wish to lose every guest.
    if (text) this.qelChangeNbInvites.emit(Number(text));
  }

  /**
   * Nothing is emitted when the modal is left without a pick.
   */
  protected async onAddInvite(): Promise<void> {
    const invite = await this.pick();
    if (invite) this.qelAddInvite.emit(invite);
  }

  /**
   * Same pick as for a new guest, but the row goes along so that the receiver knows which one to
   * fill.
   */
  protected async onFillInvite(row: GuestRow): Promise<void> {
    const data = await this.pick();
    if (data) this.qelChangeInvite.emit({ row, data });
  }

  /**
   * Opens the modal with the row's present guest; leaving it by any role but "select" changes
   * nothing.
   */
  protected async onEditPSNonRef(row: GuestRow): Promise<void> {
    const { invite } = row;
    const { data, role } = await this.modals.open(editPsNonRef, { invite });
    if (role !== 'select' || !data) return;
    // The row's convention number wins over whatever the modal returns for it.
    const saved = { ...data, numConvention: invite.numConvention };
    this.take(saved);
    this.qelChangeInvite.emit({ row, data: saved });
  }

  /**
   * Turns the star on or off. The local list changes after the service has answered, so a failed
   * request leaves the star as it was.
   */
  protected async onChangeFavori(row: GuestRow): Promise<void> {
    const { invite } = row;
    // A missing id counts as 0, and 0 means not a favourite.
    const idFavoris = invite.idFavoris ?? 0;
    await this.actions.run(async () => {
      if (idFavoris > 0) {
        accepted(await firstValueFrom(this.service.deleteFavori(idFavoris)));
        // Undefined takes the next press back to the adding branch.
        this.update(row, { idFavoris: undefined });
      } else {
        // The new id is kept because deleting the favourite later needs it.
        this.update(row, { idFavoris: accepted(await firstValueFrom(this.service.addFavori(invite)))?.id });
      }
    }, 'erreurLorsDeLaSauvegarde');
  }

  /**
   * The update copies the guest rather than altering the row's own, so the new number is emitted
   * beside the row.
   */
  protected onNumConvention(row: GuestRow, value: string): void {
    this.update(row, { numConvention: value });
    this.qelNumConvention.emit({ row, value });
  }

  /**
   * Does nothing for guests who aren't colleagues, or when contact sheets may not be seen.
   */
  protected async onContact(invite: Invite): Promise<void> {
    if (isColleague(invite) && this.displayed()) await this.cards.show({ invite, select: false });
  }

  /**
   * Shared by adding and filling: opens the picker and, on a real choice, marks the control as
   * filled before the caller emits. A cancelled modal gives null and leaves the control untouched.
   */
  private async pick(): Promise<Invite | null> {
    const inputs = { config: this.config(), editControle: this.editControle() };
    const { data, role } = await this.modals.open(pickInvite, inputs);
    if (role !== 'select' || !data) return null;
    this.take(data);
    return data;
  }

  /** The field counts as filled until the answer brings the whole list. */
  private take(invite: Invite): void {
    const control = this.control();
    control.markAsDirty();
    control.markAsTouched();
    // Holds just the one guest, not the list; the rows don't read the control and so don't shrink
    // to it.
    control.setValue({ invites: [invite] });
  }

  /**
   * Changes one guest in the local list and emits nothing; callers do that themselves where it is
   * needed.
   */
  private update(row: GuestRow, change: Partial<Invite>): void {
    this.invites.update((invites) => {
      const place = placeOf(row, invites);
      // New array and new object, since a signal handed the same array back would not notify. If
      // no index matches, every guest stays as it was.
      return invites.map((each, i) => (i === place ? { ...each, ...change } : each));
    });
  }
}
