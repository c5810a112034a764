/*
 * Lets the user type a guest by hand and emits the result as an external Invite. The form group
 * always holds four controls, while the list of fields decides which of them are drawn. A numeric
 * input settles once, at the start, whether the function field is hidden, optional or mandatory.
 */
import { Component, type OnInit, input, output } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonInput } from '@ionic/angular/ion-input';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { type Invite, TypeInvite } from '@app/domain/expense-form/invites.records';
import type { TextKey } from '@app/core/texts/text-key';
import { SubmitDirective } from '@app/ui-kit/forms/submit.directive';
import { TranslatePipe } from '@app/ui-kit/pipes/translate.pipe';

/**
 * Any value other than these two, such as 1, leaves the function field visible and optional.
 */
const HIDDEN = 0;
const MANDATORY = 2;

interface Field {
  readonly name: 'nom' | 'prenom' | 'societe' | 'fonction';
  readonly label: TextKey;
}

/** An external guest whom no list has. */
@Component({
  selector: 'app-external-guest',
  template: `
    <ion-content class="ion-padding">
      <form [formGroup]="inviteForm">
        @for (field of fields; track field.name) {
          @let control = inviteForm.controls[field.name];
          <ion-input
            fill="outline"
            labelPlacement="stacked"
            autocomplete="off"
            [formControl]="control"
            [label]="(field.label | translate) + (control.hasValidator(required) ? ' *' : '')"
            [errorText]="'fieldMandatory' | translate: (field.label | translate)"
          />
        }
      </form>
    </ion-content>
    <ion-footer>
      <ion-toolbar>
        <ion-button expand="block" qelSubmit [group]="inviteForm" (qelSubmit)="onValiderSaisieExterne()">
          {{ 'valider' | translate }}
        </ion-button>
      </ion-toolbar>
    </ion-footer>
  `,
  styleUrls: ['./guests.scss'],
  styles: `
    form {
      display: flex;
      flex-direction: column;
      gap: var(--space-4);
    }
  `,
  imports: [
    IonButton,
    IonContent,
    IonFooter,
    IonInput,
    IonToolbar,
    ReactiveFormsModule,
    SubmitDirective,
    TranslatePipe,
  ],
})
export class ExternalGuestComponent implements OnInit {
  readonly typeDisplayFonction = input.required<number>();
  readonly choice = output<Invite>();

  /**
   * Has to be the same function object that the controls receive, since hasValidator compares by
   * reference. The template uses it to put the star after a mandatory label.
   */
  protected readonly required = Validators.required;
  protected readonly inviteForm = new FormGroup({
    nom: new FormControl('', Validators.required),
    prenom: new FormControl<string | null>(null),
    societe: new FormControl('', Validators.required),
    fonction: new FormControl<string | null>(null),
  });
  /**
   * Drawn in this order. The function field must stay last, because ngOnInit hides it by cutting
   * off the final entry.
   */
  protected fields: readonly Field[] = [
    { name: 'nom', label: 'nom' },
    { name: 'prenom', label: 'prenom' },
    { name: 'societe', label: 'societe' },
    { name: 'fonction', label: 'function' },
  ];

  /**
   * Inputs are not set yet in the constructor, so the mode is read here, before the template first
   * draws the fields. A later change of the input has no effect.
   */
  ngOnInit(): void {
    if (this.typeDisplayFonction() === HIDDEN) this.fields = this.fields.slice(0, -1);
    if (this.typeDisplayFonction() === MANDATORY) this.inviteForm.controls.fonction.addValidators(Validators.required);
  }

  protected onValiderSaisieExterne(): void {
    // Takes nom out because its control is typed as nullable and gets an empty string as fallback.
    // The other three go through as they are, so a hidden function field is emitted as null.
    const { nom, ...others } = this.inviteForm.getRawValue();
    // A guest typed by hand has no record behind it, hence id 0, an empty code and no favourite
    // id.
    this.choice.emit({ nom: nom ?? '', ...others, typeInvite: TypeInvite.Externe, id: 0, code: '', idFavoris: null });
  }
}
