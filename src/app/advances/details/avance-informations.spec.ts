import { TestBed } from '@angular/core/testing';
import { ContextService } from '@app/core/context/context.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { type Avance, EtatAvance } from '@app/domain/advances/advances.records';
import { AvanceInformationsComponent } from './avance-informations.component';

/** Each line as its label and its value. */
function lines(members: Partial<Avance>, isMine = false): string[] {
  TestBed.configureTestingModule({
    providers: [
      { provide: TranslateService, useValue: { translate: (...texts: unknown[]) => texts.filter(Boolean).join(' ') } },
    ],
  });
  TestBed.inject(ContextService).set({ devises: [] });
  const fixture = TestBed.createComponent(AvanceInformationsComponent);
  fixture.componentRef.setInput('avance', { id: 1, ...members });
  fixture.componentRef.setInput('isMine', isMine);
  fixture.detectChanges();
  const host = fixture.nativeElement as HTMLElement;
  return [...host.querySelectorAll('dt')].map((dt) => `${dt.textContent}: ${dt.nextElementSibling?.textContent}`);
}

const [hanna, david] = [
  { id: 14, nom: 'Fontaine', prenom: 'Hanna' },
  { id: 27, nom: 'Lambert', prenom: 'David' },
];

it.each<[Partial<Avance>, string[]]>([
  [{ montantDispo: 0, montantValide: 0, remarque: '', mission: { nMission: '2401' } }, []],
  [
    { montant: 20, deviseDemande: { code: 'EUR' }, montantDemande: 20, codeDevise: 'USD' },
    ['montantDemande: €20.00', 'montantDemande: $20.00'],
  ],
  [
    { mission: { nMission: '2401', objectif: 'Audit', libelleAff: 'Lyon' } },
    ['avanceVoyage: 2401 - Audit', 'avanceVoyage: Lyon'],
  ],
  [{ typeOrigineAvance: 3, statut: EtatAvance.Validee }, ['avanceType: typeAvanceCarte']],
  [{ typeOrigineAvance: 3, statut: EtatAvance.Refusee }, []],
  [{ userLog: hanna, userUsed: hanna }, ['clotureePar: Hanna Fontaine']],
  [{ userLog: david, userUsed: hanna }, ['clotureePar: xPourLeCompteDeY David Lambert Hanna Fontaine']],
  [{ dateCloture: '2026-03-05T23:30:00Z' }, ['dateDeCloture: 03/05/2026']],
])('shows what there is of %j', (members, expected) => {
  expect(lines(members)).toEqual(expected);
});

it('tells the company to approvers only', () => {
  const members = { societe: { id: 1, libelle: 'Lumen' }, service: { libelle: 'Sales' } };
  expect(lines(members)).toEqual(['avanceSociete: Lumen', 'avanceService: Sales']);
  TestBed.resetTestingModule();
  expect(lines(members, true)).toEqual([]);
});
