/*
 * Checks which rows fraisRows makes of an expense. Each case of the table names the entered
 * fields, the labels expected with their text or tick and, where it matters, another context.
 * Translation is replaced by one that returns the key, so the expected labels are text keys, while
 * the formatting is the real one and is checked along with the rows.
 */
import { provideHttpClient } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { ContextService } from '@app/core/context/context.service';
import { TypeFormatCodeLibelle, type User } from '@app/core/session/user';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from '@app/domain/format/format.service';
import type { FraisSaisi } from '@app/domain/notes/frais-saisi.records';
import { type FraisContext, fraisRows } from './frais-rows';

/**
 * The context of the cases that give none: neither a per diem nor rejected.
 */
const OWN: FraisContext = { isPerdiem: false, isRejected: false };
const euros = (montant: number) => ({ montant, devise: { code: 'EUR' } });
/**
 * A rate of 100 euros against 16,000 of the given currency. With "EUR" both sides are in one
 * currency, which is the case that a rejected expense leaves out.
 */
const rate = (code: string) => ({
  uniteValeur: 100,
  uniteDevise: { code: 'EUR' },
  coursValeur: 16_000,
  coursDevise: { code },
});
/**
 * Company fields bring their own label, which is why "own" is expected as it stands.
 */
const zone = (type: number, value: unknown) => ({ listeZu: [{ type, libelleField: 'own', value }] });

describe('what was entered for an expense', () => {
  /** By label: the text, or whether the box is ticked. */
  const shown = (frais: Partial<FraisSaisi>, context = OWN) => {
    // The cases give a few fields only, so fraisRows has to cope with all others being undefined.
    const rows = fraisRows(
      frais as FraisSaisi,
      context,
      TestBed.inject(TranslateService),
      TestBed.inject(FormatService),
    );
    // With ?? a box that is not ticked stays false; || would put its missing text there instead.
    // Rows with the same label would overwrite each other, and the comparison ignores the order of
    // keys, so neither repeated labels nor the order of rows are tested.
    return Object.fromEntries(rows.map(({ isTicked, label, text }) => [label, isTicked ?? text]));
  };

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient()] });
    // Replaced before any row is built. Units go through it too, hence "36 km" and "36 mi".
    vi.spyOn(TestBed.inject(TranslateService), 'translate').mockImplementation((key) => key);
    const formatSettings = { serviceFormat: TypeFormatCodeLibelle.Libelle };
    // With this setting the service case expects "Sales" alone, without its code "S".
    TestBed.inject(ContextService).set({ user: { formatSettings } as User, devises: [] });
  });

  // Several cases sit right at a limit: a count of 1 shows nothing, 3 with the employee leaves 2
  // guests, and a 0 in a company field shows until the expense is rejected. The whole object is
  // compared, so a row too many fails as well.
  it.each<[string, Partial<FraisSaisi>, object, FraisContext?]>([
    ['nothing for what was left out', { service: { id: 0, libelle: '' }, nif: '', nombreLitres: 0, nombre: 1 }, {}],
    ['a service', { service: { code: 'S', libelle: 'Sales' } }, { service: 'Sales' }],
    ['no time of the year 1', { time: '0001-01-01T00:00:00Z' }, {}],
    ['a time', { time: '2026-03-05T14:05:00' }, { heure: '14:05' }],
    ['a count', { nombre: 3, typeNombre: 0 }, { nombreMaj: '3' }],
    ['guests without the employee', { nombre: 3, typeNombre: 1 }, { nombreInvites: '2' }],
    ['kilometres', { nombre: 36, typeNombre: 2, uniteDistance: 1 }, { kmDeclares: '36 km' }],
    ['miles', { nombre: 36, typeNombre: 2, uniteDistance: 2 }, { milesDeclares: '36 mi' }],
    ['a company field with a day', zone(2, '2026-03-05T00:00:00Z'), { own: '03/05/2026' }],
    ['a box that is not ticked', zone(4, false), { own: false }],
    ['a number of 0', zone(3, 0), { own: '0' }],
    ['an empty company field', zone(1, ''), {}],
    ['no number of 0 once rejected', zone(3, 0), {}, { ...OWN, isRejected: true }],
    ['a rate', { uniteCours: rate('USD') }, { uniteCours: '€100.00 -> $16,000.00' }],
    ['a rate of one currency', { uniteCours: rate('EUR') }, { uniteCours: '€100.00 -> €16,000.00' }],
    ['no such rate once rejected', { uniteCours: rate('EUR') }, {}, { ...OWN, isRejected: true }],
    ['a flat amount', { montantForfait: euros(8) }, { montantForfait: '€8.00' }],
    ['no flat amount of a usual journey', { montantForfait: euros(8), trajetType: 'Home' }, {}],
    ['no remark of a per diem', { remarque: 'x', montantReel: euros(8) }, {}, { ...OWN, isPerdiem: true }],
    ['ticked boxes', { nonPaiement: true, distancierAR: false }, { nonPaye: true }],
  ])('shows %s', (_, frais, expected, context) => {
    // A case without a fourth value passes undefined, which makes the default OWN apply.
    expect(shown(frais, context)).toEqual(expected);
  });
});
