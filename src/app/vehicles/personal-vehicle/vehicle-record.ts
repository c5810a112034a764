/*
 * Turns the form into what the back-end receives: vehiculeOf flattens the field configurations
 * into a plain record, and formDataOf packs that record with the file, if there is one.
 */
import type {
  CertificatImmatriculation,
  SaisieVehiculePersonnel,
  VehiculePersonnel,
} from '@app/domain/vehicles/vehicule-personnel.records';
import { readDecimal } from '@app/ui-kit/forms/decimal';

/** The registration document of a vehicle. One that was just chosen is not in the document store yet. */
export interface CarteGrise extends CertificatImmatriculation {
  /**
   * Set only for a newly chosen file.
   */
  data?: File;
}

/** Fields out of sight go with the others. */
export function vehiculeOf(id: number, form: SaisieVehiculePersonnel, carteGrise?: CarteGrise): VehiculePersonnel {
  // A missing field or an empty text reads as NaN, which becomes -1 below, while "0" stays 0.
  const tauxCo2 = readDecimal(form.tauxCo2Field?.value);
  // Kind, fuel and type approval are asserted to be there. That holds because the store runs
  // problemsOf first, which reports these three whether visible or not.
  return {
    id,
    bInmOuUtilFrance: form.bInmOuUtilFranceField.value,
    cylindree: readDecimal(form.cylindreeField.value) || 0,
    dateCirculation: form.dateCirculationField.value,
    dateSortie: form.dateSortieField.value ?? null,
    genre: form.genreField.value!.id,
    marque: form.marqueField.value,
    numPlaque: form.numPlaqueField.value,
    pasTauxCO2Renseigne: form.pasTauxCO2RenseigneField.value,
    puissanceFiscale: form.puissanceFiscaleField.value?.id ?? 0,
    puissanceFiscaleMoto: form.puissanceFiscaleMotoField.value?.id ?? 0,
    tauxCo2: Number.isNaN(tauxCo2) ? -1 : tauxCo2,
    type: form.typeField.value,
    typeCarburant: form.typeCarburantField.value!.id,
    typeReception: form.typeReceptionField.value!.id,
    assureVoyage: form.assureVoyageField.value,
    affPersonnes: form.affPersonnesField.value,
    fichierCertificatImmatriculation: { fileName: carteGrise?.fileName ?? null, data: null, deleted: false },
  };
}

/**
 * The default lets a vehicle without a document through.
 */
export function formDataOf(vehicule: VehiculePersonnel, { data }: Partial<CarteGrise> = {}): FormData {
  const form = new FormData();
  // The file travels as a part of its own; the JSON carries just its name, with data set to null.
  if (data) form.append('FILE', data);
  form.append('VEHICULE', JSON.stringify(vehicule));
  return form;
}
