/*
 * Renders the detail screen of one cumulative limit over a stubbed service and checks the texts it
 * shows. Each test goes through `show`, which answers the load with the shared fixture under a
 * chosen limit type, enters the view by hand and returns the rendered element. Amounts and counts
 * in the fixture all differ, so mixing up the two, or two of the totals, changes an expected text.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { LimitesEnCumulService } from '@app/domain/approval/limites-en-cumul.service';
import { type DetailLimiteCumul, TypeLimiteCumul } from '@app/domain/approval/limits.records';
import { DetailsLimiteCumulComponent } from './details-limite-cumul.component';

/**
 * The empty `valeurAxe` brings out the 'aucunAxe' fallback, and the empty `listeNatures` makes a
 * row without a value, which has to be missing from the expected `dd` texts.
 */
const detail: DetailLimiteCumul = {
  typeDepassement: 1,
  limite: 'Meals <20',
  typeLimite: TypeLimiteCumul.Montant,
  nombreDepassement: 3,
  montantDepassement: 30,
  codeDeviseSoc: 'EUR',
  listeNatures: [],
  valeurAxe: '',
  typePeriode: 0,
  debutPeriode: '2026-03-01T00:00:00Z',
  finPeriode: '2026-03-31T00:00:00Z',
  montantAvertissant: 10,
  montantBloquant: 20,
  montantCumule: 40,
  nombreAvertissant: 1,
  nombreBloquant: 2,
  nombreCumule: 4,
  listeFraisOuFactures: [
    {
      isFrais: true,
      numeroNote: 1042,
      numeroFacture: '',
      montant: 50,
      nombre: 5,
      date: '2026-03-05T00:00:00Z',
      nature: { id: 1, code: 'REP', libelle: 'Meals', icone: '' },
      etatNote: 1,
    },
  ],
};

/**
 * Must be called once per test at most, since the testing module is configured here.
 */
async function show(typeLimite: TypeLimiteCumul): Promise<HTMLElement> {
  TestBed.configureTestingModule({
    providers: [
      { provide: LimitesEnCumulService, useValue: { detailsByIdVal: () => of({ ...detail, typeLimite }) } },
      { provide: ModalService, useValue: {} },
    ],
  });
  TestBed.inject(ContextService).set({ devises: [] });
  const fixture = TestBed.createComponent(DetailsLimiteCumulComponent);
  fixture.componentRef.setInput('idLimiteVal', 7);
  // No Ionic outlet drives the page here, so its entry hook is called directly; the id has to be
  // set before, as 0 would close the window instead of loading.
  fixture.componentInstance.ionViewWillEnter();
  await fixture.whenStable();
  return fixture.nativeElement as HTMLElement;
}
const texts = (host: HTMLElement, selector: string) =>
  [...host.querySelectorAll(selector)].map((element) => element.textContent.trim());

// With `Aucun` the excess is empty: the description ends in a space, which `texts` trims, and the
// three totals drop out of the rows.
it.each([
  { type: TypeLimiteCumul.Montant, excess: 'deXValeur €30.00', totals: ['€10.00', '€20.00', '€40.00'], item: '€50.00' },
  { type: TypeLimiteCumul.Nombre, excess: 'deXValeur 3', totals: ['1', '2', '4'], item: '5' },
  // Counted as a whole, listed by amount.
  { type: TypeLimiteCumul.Occurrence, excess: 'deXValeur 3', totals: ['1', '2', '4'], item: '€50.00' },
  { type: TypeLimiteCumul.Aucun, excess: 'deXValeur', totals: [], item: '' },
])('shows what a limit of type $type adds up', async ({ type, excess, totals, item }) => {
  const host = await show(type);
  expect(texts(host, 'qel-alert p')).toEqual([excess]);
  expect(texts(host, 'dd')).toEqual(['aucunAxe', 'du 03/01/2026 au 03/31/2026', ...totals]);
  expect(texts(host, '.item .amount')).toEqual([item]);
});

it('shows the name of a limit as it was written', async () => {
  const host = await show(TypeLimiteCumul.Nombre);
  // The name holds a less-than sign, which has to come back as one character: escaped twice, it
  // would show as an entity.
  expect(texts(host, 'qel-alert strong')).toEqual(['depassementDeLimiteAvertissante (Meals <20)']);
});
