/*
 * Carries what the vehicle pages share: their inputs, the loading and clearing of the store, and
 * the way back to the list. A concrete page adds its title, says whether the form is read-only and
 * must provide VehicleFormStore, which the form component then shares.
 */
import { Directive, ElementRef, Injector, afterNextRender, inject, input, numberAttribute } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { NavController } from '@ionic/angular/nav-controller';
import type { TextKey } from '@app/core/texts/text-key';
import { SubmitFooterComponent } from '@app/ui-kit/approval/submit-footer.component';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { VehicleFormComponent } from './vehicle-form.component';
import { VEHICULES, VehicleFormStore } from './vehicle-form.store';

/** What the template of both pages needs. */
export const VEHICLE_PAGE = [
  BackToolbarComponent,
  FormPlaceholderComponent,
  IonContent,
  IonHeader,
  SubmitFooterComponent,
  TranslatePipe,
  VehicleFormComponent,
] as const;

/** A personal vehicle on a page of its own. */
@Directive()
export abstract class VehiclePageBase {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly nav = inject(NavController);
  protected readonly store = inject(VehicleFormStore);

  /** 0 for a new one. */
  readonly idVehicule = input.required({ transform: numberAttribute });
  /** "1" offers to remove the registration document; whether that may be, the back-end decides. */
  readonly canDeleteCG = input.required<string>();

  protected abstract readonly title: TextKey;
  protected abstract readonly readOnly: boolean;

  /**
   * Ionic can keep a page alive in its stack and show it again without constructing it anew, so
   * loading belongs here and not in the constructor.
   */
  ionViewWillEnter(): void {
    this.load();
  }

  /**
   * The same kept page would otherwise hold the old vehicle until the next load.
   */
  ionViewDidLeave(): void {
    this.store.clear();
  }

  protected load(): void {
    void this.store.load(this.idVehicule());
  }

  protected onBack(): void {
    void this.nav.navigateBack(VEHICULES);
  }

  protected onSave(): void {
    void this.store.save();
    // The form is longer than the screen.
    const error = () => this.element.querySelector('.help-block');
    // save() runs its check before its first await, so the problems are set by now but not yet
    // drawn. After the next render the first message can be found; with none, nothing scrolls. The
    // injector is passed because an event handler has no injection context.
    afterNextRender(() => error()?.scrollIntoView({ block: 'center', behavior: 'smooth' }), {
      injector: this.injector,
    });
  }
}
