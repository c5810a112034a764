/*
 * Scans for a QR code with the camera and closes its own window with the text found. Two timers
 * start with the component: one begins the scan, the other brings up the help if the window is
 * still there after 30 seconds. Destroying the component stops the timers and the scan, however
 * the window was closed.
 */
import { DOCUMENT, Component, type ElementRef, type OnDestroy, inject, signal, viewChild } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonIcon } from '@ionic/angular/ion-icon';
import { CameraService } from '@app/domain/receipts/camera.service';
import { TypePermission } from '@app/core/documents/permissions.service';
import { OwnWindow } from '@app/core/overlays/own-window';
import { ScannerService } from '@app/phone/scanner.service';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { AlertComponent } from '@app/ui-kit/widgets/alert.component';

const SCAN_DELAY = 250;
const HELP_DELAY = 30_000;
const SCANNING_CLASS = 'barcode-scanning-active';

/** The camera's picture in full, until a QR code comes into sight. */
@Component({
  selector: 'app-lecteur-qr-code',
  templateUrl: './lecteur-qr-code.component.html',
  styleUrl: './lecteur-qr-code.component.scss',
  imports: [AlertComponent, IonButton, IonIcon, TranslatePipe],
})
export class LecteurQrCodeComponent implements OnDestroy {
  private readonly body = inject(DOCUMENT).body;
  private readonly camera = inject(CameraService);
  private readonly ownWindow = inject(OwnWindow);
  private readonly scanner = inject(ScannerService);

  private readonly video = viewChild.required<ElementRef<HTMLVideoElement>>('video');
  /**
   * Its signal goes to the scanner with the scan; aborting it is how the component tells a running
   * scan to end.
   */
  private readonly closed = new AbortController();
  /**
   * `showHelper` is declared further down, which works because the callbacks run only after
   * construction. The same delay keeps `startScan` from reading the required `video` too early.
   */
  private readonly timers = [
    setTimeout(() => void this.startScan(), SCAN_DELAY),
    setTimeout(() => this.showHelper.set(true), HELP_DELAY),
  ];

  protected readonly showHelper = signal(false);
  protected readonly isTorchOn = signal(false);

  ngOnDestroy(): void {
    // Without this, a window closed within 250 ms would still start a scan and leave the class on
    // the body.
    this.timers.forEach((timer) => clearTimeout(timer));
    this.stopScan();
  }

  protected async closeModal(): Promise<void> {
    await this.ownWindow.close();
  }

  protected onClickHelper(): void {
    this.showHelper.set(false);
  }

  protected async switchFlashLight(): Promise<void> {
    this.isTorchOn.update((isOn) => !isOn);
    await this.scanner.setTorch(this.video().nativeElement, this.isTorchOn());
  }

  private async startScan(): Promise<void> {
    // Hides the page beneath: it neither shows nor answers while the camera's picture lies over it.
    this.body.classList.add(SCANNING_CLASS);
    try {
      const text = await this.scanner.scan(this.video().nativeElement, this.closed.signal);
      // An empty result leaves the window alone.
      if (text) await this.ownWindow.close(text);
    } catch (error) {
      console.warn('no camera', error);
      // The window goes first, so that the alert about permissions does not appear beneath it.
      await this.ownWindow.close();
      await this.camera.alertPermissions(TypePermission.camera);
    }
  }

  private stopScan(): void {
    this.closed.abort();
    this.body.classList.remove(SCANNING_CLASS);
  }
}
