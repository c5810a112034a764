/*
 * Shows three tabs over two stores: the first two tabs work on perso, the last on pro, and details
 * follows the current tab. Entering the page clears both stores and loads them one after the
 * other; leaving it clears them again. When a tab change leaves a store with unsaved changes, a
 * dialog asks whether to save or drop them. The save button saves the store of the current tab
 * first and then the other one, if that has changes too.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonLabel } from '@ionic/angular/ion-label';
import { IonSegment } from '@ionic/angular/ion-segment';
import { IonSegmentButton } from '@ionic/angular/ion-segment-button';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { NavController } from '@ionic/angular/nav-controller';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { TextRowComponent } from '@app/ui-kit/forms/text-row.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { MENU } from '@app/domain/people/save-profil.service';
import type { DetailsStore } from './details.store';
import { InfosPersoStore } from './infos-perso.store';
import { InfosProStore } from './infos-pro.store';
import { PostalAddressComponent } from './postal-address.component';

/**
 * The order counts, since origin is an index into this list: '2' opens 'adresse-pro'.
 */
const TABS = ['contact', 'adresse-perso', 'adresse-pro'] as const;
type Tab = (typeof TABS)[number];

/** E-mails, home and work address. The first two are saved together, the third alone. */
@Component({
  selector: 'app-coordonnees',
  templateUrl: './coordonnees.page.html',
  styleUrl: './coordonnees.page.scss',
  providers: [InfosPersoStore, InfosProStore],
  imports: [
    BackToolbarComponent,
    FormPlaceholderComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonLabel,
    IonSegment,
    IonSegmentButton,
    IonToolbar,
    PostalAddressComponent,
    TextRowComponent,
    TranslatePipe,
  ],
})
export class CoordonneesPage {
  private readonly dialogs = inject(DialogService);
  private readonly nav = inject(NavController);
  private readonly translate = inject(TranslateService);
  protected readonly perso = inject(InfosPersoStore);
  protected readonly pro = inject(InfosProStore);

  /** The number of the tab to start with. */
  readonly origin = input<string>();

  protected readonly tab = signal<Tab>('contact');
  protected readonly details = computed(() => (this.tab() === 'adresse-pro' ? this.pro : this.perso));

  ionViewWillEnter(): void {
    // Without an origin, Number gives NaN, the lookup gives undefined and the current tab stays.
    // The same holds for a number outside the list, such as '7'.
    this.tab.update((tab) => TABS[Number(this.origin())] ?? tab);
    void this.reset();
  }

  ionViewDidLeave(): void {
    this.clear();
  }

  protected onBack(): void {
    void this.nav.navigateBack(MENU);
  }

  protected onTabChange(tab: Tab): void {
    // Has to be read before the tab is set, because details is computed from the tab and would
    // then give the new store.
    const left = this.details();
    this.tab.set(tab);
    // Going from 'contact' to 'adresse-perso' keeps the same store, so nothing is asked there.
    if (left.hasChanges() && left !== this.details()) void this.popinSave(left);
  }

  /** What is left of the other half, since it could not be saved when its tab was left, goes along. */
  protected async onSave(): Promise<void> {
    const other = this.details() === this.pro ? this.perso : this.pro;
    const stays = other.hasChanges();
    // The problems of perso concern the e-mails, which are on the 'contact' tab. On
    // 'adresse-perso' they are out of sight, so the store has to tell them in a message.
    const isSaved = await this.details().save({ isInSight: this.tab() !== 'adresse-perso', stays });
    // The other store is saved only after the first has succeeded, and only if it had changes.
    if (!isSaved || !stays || (await other.save({ isInSight: false }))) return;
    // The second save failed, so the user is taken to the tab with the fields that may be at
    // fault: for perso that is the one with the e-mails. The tab is set directly, since
    // onTabChange could ask about unsaved changes.
    this.tab.set(other === this.pro ? 'adresse-pro' : 'contact');
  }

  private async reset(): Promise<void> {
    this.clear();
    await this.perso.load();
    await this.pro.load();
  }

  private clear(): void {
    this.perso.clear();
    this.pro.clear();
  }

  /** Only a button decides: a stray tap beside the question must not cost the user what he typed. */
  private async popinSave(left: Pick<DetailsStore, 'save'>): Promise<void> {
    const role = await this.dialogs.alert({
      message: this.translate.translate('enregistrerDonnees'),
      backdropDismiss: false,
      buttons: [
        { text: this.translate.translate('annuler'), role: 'drop', cssClass: 'secondary' },
        { text: this.translate.translate('enregistrer'), role: 'save' },
      ],
    });
    // Dropping clears and reloads both stores, not only the one that was left.
    if (role === 'drop') await this.reset();
    if (role === 'save') await left.save({ isInSight: false, stays: true });
  }
}
