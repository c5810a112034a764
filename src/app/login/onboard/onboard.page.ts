/*
 * Leads through the introductory slides and then on to the sign-in. activeIndex says which slide
 * is shown, and onNext either moves it on or, from the last slide, stores that the introduction is
 * done and leaves.
 */
import { Component, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { StorageService } from '@app/core/storage/storage.service';
import type { TextKey } from '@app/core/texts/text-key';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { CAROUSEL } from '@app/ui-kit/widgets/carousel/carousel.component';
import { DotsComponent } from '@app/ui-kit/widgets/carousel/dots.component';
import { LoginHeaderComponent } from '../login-header/login-header.component';

/**
 * The texts are keys, not sentences, so the template has to translate them.
 */
interface Slide {
  readonly picture: string;
  readonly title: TextKey;
  readonly text: TextKey;
}

/** What the application does, in three slides; shown until the user has reached the last one. */
@Component({
  selector: 'app-onboard',
  templateUrl: './onboard.page.html',
  styleUrls: ['../login.scss', './onboard.page.scss'],
  imports: [CAROUSEL, DotsComponent, IonButton, IonFooter, IonHeader, IonIcon, LoginHeaderComponent, TranslatePipe],
})
export class OnboardPage {
  private readonly router = inject(Router);
  private readonly storage = inject(StorageService);

  protected readonly slides: readonly Slide[] = [
    { picture: 'assets/video/onboarding1.svg', title: 'onBoardScan', text: 'onBoardScanDesc' },
    { picture: 'assets/video/onboarding2.svg', title: 'onBoardPdf', text: 'onBoardPdfDesc' },
    { picture: 'assets/video/onboarding3.svg', title: 'onBoardNotif', text: 'onBoardNotifDesc' },
  ];
  protected readonly activeIndex = signal(0);

  protected async onNext(): Promise<void> {
    // With three slides the index goes from 0 to 1 to 2; at 2 the test fails and the method goes
    // on to leave.
    if (this.activeIndex() < this.slides.length - 1) {
      this.activeIndex.update((index) => index + 1);
      return;
    }
    // Stored as the text "false", not as a boolean, and awaited before leaving. Whoever quits on
    // an earlier slide has nothing stored by this method.
    await this.storage.set('premier-lancement', 'false');
    await this.router.navigateByUrl('/login/login-accueil');
  }
}
