/*
 * Loads and changes the photo and notification settings that the back-end keeps. load fills both
 * Setting objects from one combined request; after that each change goes through choose, which
 * shows it at once and puts it back if it could not be stored. Failures of a change are told to
 * the user through ActionService.
 */
import { Injectable, inject } from '@angular/core';
import { concat, toArray } from 'rxjs';
import { Loaded } from '@app/core/http/loaded';
import { NotificationService } from '@app/core/notifications/notification.service';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { type ActionPhoto, ProfilService } from '@app/domain/people/profil.service';
import { PhoneSettingsService } from '@app/phone/phone-settings.service';
import { PushService } from '@app/phone/push.service';
import { Setting } from './setting';

/** The settings that the back-end keeps for the user. */
@Injectable()
export class UserSettingsStore {
  private readonly actions = inject(ActionService);
  private readonly dialogs = inject(DialogService);
  private readonly notifications = inject(NotificationService);
  private readonly phone = inject(PhoneSettingsService);
  private readonly profil = inject(ProfilService);
  private readonly push = inject(PushService);
  private readonly translate = inject(TranslateService);

  readonly loaded = new Loaded<unknown>();
  /** What the camera button of the home page does. */
  readonly actionPhoto = new Setting(this.profil.getActionPhoto());
  /**
   * The request given here is the one the Setting uses to ask what is really stored.
   */
  readonly notifChecked = new Setting(this.notifications.getNotificationActivated());

  async load(): Promise<void> {
    // concat runs the requests in turn and toArray gathers their answers, so the order written
    // here fixes the places in the array: for example [1, true].
    const answers = concat(this.profil.getActionPhoto(), this.notifications.getNotificationActivated()).pipe(toArray());
    const [actionPhoto, notifChecked] = ((await this.loaded.load(answers)) ?? []) as [ActionPhoto?, boolean?];
    // Without an answer both settings become null, which hides their cards.
    this.actionPhoto.load(actionPhoto ?? null);
    this.notifChecked.load(notifChecked ?? null);
  }

  async onSelectActionPhoto(value: ActionPhoto): Promise<void> {
    try {
      await this.actionPhoto.choose(value, this.profil.setActionPhoto(value));
    } catch (error) {
      this.actions.tell(error);
    }
  }

  async switchChangeNotif(isOn: boolean): Promise<void> {
    try {
      await this.notifChecked.choose(isOn, this.notifications.sendParametrageNotifications(isOn));
    } catch (error) {
      return this.actions.tell(error);
    }
    // The value is read again because choose also ends without an error when a later choice has
    // overtaken this one: after a quick on and off, the first call can find false and must not ask
    // about notifications.
    if (!isOn || !this.notifChecked.value() || (await this.push.isAllowed())) return;
    const message = this.translate.translate('infoActiveNotification');
    if (await this.dialogs.confirm({ message }, 'activer')) await this.phone.openNotifications();
  }
}
