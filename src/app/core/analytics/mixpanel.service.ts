/*
 * Sends usage events through mixpanel-browser, which is imported only when the user's
 * configuration is active. trackUser adds the user's identity and hands over to track, which
 * checks the configuration, reads session and client code from storage, then initialises the
 * library and sends.
 */
import { Injectable, inject } from '@angular/core';
import { ContextService } from '@app/core/context/context.service';
import { StorageService } from '@app/core/storage/storage.service';

/** Usage events, for the companies that switched them on. */
@Injectable({ providedIn: 'root' })
export class MixpanelService {
  private readonly context = inject(ContextService);
  private readonly storage = inject(StorageService);

  async track(event: string, properties: Record<string, unknown> = {}): Promise<void> {
    const config = this.context.getUser()?.mixPanelConfig;
    if (!config?.isActive) return;
    const [session, client, { default: library }] = await Promise.all([
      this.storage.get('mixpanel-session'),
      this.storage.get('mixpanel-code-cli'),
      import('mixpanel-browser/src/loaders/loader-module-core'),
    ]);
    library.init(config.token, { persistence: 'localStorage' });
    // Writes into the object passed in; session_id and code_cli replace entries of the same name.
    library.track(event, Object.assign(properties, { session_id: session, code_cli: client }));
  }

  /** An event with the identity that nearly all of them carry. */
  trackUser(event: string, properties: Record<string, unknown> = {}): void {
    const log = this.context.getUser()?.userLog;
    void this.track(event, { ...properties, device: 'app', user_id: log?.id, code_soc: log?.codeSociete });
  }
}
