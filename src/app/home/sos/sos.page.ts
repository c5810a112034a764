/*
 * Loads the emergency contacts on each visit and offers them to the template together with the
 * function that builds their links. The request goes through a Loaded holder, which the template
 * reads, so the page keeps no copy of the data. Going back leads to the home page by its address.
 */
import { Component, inject } from '@angular/core';
import { Router } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { type SosInfo, SosService } from '@app/core/help/sos.service';
import { Loaded } from '@app/core/http/loaded';
import { HtmlFormatPipe } from '@app/ui-kit/pipes/format.pipes';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { MarkupDirective } from '@app/ui-kit/widgets/markup.directive';
import { contactLink } from './contact-link';

/** Whom to call when something goes wrong on a trip. */
@Component({
  selector: 'app-sos',
  templateUrl: './sos.page.html',
  styleUrl: './sos.page.scss',
  imports: [
    BackToolbarComponent,
    HtmlFormatPipe,
    IonButton,
    IonContent,
    IonHeader,
    IonIcon,
    MarkupDirective,
    TranslatePipe,
  ],
})
export class SosPage {
  private readonly router = inject(Router);
  private readonly sos = inject(SosService);

  protected readonly info = new Loaded<SosInfo>();
  /**
   * A template reaches only members of its class, so the imported function is exposed as one.
   */
  protected readonly contactLink = contactLink;

  /**
   * Ionic may keep a page alive in its stack, where a constructor would not run again; this hook
   * runs at every entry and so fetches the contacts anew.
   */
  ionViewWillEnter(): void {
    this.load();
  }

  protected load(): void {
    void this.info.load(this.sos.getSosInfo());
  }

  protected onBack(): void {
    void this.router.navigateByUrl('/home');
  }
}
