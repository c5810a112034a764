/** State of a trip. */
export enum EtatVoyage {
  Indefini = 0,
  EnCreation = 1,
  EnValidation = 2,
  Validee = 3,
  Annulee = 4,
  Refusee = 5,
  Terminee = 6,
  Verouillee = 7,
  ACompleter = 8,
}
