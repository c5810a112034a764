/*
 * Lets the user edit the identity part of the profile and save it. Entering the page loads the
 * profile into profil, and each edit reported to change is gathered in changes, beside the loaded
 * model and not in it. On saving, both are combined, the differences are worked out, and
 * SaveProfilService gets a new request for the profile, a function that puts the differences on a
 * model, and one that sends the result through identiteOf.
 */
import { Component, inject } from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type FieldValues, changesOf, withValues } from '@app/core/forms/with-values';
import { Loaded } from '@app/core/http/loaded';
import { BackService } from '@app/core/navigation/back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import type { SaisieProfil } from '@app/domain/people/profil.records';
import { ProfilService } from '@app/domain/people/profil.service';
import { FormLangueComponent } from '@app/ui-kit/controls/choices/form-langue.component';
import { FormTextComponent } from '@app/ui-kit/controls/simple/form-text.component';
import { FormFieldComponent } from '@app/ui-kit/forms/form-field.component';
import { FormFieldDirective } from '@app/ui-kit/forms/form-field.directive';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';
import { BackToolbarComponent } from '@app/ui-kit/widgets/back-toolbar.component';
import { FormPlaceholderComponent } from '@app/ui-kit/forms/form-placeholder.component';
import { SaveProfilService } from '@app/domain/people/save-profil.service';
import { loadedModel } from '../loaded-model';
import { identiteOf } from './identite-profil';

/** The user's name and language. */
@Component({
  selector: 'app-identite',
  templateUrl: './identite.page.html',
  imports: [
    BackToolbarComponent,
    FormFieldComponent,
    FormFieldDirective,
    FormLangueComponent,
    FormPlaceholderComponent,
    FormTextComponent,
    IonButton,
    IonContent,
    IonFooter,
    IonHeader,
    IonToolbar,
    ReactiveFormsModule,
    TranslatePipe,
  ],
})
export class IdentitePage {
  private readonly backService = inject(BackService);
  private readonly dialogs = inject(DialogService);
  private readonly profilService = inject(ProfilService);
  private readonly saving = inject(SaveProfilService);
  private readonly translate = inject(TranslateService);

  protected readonly profil = new Loaded<SaisieProfil>();
  protected readonly form = new FormGroup({});
  private changes: FieldValues<SaisieProfil> = {};

  /**
   * Ionic calls this on every entry, also when it shows a page instance it had kept, so a return
   * to the page loads again.
   */
  ionViewWillEnter(): void {
    this.load();
  }

  ionViewDidLeave(): void {
    this.profil.clear();
  }

  protected load(): void {
    this.profil.clear();
    // Edits of an earlier visit must go with the model they were made on, or they would be saved
    // over the new one.
    this.changes = {};
    void this.profil.load(this.profilService.getProfilSaisie().pipe(loadedModel()));
  }

  protected change(change: FieldValues<SaisieProfil>): void {
    // A later value replaces an earlier one of the same field, and edits of other fields stay.
    this.changes = { ...this.changes, ...change };
  }

  protected onBack(): void {
    void this.backService.back();
  }

  protected async onSave(): Promise<void> {
    // Needs a loaded profile: the assertion is not checked at run time.
    const loaded = this.profil.value()!;
    const form = withValues(loaded, this.changes);
    if (form.prenomField.value === '') return;
    const changes = changesOf(form, loaded);
    // The differences are put on the model that save passes in as held, so the loaded copy, which
    // may be older, is not what is sent.
    const isSaved = await this.saving.save(
      this.profilService.getProfilSaisie().pipe(loadedModel()),
      (held) => withValues(held, changes),
      (profil) => this.profilService.saveProfilSaisie(identiteOf(profil)),
    );
    // Languages are compared by code, since the objects may differ for the same language; two
    // missing ones count as equal.
    if (isSaved && form.langueField.value?.code !== loaded.langueField.value?.code) {
      await this.dialogs.alert({
        header: this.translate.translate('changementLangue'),
        message: this.translate.translate('modificationLangue'),
        buttons: ['OK'],
      });
    }
  }
}
