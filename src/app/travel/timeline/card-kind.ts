/*
 * Decides which kind of card draws an element of a trip, or that none does. Known bookings are
 * looked up first, then elements such as meetings and memos, and only then the further types by
 * their category.
 */
import {
  CategorieTypePresta,
  type Prestation,
  TypePrestation,
  TypeTimeLineElement,
} from '@app/domain/travel/prestation.records';

export type CardKind =
  'avion' | 'train' | 'avionTrain' | 'location' | 'taxi' | 'vehicule' | 'autre' | 'service' | 'rendezVous' | 'memo';

const BOOKINGS: Readonly<Partial<Record<TypePrestation, CardKind>>> = {
  [TypePrestation.Avion]: 'avion',
  [TypePrestation.Train]: 'train',
  [TypePrestation.AvionTrain]: 'avionTrain',
  [TypePrestation.Location]: 'location',
  [TypePrestation.Taxi]: 'taxi',
  [TypePrestation.VehiculeSociete]: 'vehicule',
  [TypePrestation.VehiculePersonnel]: 'vehicule',
};

const ELEMENTS: Readonly<Record<number, CardKind>> = {
  [TypeTimeLineElement.RendezVous]: 'rendezVous',
  [TypeTimeLineElement.Memo]: 'memo',
};

const OTHERS: Readonly<Partial<Record<CategorieTypePresta, CardKind>>> = {
  [CategorieTypePresta.Reservation]: 'autre',
  [CategorieTypePresta.Service]: 'service',
};

/** The card that draws an element of a trip; hotels, documents and some others have none. */
export function cardKind(presta: Prestation): CardKind | undefined {
  // Type 1 gives 'avion' at once. Type 53 of category 3 is in neither of the first tables, passes
  // the test below and gives 'service'.
  const { categorieTypePresta, isShowOnTimeLine, typePrestation, typeTimeLineElement } = presta;
  const kind = BOOKINGS[typePrestation] ?? ELEMENTS[typeTimeLineElement ?? 0];
  // The flag isShowOnTimeLine counts only for types above Autre; a kind found before is returned
  // without regard to it.
  if (kind || typePrestation <= TypePrestation.Autre || !isShowOnTimeLine) return kind;
  return categorieTypePresta && OTHERS[categorieTypePresta];
}
