/*
 * Tests how answers to an approver's decisions turn into a message, a move to another screen and a
 * result, and how filters and sort turn into a request. The first part replaces navigation, toasts
 * and texts with mocks and compares everything the user would notice as one list. The second keeps
 * the real service and catches its request at the HTTP layer, so the body is checked just as it
 * would be sent.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { firstValueFrom } from 'rxjs';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ControleResultStatus, type FiltreNotesControle, type ReponseControle } from './control.records';
import { ExpenseControleErreurService } from './expense-controle-erreur.service';
import { ExpenseControleNotesService } from './expense-controle-notes.service';

/**
 * Within this file Error is the status, which hides the global class of that name.
 */
const { Success, Error, Refresh } = ControleResultStatus;
const LIST = '/expense-controle/liste-notes';

describe('ExpenseControleErreurService', () => {
  const call = () => vi.fn<(text?: string) => void>();
  // One object serves as NavController, Router and ToastService at once, so it needs just the
  // methods that the service calls on any of them. A further call in the service needs its mock
  // added here.
  const world = { error: call(), navigateByUrl: call(), back: call() };
  let service: ExpenseControleErreurService;

  /** The messages shown, and where the user is afterwards. */
  const seen = () => [
    ...world.error.mock.calls.flat(),
    ...world.navigateByUrl.mock.calls.flat(),
    ...world.back.mock.calls.map(() => 'back'),
  ];

  beforeEach(() => {
    // The mocks outlive a single test, so without the reset seen would also list the calls of
    // earlier rows.
    Object.values(world).forEach((each) => each.mockReset());
    TestBed.configureTestingModule({
      providers: [
        ...[NavController, Router, ToastService].map((provide) => ({ provide, useValue: world })),
        { provide: TranslateService, useValue: { translate: (key: string, numero?: number) => `${key} ${numero}` } },
      ],
    });
    service = TestBed.inject(ExpenseControleErreurService);
  });

  // A known code gives its own text with the note's number; other messages are shown unchanged.
  // "constructor" is such a message: the lookup by Object.hasOwn keeps it from matching what every
  // object inherits. Without a message the general text appears, and "undefined" follows it
  // because no number is passed to translate.
  it.each([
    ['LaNoteAPasEteValideNoteDejaControle', Refresh, ['laNoteAPasEteValideNoteDejaControle 12', LIST]],
    ['LaNoteAPasEteRefuseNoteDejaControle', Refresh, ['laNoteAPasEteRefuseNoteDejaControle 12', LIST]],
    ['LeFraisAPasEteRefuseNotePlusDispo', Error, ['leFraisAPasEteRefuseNotePlusDispo 12', LIST]],
    ['LeFraisAPasEteRefuseFraisPlusDispo', Error, ['leFraisAPasEteRefuseFraisPlusDispo 12', 'back']],
    ['AutoControle non autorisé', Error, ['erreurValideNoteAutoControle 12']],
    ['7783', Error, ['wkfDossierSupp 12']],
    ['The period is closed.', Error, ['The period is closed.']],
    ['constructor', Error, ['constructor']],
    [undefined, Error, ['errHappen undefined']],
  ])('tells why a decision was refused: %s', async (message, result, expected) => {
    expect(await service.gestionErreurControleNoteFrais({ status: 'fail', fData: { message } }, 12)).toBe(result);
    expect(seen()).toEqual(expected);
  });

  // The note is looked at before the expense: state 4 leads to the list even with fraisRefuse 0.
  // In state 2 both 0 and false let the rejection go on, and 1 steps back.
  it.each([
    [{ etatNote: 2, fraisRefuse: 0 }, Success, []],
    [{ etatNote: 2, fraisRefuse: false }, Success, []],
    [{ etatNote: 2, fraisRefuse: 1 }, Refresh, ['leFraisAPasEteRefuseFraisPlusDispo 12', 'back']],
    [{ etatNote: 4, fraisRefuse: 0 }, Refresh, ['leFraisAPasEteRefuseNotePlusDispo 12', LIST]],
    [null, Error, ['errHappen undefined']],
  ])('reads the state of an expense: %j', async (state, result, expected) => {
    // A null state stays null here, which tests a successful answer that carries no data; it ends
    // as an error.
    const sData = state && { ...state, numeroPiece: 12 };
    expect(await service.gestionErreurControleEtatFrais({ status: 'success', sData })).toBe(result);
    expect(seen()).toEqual(expected);
  });

  // Anything but state 2 means that the decision has been taken already, so the user is sent to
  // the list. A failed check shows the back-end's sentence and stays on the screen.
  it.each([
    [{ status: 'success', sData: { etatNote: 2, numeroPiece: 12 } }, Success, []],
    [
      { status: 'success', sData: { etatNote: 4, numeroPiece: 12 } },
      Refresh,
      ['laNoteAPasEteRefuseNoteDejaControle 12', LIST],
    ],
    [{ status: 'error', fData: { message: 'No such note.' } }, Error, ['No such note.']],
  ] as [ReponseControle<{ etatNote: number; numeroPiece: number }>, ControleResultStatus, string[]][])(
    'reads the state of a note: %j',
    async (answer, result, expected) => {
      expect(await service.gestionErreurControleEtatNote(answer)).toBe(result);
      expect(seen()).toEqual(expected);
    },
  );

  it('leaves an expense that is gone by the way out of its screen', async () => {
    // Passing a way out replaces the default step back, so exactly one of the two may run; both
    // together would leave two screens.
    const leave = vi.fn();
    const sData = { etatNote: 2, fraisRefuse: 1, numeroPiece: 12 };
    await service.gestionErreurControleEtatFrais({ status: 'success', sData }, leave);
    expect(leave).toHaveBeenCalledOnce();
    expect(world.back).not.toHaveBeenCalled();
  });
});

describe('ExpenseControleNotesService', () => {
  // Each case starts from this empty filter and overrides only what it is about.
  const nothing: FiltreNotesControle = {
    societes: [],
    typeNote: null,
    numeroNote: null,
    service: null,
    personne: null,
    dossier: null,
    activeFilter: false,
    sansAlertes: false,
    limiteUnitaire: false,
    limiteEnCumul: false,
    incoherenceFraisJustif: false,
    doublonJustif: false,
    doublonFrais: false,
    sansJustificatif: false,
  };

  function ask(...[page, sort, filtres]: Parameters<ExpenseControleNotesService['notes']>) {
    // firstValueFrom subscribes at once, which sends the request that expectOne then looks for.
    // expectOne fails unless exactly one request is open and takes it off the open ones, so ask
    // can be called twice in a test without an answer in between.
    const answer = firstValueFrom(TestBed.inject(ExpenseControleNotesService).notes(page, sort, filtres));
    return { answer, call: TestBed.inject(HttpTestingController).expectOne(() => true) };
  }

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  });

  it('asks for what the filters and the sort say', () => {
    const societes = [1, 2, 3].map((id) => ({ id, libelle: '', selected: id !== 2 }));
    const plain = ask(1, null, nothing).call.request.body as object;
    const chosen = ask(
      2,
      { active: '10', direction: 'desc' },
      {
        ...nothing,
        societes,
        dossier: { id: 7 },
        doublonFrais: true,
      },
    );
    // Without a sort the request still carries one, field 2 ascending. toMatchObject ignores the
    // keys that are not listed here.
    expect(plain).toMatchObject({
      tris: [{ champ: 2, sens: 'ASC' }],
      typeNote: [null],
      societe: [],
      numPage: 1,
      avecAlertes: false,
    });
    // Company 2 is not selected and drops out, the direction is put in capitals, and the one flag
    // doublonFrais is enough to set avecAlertes.
    expect(chosen.call.request.body).toMatchObject({
      tris: [{ champ: '10', sens: 'DESC' }],
      societe: [1, 3],
      dossier: [7],
      numPage: 2,
      avecAlertes: true,
    });
  });
});
