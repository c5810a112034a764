/*
 * Supplies the e-mail and home address half of the contact page: how it is loaded, checked and
 * sent, while the base class runs the steps. Loading asks for the details first and then for the
 * bank account, whose kind is kept beside the form. Saving puts that kind back into the body.
 */
import { Injectable, computed, inject } from '@angular/core';
import { type Observable, map, switchMap, tap } from 'rxjs';
import type { FieldConfig } from '@app/core/forms/field-config';
import type { FieldValues } from '@app/core/forms/with-values';
import type { TypeCompte } from '@app/domain/people/banque.records';
import type { SaisieInfoPerso } from '@app/domain/people/coordonnees.records';
import { ProfilService } from '@app/domain/people/profil.service';
import { type Problems, isMissing } from '@app/ui-kit/forms/problems';
import { loadedModel } from '../loaded-model';
import { DetailsStore } from './details.store';
import { infosPersosOf } from './infos-envoyees';
import type { AddressFields, PostalAddress } from './postal-address';

/**
 * Makes a copy, so the field in the form keeps the isObligatoire that the back-end sent.
 */
const optional = <T>(field: FieldConfig<T>): FieldConfig<T> => ({ ...field, isObligatoire: false });

/** The e-mails and the home address, which nobody has to give. */
@Injectable()
export class InfosPersoStore extends DetailsStore<SaisieInfoPerso> {
  private readonly profil = inject(ProfilService);
  /**
   * Set by request as a side effect and read by saveRequest. It stays undefined when the bank
   * account has no kind.
   */
  private typeCompte?: TypeCompte;

  /**
   * At home only the postcode is looked up, and only while there is no adresse1: '51100' alone can
   * be located, but not once a place is chosen.
   */
  override readonly canLocate = computed(() => {
    const address = this.address();
    return !!address && !address.adresse1.value && !!address.cp.value;
  });

  /** They are saved together with the kind of the bank account: without it, the save would take the account away. */
  protected override request(): Observable<SaisieInfoPerso> {
    // The details are passed on only after the kind is stored, so a form that has arrived can be
    // saved. If the second request fails, the whole load fails.
    return this.profil.getInfoPersoSaisie().pipe(
      loadedModel(),
      switchMap((info) =>
        this.profil.postReferencesBancairesSaisie(false).pipe(
          tap(({ typeCompteField }) => (this.typeCompte = typeCompteField.value?.id)),
          map(() => info),
        ),
      ),
    );
  }

  /**
   * Only the e-mails are checked, as addressOf makes each part of the address optional.
   */
  protected override problems({ email1Field, email2Field }: SaisieInfoPerso): Problems {
    const problem = (field: FieldConfig) =>
      isMissing(field) ? this.translate.translate('fieldMandatory', field.libelleField) : undefined;
    return { email1: problem(email1Field), email2: problem(email2Field) };
  }

  protected override saveRequest(form: SaisieInfoPerso) {
    return this.profil.saveInfosPersos(infosPersosOf(form, this.typeCompte));
  }

  protected override addressOf(form: SaisieInfoPerso): AddressFields {
    return {
      adresse1: optional(form.adresse1AdressePersoField),
      adresse2: optional(form.adresse2AdressePersoField),
      cp: optional(form.cpAdressePersoField),
      ville: optional(form.villeAdressePersoField),
    };
  }

  /**
   * Parts that are not given come out as undefined and emptied ones as null: { ville: null } gives
   * null for the city and undefined for the other three.
   */
  protected override valuesOf(address: Partial<PostalAddress>): FieldValues<SaisieInfoPerso> {
    return {
      adresse1AdressePersoField: address.adresse1,
      adresse2AdressePersoField: address.adresse2,
      cpAdressePersoField: address.cp,
      villeAdressePersoField: address.ville,
    };
  }

  protected override textToLocate({ cp }: AddressFields): string | null {
    return cp.value;
  }
}
