/*
 * Tests how the odometer service judges, trims, drops and refreshes the vehicles it holds, with
 * the HTTP and context services replaced by stubs. Small builders make partial records that hold
 * little more than the fields the checks read. Each test gets a new service, while the `get` mock
 * and `userChange$` are shared by all. Results are observed through the service's public answers,
 * as its held list is private.
 */
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, Subject, of } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { ApiService } from '@app/core/http/api.service';
import type { DetailCompteursNote, ReleveOuFrais, VehiculeSociete } from './releve-compteur.records';
import { ReleveCompteurService } from './releve-compteur.service';

/**
 * The cast is enough because the check reads only `idReleve` and the length of `fraisAssocies`:
 * `releve(1, 5)` is stored reading 1 covering expense 5, and `releve(2)` covers nothing.
 */
const releve = (idReleve: number, ...frais: number[]) =>
  ({ idReleve, fraisAssocies: frais.map((idFrais) => ({ idFrais })) }) as ReleveOuFrais;
/**
 * Without an `idReleve`, `isReleve` filters it out, so it never counts as the first reading.
 */
const lone = { idFrais: 9 } as ReleveOuFrais;

const vehicule = (id: number, ...items: ReleveOuFrais[]): VehiculeSociete => ({
  id,
  numPlaque: '',
  marque: '',
  listeRelevesOuFraisSuiviKm: items,
});
/**
 * The id is always 1, the one that the table of cases asks about.
 */
const flagged = (...items: ReleveOuFrais[]) => ({ ...vehicule(1, ...items), isDefaultFlaggedVehicle: true });
const complete = (id: number) => vehicule(id, releve(1, 5));
/**
 * The lone distance is filtered out, which leaves no first reading and so makes the vehicle
 * incomplete.
 */
const incomplete = (id: number) => vehicule(id, lone);

const detail = (idNote: number, ...vehicules: VehiculeSociete[]) =>
  ({ idNote, data: { vehicules } }) as DetailCompteursNote;

describe('ReleveCompteurService', () => {
  const get = vi.fn();
  // A BehaviorSubject emits on subscription, so the service already clears its list once in its
  // constructor, before a test fills it.
  const userChange$ = new BehaviorSubject<unknown>(undefined);
  let service: ReleveCompteurService;

  beforeEach(() => {
    // The mock outlives a test; without the reset, earlier calls would break the check that `get`
    // was not called.
    get.mockReset();
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { get } },
        { provide: ContextService, useValue: { userChange$ } },
      ],
    });
    service = TestBed.inject(ReleveCompteurService);
  });

  // A default vehicle needs any reading with an id above 0. For the others only the first reading
  // counts, and it must cover a distance: `releve(2), releve(1, 5)` fails although the second one
  // does.
  it.each([
    ['a default vehicle with a stored reading', flagged(lone, releve(3)), true],
    ['a default vehicle with distances only', flagged(lone), false],
    ['a default vehicle whose reading is not stored', flagged(releve(0, 5)), false],
    ['a first reading that covers a distance', vehicule(1, lone, releve(1, 5), releve(2)), true],
    ['a first reading that covers none', vehicule(1, releve(2), releve(1, 5)), false],
    ['a first reading that is not stored but covers a distance', vehicule(1, releve(0, 5)), true],
    ['distances only', vehicule(1, lone), false],
    ['no list', { id: 1, numPlaque: '', marque: '' }, false],
  ])('judges %s', (_, held, isValid) => {
    service.setListVehicules(detail(1, held));
    expect(service.isVehiculeCompteurValid(1)).toBe(isValid);
    // With a single vehicle held, the answer for it and the answer for the whole list must agree.
    expect(service.allCompteursValid()).toBe(isValid);
    expect([service.errCompteurColor(), service.errCompteurColorMenu()]).toEqual(
      isValid ? ['', ''] : ['errDanger', 'errDangerMenu'],
    );
  });

  it('has nothing to mark without a list, in an empty one, or for a vehicle outside it', () => {
    expect([service.isVehiculeCompteurValid(1), service.allCompteursValid()]).toEqual([true, true]);
    service.setListVehicules(detail(1));
    expect(service.allCompteursValid()).toBe(true);
    service.setListVehicules(detail(1, incomplete(1)));
    expect(service.isVehiculeCompteurValid(2)).toBe(true);
  });

  // The ids are 1, 2, 1. Asking for 1 finds index 0, which is complete, while index 2 fails the
  // whole list. Removing 7 matches nothing and changes nothing; removing 1 drops index 2 and
  // leaves two complete entries.
  it('judges the first entry of a vehicle and takes out the last', () => {
    service.setListVehicules(detail(1, complete(1), complete(2), incomplete(1)));
    expect([service.isVehiculeCompteurValid(1), service.allCompteursValid()]).toEqual([true, false]);
    service.removeFromlistVehicules(7);
    expect(service.allCompteursValid()).toBe(false);
    service.removeFromlistVehicules(1);
    expect(service.allCompteursValid()).toBe(true);
  });

  // Entering note 4 keeps its list; entering 5 clears it, and no list means no mark.
  it('marks the note whose vehicles it holds, and no other', () => {
    service.setListVehicules(detail(4, incomplete(1)));
    service.enterNote(4);
    expect(service.errCompteurColorMenu()).toBe('errDangerMenu');
    service.enterNote(5);
    expect(service.errCompteurColorMenu()).toBe('');
  });

  it('refreshes the list that it holds, and only then', async () => {
    await service.update();
    expect(get).not.toHaveBeenCalled();
    service.setListVehicules(detail(4, incomplete(1)));
    get.mockReturnValue(of(detail(4, complete(1))));
    await service.update();
    expect(service.allCompteursValid()).toBe(true);
  });

  // The held list is complete and the late answer is not, so true means that the answer was
  // dropped and false that it was applied.
  it.each([
    ['left the note', () => service.cleanList(), true],
    ['went to another one', () => service.setListVehicules(detail(5, complete(1))), true],
    ['works for somebody else', () => userChange$.next({}), true],
    ['stayed', () => undefined, false],
  ])('keeps the right list when an answer comes late and the user %s', async (_, leave, isValid) => {
    // A Subject answers only when told to, so `leave` can run between request and answer. `update`
    // subscribes before its first wait, so the value sent later is not missed.
    const answer = new Subject<DetailCompteursNote>();
    get.mockReturnValue(answer);
    service.setListVehicules(detail(4, complete(1)));
    const updated = service.update();
    leave();
    answer.next(detail(4, incomplete(1)));
    await updated;
    expect(service.allCompteursValid()).toBe(isValid);
  });
});
