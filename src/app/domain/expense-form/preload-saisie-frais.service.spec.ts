/*
 * Drives the preparation of the expense form with scripted answers from the back-end and scripted
 * choices by the user. Each case sets those up, starts one preload method, then checks the
 * prepared ids, the pages opened and the messages shown. One object of mocks plays nearly all the
 * collaborators, and it is reset before each test. A count of running dialogs.during calls is
 * checked after each test, whatever its outcome.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { of, throwError } from 'rxjs';
import type { Justificatif } from '@app/domain/receipts/documents.records';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { OrigineSaisieFrais } from './saisie-frais.records';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { PickerService } from '@app/domain/picking/picker.service';
import { FilterDataService } from '@app/domain/reference/filter-data.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { type FraisCarte, TypeDebitCarte, TypeFraisCarte } from '@app/domain/cards/cartes.records';
import { ExpenseSaisieFraisRefuseService } from '@app/domain/notes/expense-saisie-frais-refuse.service';
import { ExpenseSaisieNotesService } from '@app/domain/notes/expense-saisie-notes.service';
import { ExpenseSaisieReleveCarteService } from '@app/domain/cards/expense-saisie-releve-carte.service';
import { FraisService } from './frais.service';
import { PreloadSaisieFraisService } from './preload-saisie-frais.service';

const NOTE = 12;
const FORM = '/expense-saisie/saisie-frais';
const THE_NOTE = `/expense-saisie/note/${NOTE}`;
const nature = (id: number) => ({ id, code: String(id), libelle: '' });
const select = (data: unknown) => Promise.resolve({ role: 'select', data });
const cancel = () => Promise.resolve({ role: 'cancel', data: null });

describe('PreloadSaisieFraisService', () => {
  /** What the back-end answers and the user chooses; the calls of each are counted. */
  const world = {
    correspondanceFraisCarte: vi.fn(),
    correspondanceJustif: vi.fn(),
    fraisCarte: vi.fn(),
    getNaturesOcrByCode: vi.fn(),
    getJustif: vi.fn(),
    getJustifHomologacion: vi.fn(),
    insertFraisRefuse: vi.fn(),
    insertFraisCarte: vi.fn(),
    resume: vi.fn(),
    pickCorrespondanceJustifCarte: vi.fn(),
    pickCorrespondanceCarteJustif: vi.fn(),
    openPicker: vi.fn(),
    open: vi.fn(),
    error: vi.fn(),
    navigateByUrl: vi.fn(),
  };
  // The url can be changed by a test, which is how one of them places the user on the form
  // already.
  let router: { url: string; navigateByUrl: typeof world.navigateByUrl };
  // How many during calls are still running; above 0 after a test means that some work never
  // settled.
  let veils: number;
  let preload: PreloadSaisieFraisService;

  const opened = () => world.navigateByUrl.mock.calls.map(([url]) => url as string);
  const messages = () => world.error.mock.calls.map(([text]) => text as string);
  // Called without ids it describes a group that has no natures, which differs from a receipt that
  // has no group.
  const natures = (...ids: number[]) => of({ naturesOcr: { natures: ids.map(nature) }, natures: [] });

  beforeEach(() => {
    // Fake time moves on to the next timer by itself, so a delay in the code under test ends
    // without real waiting and without being advanced by hand.
    vi.useFakeTimers().setTimerTickMode('nextTimerAsync');
    // Clears answers as well as counted calls, so the defaults have to be set again after it.
    Object.values(world).forEach((each) => each.mockReset());
    // By default nothing matches, neither card expense nor receipt, so no test is asked to link
    // the two unless it says so.
    world.correspondanceFraisCarte.mockReturnValue(of([]));
    world.correspondanceJustif.mockReturnValue(of([]));
    world.fraisCarte.mockReturnValue(of({}));
    world.resume.mockReturnValue(of({}));
    // 99 is used for nothing else: an idNature of 99 proves that the choice came from the list of
    // all natures.
    world.openPicker.mockImplementation(() => select(nature(99)));
    router = { url: '/home', navigateByUrl: world.navigateByUrl };
    veils = 0;
    // Counts down in finally, so that a rejected call is taken off the count like a successful
    // one.
    const during = (work: () => Promise<unknown>) => {
      veils++;
      return work().finally(() => veils--);
    };
    // All nine get the same object, which works as long as no two of them need different answers
    // from a method of the same name.
    const services = [
      ExpenseSaisieFraisRefuseService,
      ExpenseSaisieNotesService,
      ExpenseSaisieReleveCarteService,
      FilterDataService,
      FraisService,
      JustifsService,
      ModalService,
      PickerService,
      ToastService,
    ];
    // Translation gives back the key, so the expected messages below are text keys, apart from
    // those that the back-end words itself.
    TestBed.configureTestingModule({
      providers: [
        ...services.map((provide) => ({ provide, useValue: world })),
        { provide: DialogService, useValue: { during } },
        { provide: Router, useValue: router },
        { provide: TranslateService, useValue: { translate: (key: string) => key } },
      ],
    });
    // Injected after the module is configured, since TestBed refuses further configuration once it
    // has created something. Each test gets a new service with nothing prepared.
    preload = TestBed.inject(PreloadSaisieFraisService);
  });
  afterEach(() => {
    vi.useRealTimers();
    expect(veils).toBe(0);
  });

  // The second start must not inherit idFrais 5 from the first: a new expense that kept it would
  // point at an existing one.
  it('forgets the last expense before the next', async () => {
    await preload.preloadEdit(NOTE, 5);
    expect(preload).toMatchObject({ origin: OrigineSaisieFrais.Edit, idNote: NOTE, idFrais: 5 });
    await preload.preloadNew(3);
    expect(preload).toMatchObject({ origin: OrigineSaisieFrais.New, idNote: 3, idFrais: 0 });
    expect(opened()).toEqual([FORM, FORM]);
  });

  // With typeErreur 0 the outcome hangs on depensePerso: true leads to the note, false opens the
  // new expense 8 for editing. Codes 8 and 10 open the form on the rejected expense itself. Code 3
  // shows a message but still ends on the note.
  it.each([
    [{ typeErreur: 0, depensePerso: true, idNewFrais: 0 }, THE_NOTE, OrigineSaisieFrais.New],
    [{ typeErreur: 0, depensePerso: false, idNewFrais: 8 }, FORM, OrigineSaisieFrais.Edit],
    [{ typeErreur: 8 }, FORM, OrigineSaisieFrais.FraisRefuse],
    [{ typeErreur: 10 }, FORM, OrigineSaisieFrais.FraisRefuse],
    [{ typeErreur: 3 }, THE_NOTE, OrigineSaisieFrais.New, 'errCreationFrais'],
  ])('takes over a rejected expense: %j', async (answer, page, origin, message?: string) => {
    // The answer is a list, here with a single entry for the single expense.
    world.insertFraisRefuse.mockReturnValue(of([answer]));
    expect(await preload.preloadFraisRefuse(4, NOTE)).toBe(true);
    expect(opened()).toEqual([page]);
    expect(preload.origin).toBe(origin);
    // Answers that carry no idNewFrais must leave idFrais at 0.
    expect(preload.idFrais).toBe('idNewFrais' in answer ? answer.idNewFrais : 0);
    if (origin === OrigineSaisieFrais.FraisRefuse) expect(preload.idFraisRefuse).toBe(4);
    expect(messages()).toEqual(message ? [message] : []);
  });

  // Unlike an answer with an error code, which opens the note and gives true, a call that fails
  // outright gives false and opens no page. The message is the same.
  it('stays where it is when a rejected expense cannot be taken over', async () => {
    world.insertFraisRefuse.mockReturnValue(throwError(() => new Error('offline')));
    expect(await preload.preloadFraisRefuse(4, NOTE)).toBe(false);
    expect(opened()).toEqual([]);
    expect(messages()).toEqual(['errCreationFrais']);
  });

  describe('from a receipt', () => {
    const receipt = (group: string | null) => ({ ocrMontant: 48.6, ocrDevise: 'EUR', ocrGroupeNature: group });
    const start = (group: string | null) => preload.preloadFromGedJustif(7, 0, receipt(group) as Justificatif, NOTE);

    // The ids are the natures of the group, and the last column is the nature expected. With [3]
    // nobody is asked; with [3, 4] the user chooses, and turning back gives 0, so the form opens
    // all the same. An empty group falls through to the list of all natures, hence 99.
    it.each([
      ['the only nature of its group', 'REPAS', [3], undefined, 3],
      ['one of several', 'REPAS', [3, 4], () => select(nature(4)), 4],
      ['none of several', 'REPAS', [3, 4], cancel, 0],
      ['any, its group being empty', 'REPAS', [], undefined, 99],
      ['any, without a group', '', [], undefined, 99],
      ['any, its group being unknown', null, [], undefined, 99],
    ])('takes %s', async (_, group, ids, choose, idNature) => {
      world.getNaturesOcrByCode.mockReturnValue(natures(...ids));
      if (choose) world.open.mockImplementation(choose);
      await start(group);
      expect(preload).toMatchObject({ idNature, idDocGed: 7, idNote: NOTE, origin: OrigineSaisieFrais.GedJustif });
      // An empty or null group must not cause a request, as there is nothing to look up.
      expect(world.getNaturesOcrByCode).toHaveBeenCalledTimes(group ? 1 : 0);
      expect(opened()).toEqual([FORM]);
    });

    // Turning back here yields no nature at all, so the start is given up. The edit prepared
    // before must survive, which means that nothing may be overwritten until the choices are made.
    it('stops when the user turns back from the list of all natures, and keeps the open form as it was', async () => {
      await preload.preloadEdit(NOTE, 5);
      world.openPicker.mockImplementation(cancel);
      expect(await start('')).toBe(false);
      expect(opened()).toEqual([FORM]);
      expect(preload).toMatchObject({ origin: OrigineSaisieFrais.Edit, idFrais: 5, idDocGed: 0 });
    });

    // The last column counts the lookups by group. A card expense with nature 6 needs none;
    // without a nature, the receipt's group supplies 3. Confirming with no line and cancelling
    // come to the same: idFraisCarte 0, and the receipt goes on alone.
    it.each([
      ['with its nature', () => select({ id: 5, nature: nature(6) }), { idFraisCarte: 5, idNature: 6 }, 0],
      ['without one', () => select({ id: 5, nature: null }), { idFraisCarte: 5, idNature: 3 }, 1],
      ['that is none', () => select(null), { idFraisCarte: 0, idNature: 3 }, 1],
      ['that he did not choose', cancel, { idFraisCarte: 0, idNature: 3 }, 1],
    ])('links a card expense %s', async (_, choose, expected, asked) => {
      // One match is enough for the user to be asked which card expense belongs to the receipt.
      world.correspondanceFraisCarte.mockReturnValue(of([{ id: 5 }]));
      world.pickCorrespondanceJustifCarte.mockImplementation(choose);
      world.getNaturesOcrByCode.mockReturnValue(natures(3));
      await start('REPAS');
      expect(preload).toMatchObject(expected);
      expect(world.getNaturesOcrByCode).toHaveBeenCalledTimes(asked);
    });

    // The first argument identifies an ordinary receipt and the second a certified one, with 0 for
    // the one that does not apply. Both ways the fetched amount, 48.6, must reach the search for
    // card expenses.
    it('fetches a receipt that it is not given, a certified one by its own identifier', async () => {
      world.getJustif.mockReturnValue(of(receipt('')));
      world.getJustifHomologacion.mockReturnValue(of(receipt('')));
      await preload.preloadFromGedJustif(7, 0, null, NOTE);
      await preload.preloadFromGedJustif(0, 8, null, NOTE);
      expect(world.getJustif.mock.calls).toEqual([[7]]);
      expect(world.getJustifHomologacion.mock.calls).toEqual([[8]]);
      expect(world.correspondanceFraisCarte.mock.calls).toEqual([[48.6], [48.6]]);
    });

    // Success here is true without navigation: the ids are prepared, and the form that asked is
    // already on screen.
    it('leaves the page where it is when the form itself asks', async () => {
      router.url = FORM;
      expect(await start('')).toBe(true);
      expect(preload.origin).toBe(OrigineSaisieFrais.GedJustif);
      expect(opened()).toEqual([]);
    });

    // The failure is reported once and turned into false, so the caller gets no rejected promise.
    it('tells of a failed call', async () => {
      world.correspondanceFraisCarte.mockReturnValue(throwError(() => new Error('offline')));
      expect(await start('')).toBe(false);
      expect(opened()).toEqual([]);
      expect(messages()).toEqual(['errHappen']);
    });
  });

  describe('from a card expense', () => {
    const { Perso, Pro } = TypeFraisCarte;
    const { DebitPerso, DebitSociete } = TypeDebitCarte;
    // A purchase without an amount in foreign currency: montantDevise is 0, so amountOf falls back
    // to 20.
    const line = (more: Partial<FraisCarte> = {}): FraisCarte => ({
      id: 5,
      type: Pro,
      dateAchat: '',
      montantTTC: 20,
      montantDevise: 0,
      codeDevise: 'EUR',
      nature: null,
      ...more,
    });
    const match = { gedDocId: 7, haciendaId: 9, ocrGroupeNature: 'REPAS' };

    // The card line's own nature comes first, then the group of the linked receipt, then the list
    // of all natures. In the last case the line has a nature with id 0, which counts as having
    // none and leads to 99.
    it.each([
      ['with a nature and no receipt', { nature: nature(6) }, [], { idNature: 6, idDocGed: 0 }],
      ['with the nature of its receipt', {}, [match], { idNature: 3, idDocGed: 7, idHacienda: 9 }],
      ['with a receipt of no group', {}, [{ ...match, ocrGroupeNature: null }], { idNature: 99, idDocGed: 7 }],
      ['with neither', { nature: nature(0) }, [], { idNature: 99, idDocGed: 0 }],
    ])('%s', async (_, more, receipts, expected) => {
      world.correspondanceJustif.mockReturnValue(of(receipts));
      // With no receipts this is never called, so the undefined that receipts[0] would give does
      // not matter.
      world.pickCorrespondanceCarteJustif.mockImplementation(() => select(receipts[0]));
      world.getNaturesOcrByCode.mockReturnValue(natures(3));
      await preload.preloadFromFraisCarte(line(more), NOTE, null, DebitPerso);
      expect(preload).toMatchObject({ ...expected, idFraisCarte: 5, origin: OrigineSaisieFrais.FraisCarte });
      expect(opened()).toEqual([FORM]);
    });

    // Only a success opens the note. Code 7 has a text of its own; otherwise the back-end's
    // messages are joined, so 'one' and 'two' become 'one,two'. An empty list, an answer without
    // details and a failed call all fall back to errHappen.
    it.each([
      [{ status: 'success' }, [THE_NOTE], []],
      [{ status: 'fail', fData: { typeErreur: 7, errorMessages: ['x'] } }, [], ['fraisCarteInvalideNature']],
      [{ status: 'fail', fData: { typeErreur: 1, errorMessages: ['one', 'two'] } }, [], ['one,two']],
      [{ status: 'fail', fData: { typeErreur: 1, errorMessages: [] } }, [], ['errHappen']],
      [{ status: 'error' }, [], ['errHappen']],
      [new Error('offline'), [], ['errHappen']],
    ])('puts a private purchase on a company card into the note at once: %j', async (answer, pages, expected) => {
      // A matching receipt is on offer on purpose: the search takes place, yet the user must not
      // be asked to choose from it.
      world.correspondanceJustif.mockReturnValue(of([match]));
      world.insertFraisCarte.mockReturnValue(answer instanceof Error ? throwError(() => answer) : of(answer));
      const isOpen = await preload.preloadFromFraisCarte(line({ type: Perso }), NOTE, null, DebitSociete);
      expect(isOpen).toBe(pages.length > 0);
      expect(world.correspondanceJustif).toHaveBeenCalledWith(20, NOTE);
      expect(world.pickCorrespondanceCarteJustif).not.toHaveBeenCalled();
      expect(opened()).toEqual(pages);
      expect(messages()).toEqual(expected);
    });

    // Given null and the id 5, the service fetches the line, whose 17.5 must be used instead of
    // the 20 in montantTTC. The purchase is private, but no kind of debit is passed, so it is not
    // put into the note directly.
    it('looks for receipts in the currency of the purchase, on a line that it fetches', async () => {
      world.fraisCarte.mockReturnValue(of(line({ type: Perso, montantDevise: 17.5 })));
      await preload.preloadFromFraisCarte(null, NOTE, 5);
      expect(world.correspondanceJustif).toHaveBeenCalledWith(17.5, NOTE);
      expect(world.insertFraisCarte).not.toHaveBeenCalled();
    });
  });
});
