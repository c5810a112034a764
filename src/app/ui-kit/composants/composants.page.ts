/*
 * Gathers the shared controls on one page, with many of the samples in child components that bring
 * their own data. The class itself adds a flag, a list of button colours, a way back and two
 * methods that open Ionic overlays. Both of these follow the same path: create the overlay, ask
 * for its dismissal, present it, wait, then log the outcome. The console is the only place where
 * the user's choice ends up.
 */
import { Component, inject, signal } from '@angular/core';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import { AlertController } from '@ionic/angular/alert-controller';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonCard } from '@ionic/angular/ion-card';
import { IonCheckbox } from '@ionic/angular/ion-checkbox';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFabButton } from '@ionic/angular/ion-fab-button';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonItem } from '@ionic/angular/ion-item';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonList } from '@ionic/angular/ion-list';
import { IonPopover } from '@ionic/angular/ion-popover';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonSelect } from '@ionic/angular/ion-select';
import { IonSelectOption } from '@ionic/angular/ion-select-option';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToggle } from '@ionic/angular/ion-toggle';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { AlertComponent, TypeAlert } from '@app/ui-kit/widgets/alert.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { ApprovalSamplesComponent } from './approval-samples.component';
import { ConsultationSamplesComponent } from './consultation-samples.component';
import { FieldStatesComponent } from './field-states.component';
import { ListStatesComponent } from './list-states.component';
import { SampleFormComponent } from './sample-form.component';
import { NoteSamplesComponent } from './note-samples.component';
import { WidgetStatesComponent } from './widget-states.component';

/** For developers: how the shared pieces of the interface look and answer. */
@Component({
  selector: 'app-composants',
  templateUrl: './composants.page.html',
  styleUrls: ['./composants.page.scss', '../badges/badge.component.scss'],
  imports: [
    ConsultationSamplesComponent,
    AlertComponent,
    ApprovalSamplesComponent,
    BackToolbarComponent,
    FieldStatesComponent,
    IonButton,
    IonButtons,
    IonCard,
    IonCheckbox,
    IonContent,
    IonFabButton,
    IonFooter,
    IonHeader,
    IonIcon,
    IonItem,
    IonLabel,
    IonList,
    IonPopover,
    IonSegment,
    IonSegmentButton,
    IonSelect,
    IonSelectOption,
    IonTitle,
    IonToggle,
    IonToolbar,
    ListStatesComponent,
    SampleFormComponent,
    TranslatePipe,
    NoteSamplesComponent,
    WidgetStatesComponent,
  ],
})
export class ComposantsPage {
  /**
   * Ionic attaches the overlays of its controllers outside this component's element, so the scoped
   * styles of the page do not reach them. A rule for their `cssClass` has to be global.
   */
  private readonly actionSheets = inject(ActionSheetController);
  private readonly alerts = inject(AlertController);
  private readonly nav = inject(NavController);

  /**
   * A template sees only the members of its class, so the imported value is exposed here under its
   * own name.
   */
  protected readonly TypeAlert = TypeAlert;
  protected readonly isLong = signal(false);
  /** Icon then text, text then icon, text only: once in each colour. */
  protected readonly buttons = [
    { color: 'primary' },
    { color: 'white' },
    { color: 'danger' },
    { color: 'danger', tint: true },
    { color: 'success' },
    { color: 'success', tint: true },
  ];

  /**
   * NavController marks the move as a backward one before it steps back in the browser's history,
   * so the page transition runs in reverse.
   */
  protected onBack(): void {
    this.nav.back();
  }

  /**
   * Covers the kinds of button a sheet can have: destructive, plain and cancel, with and without
   * data. The promise resolves only once the sheet has closed. A tap on Share logs 'Share clicked'
   * from its handler, then the last line logs an undefined role and the data 10. Delete gives the
   * role 'destructive' and its object instead.
   */
  protected async sheetActionSheet(): Promise<void> {
    // Returns a handler instead of logging at once, because `log(...)` already runs while the
    // buttons are being listed. The handler returns undefined, which lets the sheet close; a
    // handler that returns false would keep it open.
    const log = (line: string) => () => console.log(line);
    const sheet = await this.actionSheets.create({
      header: 'Albums',
      cssClass: 'my-custom-class',
      buttons: [
        {
          text: 'Delete',
          role: 'destructive',
          icon: 'trash',
          data: { type: 'delete' },
          handler: log('Delete clicked'),
        },
        { text: 'Share', icon: 'share', data: 10, handler: log('Share clicked') },
        {
          text: 'Play (open modal)',
          icon: 'caret-forward-circle',
          data: 'Data value',
          handler: log('Play clicked'),
        },
        { text: 'Favorite', icon: 'heart', handler: log('Favorite clicked') },
        { text: 'Cancel', icon: 'close', role: 'cancel', handler: log('Cancel clicked') },
      ],
    });
    // Asked for before the sheet is presented, so the dismissal is already being listened for when
    // the user can first cause it. The type is `unknown` because the data differs by button: an
    // object, a number, a string or nothing.
    const closed = sheet.onDidDismiss<unknown>();
    await sheet.present();
    const { role, data } = await closed;
    console.log('onDidDismiss resolved with role and data', role, data);
  }

  protected async alertComponent(): Promise<void> {
    const alert = await this.alerts.create({
      header: 'Alert',
      subHeader: 'Subtitle',
      message: 'This is an alert message.',
      cssClass: 'my-custom-class',
      buttons: ['OK'],
    });
    // Same order as for the action sheet: take the promise first, await it last. The role is
    // undefined for OK, which is given as plain text, and 'backdrop' after a tap beside the alert.
    const closed = alert.onDidDismiss();
    await alert.present();
    console.log('onDidDismiss resolved with role', (await closed).role);
  }
}
