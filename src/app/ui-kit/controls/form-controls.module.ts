import { ReactiveFormsModule } from '@angular/forms';
import { ControlErrorContainerDirective } from '../forms/control-error-container.directive';
import { ControlErrorComponent } from '../forms/control-error.component';
import { EntryDirective } from '../forms/entry.directive';
import { FormErrorDirective } from '../forms/form-error.directive';
import { FormFieldComponent } from '../forms/form-field.component';
import { FormFieldDirective } from '../forms/form-field.directive';
import { PickerControlComponent } from '../forms/picker-control.component';
import { SubmitDirective } from '../forms/submit.directive';
import { FormArComponent } from './adresses/form-ar.component';
import { FormPickAdresseComponent } from './adresses/form-pick-adresse.component';
import { DistTheoriqueInfoComponent } from './amounts/dist-theorique-info.component';
import { FormMontantDeviseComponent } from './amounts/form-montant-devise.component';
import { FormMontantInfoComponent } from './amounts/form-montant-info.component';
import { FormMontantRemboursableComponent } from './amounts/form-montant-remboursable.component';
import { FormNumberInfoComponent } from './amounts/form-number-info.component';
import { FormUnitecoursComponent } from './amounts/form-unitecours.component';
import { MontantCalculeInfoComponent } from './amounts/montant-calcule-info.component';
import { FormDateImputationComponent } from './dates/form-date-imputation.component';
import { FormDateComponent } from './dates/form-date.component';
import { FormTimeSwitchComponent } from './dates/form-time-switch.component';
import { FormInvitesComponent } from './invites/form-invites.component';
import { DossierFieldComponent } from './choices/dossier-field.component';
import { FormDeviseComponent } from './choices/form-devise.component';
import { FormLangueComponent } from './choices/form-langue.component';
import { FormLieuComponent } from './choices/form-lieu.component';
import { FormNatureComponent } from './choices/form-nature.component';
import { FormPaysComponent } from './choices/form-pays.component';
import { FormServiceComponent } from './choices/form-service.component';
import { FormTrajetsTypeComponent } from './choices/form-trajets-type.component';
import { FormTypenoteComponent } from './choices/form-typenote.component';
import { FormVehiculeComponent } from './choices/form-vehicule.component';
import { FormVoyageComponent } from './choices/form-voyage.component';
import { FormJustifComponent } from './justifs/form-justif.component';
import { FormCheckboxComponent } from './simple/form-checkbox.component';
import { FormNifComponent } from './simple/form-nif.component';
import { FormNumberComponent } from './simple/form-number.component';
import { FormTextComponent } from './simple/form-text.component';
import { FormTextareaComponent } from './simple/form-textarea.component';
import { FormTvaComponent } from './tva/form-tva.component';
import { FormZuComponent } from './zones/form-zu.component';

/**
 * The fields that the back-end describes, with every control that they may hold. Import it by a relative path: behind
 * an alias the compiler looks for each of them in this very file.
 */
export const FormControlsModule = [
  ReactiveFormsModule,
  ControlErrorComponent,
  ControlErrorContainerDirective,
  EntryDirective,
  FormErrorDirective,
  FormFieldComponent,
  FormFieldDirective,
  PickerControlComponent,
  SubmitDirective,
  DistTheoriqueInfoComponent,
  DossierFieldComponent,
  FormArComponent,
  FormCheckboxComponent,
  FormDateComponent,
  FormDateImputationComponent,
  FormDeviseComponent,
  FormInvitesComponent,
  FormJustifComponent,
  FormLangueComponent,
  FormLieuComponent,
  FormMontantDeviseComponent,
  FormMontantInfoComponent,
  FormMontantRemboursableComponent,
  FormNatureComponent,
  FormNifComponent,
  FormNumberComponent,
  FormNumberInfoComponent,
  FormPaysComponent,
  FormPickAdresseComponent,
  FormServiceComponent,
  FormTextareaComponent,
  FormTextComponent,
  FormTimeSwitchComponent,
  FormTrajetsTypeComponent,
  FormTvaComponent,
  FormTypenoteComponent,
  FormUnitecoursComponent,
  FormVehiculeComponent,
  FormVoyageComponent,
  FormZuComponent,
  MontantCalculeInfoComponent,
] as const;
