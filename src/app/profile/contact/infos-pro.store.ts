/*
 * Supplies the work address half of the contact page and tells how that address relates to those
 * of the company and the site. Each of the three addresses is first brought into the same shape,
 * so that they can be compared and copied. The form as the back-end sent it is kept in known,
 * because its flags speak only for the address that came with them. Taking over the address of the
 * company or the site changes the form without marking it as changed.
 */
import { Injectable, computed, inject } from '@angular/core';
import { type Observable, tap } from 'rxjs';
import type { FieldValues } from '@app/core/forms/with-values';
import type { SaisieInfoPro } from '@app/domain/people/coordonnees.records';
import { ProfilService } from '@app/domain/people/profil.service';
import { type Problems, isMissing } from '@app/ui-kit/forms/problems';
import { DetailsStore } from './details.store';
import { infosProsOf } from './infos-envoyees';
import { type AddressFields, type PostalAddress, copyOf, isSameAddress } from './postal-address';
import { comparison } from './work-sites';

const companyOf = (form: SaisieInfoPro): PostalAddress => ({
  adresse1: form.adresse1Societe,
  adresse2: form.adresse2Societe,
  cp: form.codePostalSociete,
  ville: form.villeSociete,
});

const siteOf = (form: SaisieInfoPro): PostalAddress => ({
  adresse1: form.adresse1Etablissement,
  adresse2: form.adresse2Etablissement,
  cp: form.codePostalEtablissement,
  ville: form.villeEtablissement,
});

/**
 * Unlike the two above, the work address lies in form fields, so its parts are read from their
 * values.
 */
const workOf = (form: SaisieInfoPro): PostalAddress => ({
  adresse1: form.adresse1AdresseProField.value,
  adresse2: form.adresse2AdresseProField.value,
  cp: form.cpAdresseProField.value,
  ville: form.villeAdresseProField.value,
});

/** The work address, which may be that of the company or of the site where the user works. */
@Injectable()
export class InfosProStore extends DetailsStore<SaisieInfoPro> {
  private readonly profil = inject(ProfilService);
  /**
   * The form as the last request brought it. Clearing the store leaves it in place, but comparison
   * stops at the empty form before reading it.
   */
  private known?: SaisieInfoPro;

  /**
   * This is also true while there is no adresse1 at all; textToLocate then gives null and no
   * lookup is made.
   */
  override readonly canLocate = computed(() => !this.address()?.adresse1.value?.geoPoint);

  /** Whose address it is: what the back-end said of the one it sent, or what the addresses themselves say. */
  readonly comparison = computed(() => {
    const form = this.form.value();
    if (!form) return null;
    const work = workOf(form);
    // Set in request before the form is passed on, so it is there whenever a loaded form is.
    const known = this.known!;
    // Once the user changes the postcode, say, this turns false and the flags of the back-end no
    // longer count. From then on only the addresses themselves are compared.
    const isAsSent = isSameAddress(work, workOf(known));
    // A place without adresse1 never matches; otherwise an empty work address would pass for that
    // of a company that has none.
    const isAt = (place: PostalAddress) => !!place.adresse1 && isSameAddress(work, place);
    // The two tests differ: the company needs only an adresse1, the site one with a point on the
    // map.
    return comparison({
      isCompany: (isAsSent && known.isSameProfessionalAdress) || isAt(companyOf(form)),
      isSite: (isAsSent && known.isSameEstablishmentAdress) || isAt(siteOf(form)),
      hasCompany: !!form.adresse1Societe,
      hasSite: !!form.adresse1Etablissement?.geoPoint,
    });
  });

  /** An address that is there to be had again counts as no unsaved change. */
  getAdressSociete(): void {
    // Needs a loaded form. The base method set would ignore an empty one, but companyOf reads it
    // before that.
    this.set(this.valuesOf(copyOf(companyOf(this.form.value()!))));
  }

  getAdressEtablissement(): void {
    this.set(this.valuesOf(copyOf(siteOf(this.form.value()!))));
  }

  protected override request(): Observable<SaisieInfoPro> {
    return this.profil.getInfoProsSaisie().pipe(tap((form) => (this.known = form)));
  }

  /**
   * The second address line is not checked, and addressOf marks it as optional. The other parts
   * keep the isObligatoire that came with the form, which also decides whether the pickers offer
   * an empty choice.
   */
  protected override problems(form: SaisieInfoPro): Problems {
    const { adresse1, cp, ville } = this.addressOf(form);
    return {
      adresse1: isMissing(adresse1) ? this.translate.translate('adresse1ProErr') : undefined,
      cp: isMissing(cp) ? this.translate.translate('champCpObligatoire') : undefined,
      ville: isMissing(ville) ? this.translate.translate('villeProErr') : undefined,
    };
  }

  protected override saveRequest(form: SaisieInfoPro) {
    return this.profil.saveInfosPros(infosProsOf(form));
  }

  protected override addressOf(form: SaisieInfoPro): AddressFields {
    return {
      adresse1: form.adresse1AdresseProField,
      adresse2: { ...form.adresse2AdresseProField, isObligatoire: false },
      cp: form.cpAdresseProField,
      ville: form.villeAdresseProField,
    };
  }

  protected override valuesOf(address: Partial<PostalAddress>): FieldValues<SaisieInfoPro> {
    return {
      adresse1AdresseProField: address.adresse1,
      adresse2AdresseProField: address.adresse2,
      cpAdresseProField: address.cp,
      villeAdresseProField: address.ville,
    };
  }

  /**
   * Empty parts are dropped before joining, so no double spaces arise: '1 place de la Gare',
   * '51100' and 'Reims' give '1 place de la Gare 51100 Reims'. Without a place the result is null.
   */
  protected override textToLocate({ adresse1: { value } }: AddressFields): string | null {
    return value && [value.adresseLine, value.codePostal, value.commune].filter(Boolean).join(' ');
  }
}
