/** How far a limit is exceeded: a warning lets the note pass, a blocking one does not. */
export enum TypeDepassement {
  Aucun = 0,
  Avertissant = 1,
  Bloquant = 2,
}
