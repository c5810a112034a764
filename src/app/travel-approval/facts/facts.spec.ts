/*
 * Checks the texts an approver reads about bookings, trips and the timeline. Each table row feeds
 * a partial record to the real functions and compares the outcome with complete expected lines.
 * Translation is replaced by an echo of its key, while formatting is real, so the expectations
 * show keys beside formatted dates and prices. The setup before each test supplies the user
 * settings that formatting depends on.
 */
import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { ContextService } from '@app/core/context/context.service';
import { TypeFormatCodeLibelle, type User } from '@app/core/session/user';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import type { PrestationControle } from '@app/domain/travel/controle.records';
import type { Prestation } from '@app/domain/travel/prestation.records';
import { prestaFacts } from '../details-presta/presta-facts';
import { countDocsEtServices, driveTimes, isDrawn, towns } from '../details-voyage/presta-lines';
import { voyageFacts } from '../details-voyage/voyage-facts';
import type { Fact } from './fact';

const [HOTEL, RENTAL, COMPANY_CAR, OWN_CAR, TAXI] = [3, 4, 5, 6, 17];
const paris = { fullName: 'Paris' };
const lyon = { fullName: 'Lyon' };
/**
 * Half an hour before midnight, so that a shift of one hour forward would turn March 5 into March
 * 6 and fail the tests.
 */
const start = '2026-03-05T23:30:00';
/**
 * Two days later and in the morning, so that start and end differ in both day and hour.
 */
const end = '2026-03-07T08:00:00';
const euros = (montant: number) => ({ montant, devise: { code: 'EUR' } });
const address = (formattedAddress: string) => ({ formattedAddress }) as never;

/**
 * Puts `info` in brackets at the end. In 'dossier1: P1 (70%) (dossierPrincipal)' the percentage
 * belongs to the value and only the last bracket is `info`.
 */
const lines = (facts: Fact[]) => facts.map(({ info, label, value }) => `${label}: ${value}${info ? ` (${info})` : ''}`);
/**
 * A function and not a constant, because the injector is built anew for each test.
 */
const translate = () => TestBed.inject(TranslateService);
const format = () => TestBed.inject(FormatService);

beforeEach(() => {
  // Must come before the first `inject`, after which the testing module can no longer be
  // configured.
  TestBed.configureTestingModule({ providers: [provideHttpClient()] });
  // Returns the key followed by its arguments: 'leDate' with '03/05/2026' gives 'leDate
  // 03/05/2026'. The tests therefore do not depend on the wording of any language.
  vi.spyOn(translate(), 'translate').mockImplementation((key, ...args) => [key, ...args].join(' '));
  // Files and departments are shown by code, which is why 'P1' is expected below and not
  // 'Project'.
  const formatSettings = { dossierFormat: TypeFormatCodeLibelle.Code, serviceFormat: TypeFormatCodeLibelle.Code };
  TestBed.inject(ContextService).set({ user: { formatSettings } as User, devises: [] });
});

describe('what an approver reads of a booking', () => {
  const shown = (presta: object) => lines(prestaFacts(presta as PrestationControle, translate(), format()));

  // Each row holds a name, a partial booking and all its lines in order. Several rows carry values
  // that must leave no line, such as 0 rooms for the hotel, the distance of the train or an empty
  // remark. A price of 0 does get its line, but a best online price of 0 does not.
  it.each<[string, object, string[]]>([
    [
      'a train',
      { typePrestation: 2, statut: 4, villeDebut: paris, villeFin: lyon, dateDebut: start, dateFin: end, nbKm: 400 },
      [
        'statut: typeEtatPrestationConfirmee',
        'depart: Paris',
        'arrivee: Lyon',
        'dateDeDepart: March 5, 2026 11:30 PM',
        'dateDArrivee: March 7, 2026 8:00 AM',
        'annulable: non',
      ],
    ],
    [
      'a hotel, by days',
      { typePrestation: HOTEL, statut: 9, villeDebut: lyon, dateDebut: start, dateFin: end, nbNuits: 2, nbChambres: 0 },
      [
        'statut: ',
        'lieu: Lyon',
        'dateArrivee: March 5, 2026',
        'dateDeDepart: March 7, 2026',
        'nombreDeNuits: 2',
        'annulable: non',
      ],
    ],
    [
      'a rental that ends where it began',
      {
        typePrestation: RENTAL,
        villeDebut: lyon,
        dateDebut: start,
        dateFin: start,
        compagnie: { libelle: 'Carrelo' },
        classe: { libelle: 'Estate' },
        isAnnulable: true,
      },
      [
        'statut: ',
        'lieuPrise: Lyon',
        'datePrise: March 5, 2026 11:30 PM',
        'loueur: Carrelo',
        'categorie: Estate',
        'annulable: oui',
      ],
    ],
    [
      'a taxi whose one address is known',
      { typePrestation: TAXI, villeDebut: paris, villeFin: lyon, adresseDepartFull: address('1 quai') },
      ['statut: ', 'depart: 1 quai', 'arrivee: Lyon', 'annulable: non'],
    ],
    [
      'an own car for whole days, without an end',
      {
        typePrestation: OWN_CAR,
        villeDebut: paris,
        dateDebut: start,
        typeAffichageJournee: 3,
        nbKm: 12,
        prix: euros(9),
      },
      ['statut: ', 'depart: ', 'dateDeDepart: March 5, 2026', 'dateDeFin: ', 'allerRetour: non', 'distance: 12 km'],
    ],
    [
      'a company car by the hour',
      { typePrestation: COMPANY_CAR, dateDebut: start, dateFin: start, typeAffichageJournee: 5, isAllerRetour: true },
      ['statut: ', 'dateDeDepart: March 5, 2026 11:30 PM', 'dateDeFin: March 5, 2026 11:30 PM', 'allerRetour: oui'],
    ],
    [
      'a price with its conditions, and what the back-end names itself',
      {
        prix: { ...euros(0), conditionTarifaire: 'No refund' },
        meilleurPrixOnline: euros(0),
        dateLimiteApprobation: '0001-01-01T00:00:00Z',
        libelleNombre: 'Badges',
        nombre: 2,
        libelleRemarque: 'Remark',
        remarque: '',
      },
      ['statut: ', 'prix: €0.00 (conditionsTarifaires)', 'annulable: non', 'Badges: 2'],
    ],
  ])('tells of %s', (_, presta, expected) => {
    // Compares the whole list, so an extra line, a missing one or another order fails too.
    expect(shown(presta)).toEqual(expected);
  });
});

describe('what an approver reads of a trip', () => {
  // `voyageFacts` maps `listZu` without a check, so an empty one is supplied; a row that brings
  // its own replaces it.
  const shown = (voyage: object) => lines(voyageFacts({ listZu: [], ...voyage } as never, translate(), format()));
  // The share may be left out, since `affectation` is read only when a split has several parts.
  const file = (id: number, affectation?: number) => ({ id, code: `P${id}`, libelle: 'Project', affectation });

  // The second file has an empty label and must vanish. A split with one share reads like a plain
  // file. With hidden shares the department itself appears, P4 and not P5. The same date text is
  // formatted for type 2 and left untouched for type 1.
  it.each<[string, object, string[]]>([
    [
      'start and end, where there are no stages',
      { dateDebut: start, villeDepart: { libelle: 'Paris' } },
      ['dateDebut: March 5, 2026 11:30 PM', 'villeDeDepart: Paris'],
    ],
    [
      'neither beside the stages',
      { afficherLesSegments: true, dateDebut: start, villeDepart: { libelle: 'Paris' } },
      [],
    ],
    ['a file', { dossier1: file(1), dossier2: { id: 0, code: '', libelle: '' } }, ['dossier1: P1']],
    ['a split with one share', { dossier1: file(1), dossier1Eclate: { value: [file(1, 100)] } }, ['dossier1: P1']],
    [
      'shares, the main one explained',
      { dossier1: file(1), dossier1Eclate: { value: [file(2, 30), file(1, 70)] } },
      ['dossier1: P2 (30%)', 'dossier1: P1 (70%) (dossierPrincipal)'],
    ],
    [
      'a department whose shares are hidden',
      { service: file(4), serviceEclate: { isVisible: false, value: [file(5, 1)] } },
      ['service: P4'],
    ],
    [
      'fields of the company',
      {
        listZu: [
          { libelle: 'Visa', typeZu: 2, valeur: start },
          { libelle: 'Centre', typeZu: 1, valeur: start },
        ],
      },
      ['Visa: 03/05/2026', `Centre: ${start}`],
    ],
  ])('shows %s', (_, voyage, expected) => {
    expect(shown(voyage)).toEqual(expected);
  });
});

describe('the timeline of an approver', () => {
  const presta = (members: object) => members as Prestation;

  // Covers a town that is null and one that is undefined; neither may leave a stray dash.
  it.each([
    [paris, lyon, 'Paris - Lyon'],
    [paris, paris, 'Paris'],
    [null, lyon, 'Lyon'],
    [paris, undefined, 'Paris'],
  ])('names towns once: %j to %j', (villeDebut, villeFin, expected) => {
    expect(towns(presta({ villeDebut, villeFin }))).toBe(expected);
  });

  // The number is `typeAffichageJournee`; 0 matches no case and falls to the empty text. Manner 2
  // names only the first day although the drive ends two days later, because that case reads
  // nothing but the hour from the end.
  it.each([
    [0, ''],
    [1, 'leDate 03/05/2026 - journeeEntiere'],
    [2, 'leDate 03/05/2026 de 11:30 PM aAccent 8:00 AM'],
    [3, 'du 03/05/2026 au 03/07/2026'],
    [4, 'du 03/05/2026 11:30 PM au 03/07/2026 8:00 AM'],
    [5, 'leDate 03/05/2026 aAccent 11:30 PM'],
  ])('tells when a car is on its way, in the manner %d', (typeAffichageJournee, expected) => {
    const drive = presta({ dateDebut: start, dateFin: end, typeAffichageJournee });
    expect(driveTimes(drive, translate(), format())).toBe(expected);
  });

  it('draws or counts services, and counts every document', () => {
    // The first is of the hidden type and stays undrawn despite its flag. Categories 3 and 4 are
    // services and documents, each once on the timeline and once off it.
    const list = [
      presta({ typePrestation: 7, isShowOnTimeLine: true }),
      presta({ typePrestation: 53, categorieTypePresta: 3, isShowOnTimeLine: true }),
      presta({ typePrestation: 61, categorieTypePresta: 3, isShowOnTimeLine: false }),
      presta({ typePrestation: 71, categorieTypePresta: 4, isShowOnTimeLine: true }),
      presta({ typePrestation: 71, categorieTypePresta: 4, isShowOnTimeLine: false }),
    ];
    expect(list.map(isDrawn)).toEqual([false, true, false, true, false]);
    // Only the service off the timeline counts, hence 1; both documents count, hence 2.
    expect(countDocsEtServices(list)).toEqual({ nbDocuments: 2, nbServices: 1 });
  });
});
