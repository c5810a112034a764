/*
 * Posts a device's token to the back-end or withdraws it there, and reads or sets whether
 * notifications are wanted. The methods hand out Observables and leave failures to the caller;
 * only registering also writes to StorageService.
 */
import { Injectable, inject } from '@angular/core';
import { Observable, defer } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { StorageService } from '@app/core/storage/storage.service';
import type { PhonePlatform } from '@app/phone/device.service';

const GROUP = 'common/firebasenotifications';

/** Tells the back-end to which device it sends notifications, and whether the user wants them. */
@Injectable({ providedIn: 'root' })
export class NotificationService {
  private readonly api = inject(ApiService);
  private readonly storage = inject(StorageService);

  registerOrUpdateNotificationDevice(idPersonne: number, token: string, platform: PhonePlatform): Observable<unknown> {
    // Deferred, so that storing and posting both happen at each subscription and not at the call.
    // The post does not wait for the storing to end.
    return defer(() => {
      void this.storage.set('notification-token', token);
      return this.api.post(`${GROUP}/registerorupdate`, { idPersonne, token, platform });
    });
  }

  unregisterToken(token: string): Observable<unknown> {
    return this.api.post(`${GROUP}/unregistertoken`, { idPersonne: 0, token });
  }

  getNotificationActivated(): Observable<boolean> {
    return this.api.get(`${GROUP}/getnotifactivated`);
  }

  sendParametrageNotifications(notifChecked: boolean): Observable<unknown> {
    return this.api.post(`${GROUP}/settingupnotifs`, { notifChecked });
  }
}
