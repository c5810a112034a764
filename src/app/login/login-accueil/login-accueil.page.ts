import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { MenuController } from '@ionic/angular/menu-controller';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { LoginHeaderComponent } from '../login-header/login-header.component';

@Component({
  selector: 'app-login-accueil',
  templateUrl: './login-accueil.page.html',
  styleUrls: ['../login.scss', './login-accueil.page.scss'],
  imports: [IonButton, IonContent, IonHeader, IonIcon, LoginHeaderComponent, TranslatePipe],
})
export class LoginAccueilPage {
  private readonly menu = inject(MenuController);
  private readonly router = inject(Router);

  ionViewWillEnter(): void {
    void this.menu.enable(false);
  }

  protected onLoginFormulaire(): void {
    void this.router.navigateByUrl('/login/login-soc');
  }

  protected onLoginQR(): void {
    void this.router.navigateByUrl('/login/login-qr-code');
  }
}
