/*
 * Lists what is in the application's storage as JSON and offers a way to the component library.
 * The constructor starts read, which goes through the keys one by one and adds each to store, so
 * the list grows on screen as values arrive.
 */
import { JsonPipe } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { NavController } from '@ionic/angular/nav-controller';
import { StorageService } from '@app/core/storage/storage.service';

interface Stored {
  key: string;
  v: string | null;
}

/**
 * Keys are matched exactly, so another secret is masked only once its key is added here.
 */
const SECRETS = ['token', 'notification-token'];
const MASK = '********';

/** For the support on the phone: what the application has stored, without its secrets. */
@Component({
  selector: 'app-support-panel',
  template: `
    <p>Build : [master] -Package du 27/11/2024 09:53:29</p>
    <pre>{{ store() | json }}</pre>
    <ion-button expand="block" fill="outline" (click)="onComposants()">
      <ion-icon slot="start" name="code-slash" aria-hidden="true" />
      Librairie des composants
    </ion-button>
  `,
  styles: `
    pre {
      overflow-x: auto;
      font-size: var(--text-xs);
    }
  `,
  imports: [IonButton, IonIcon, JsonPipe],
})
export class SupportPanelComponent {
  private readonly nav = inject(NavController);
  private readonly storage = inject(StorageService);

  protected readonly store = signal<readonly Stored[]>([]);

  constructor() {
    void this.read();
  }

  protected onComposants(): void {
    void this.nav.navigateForward('/composants');
  }

  private async read(): Promise<void> {
    for (const key of await this.storage.keys()) {
      // For a masked key the value is not even read from the storage.
      const v = SECRETS.includes(key) ? MASK : await this.storage.get(key);
      // A new array is set each time, because a signal does not notice a change made inside the
      // old one.
      this.store.update((before) => [...before, { key, v }]);
    }
  }
}
