/*
 * Runs WkfContext against a scripted back-end and checks which questions a submission asks and
 * what the user gets to see, in order. The answers sit in a table that a test changes before it
 * starts a run. Asking writes to one log; the faked dialogs, toasts and router write to another,
 * which therefore also shows whether a page or its message came first. The logs, the answers and
 * the context are renewed before each test, while the two event sources live through the whole
 * suite.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationStart, Router } from '@angular/router';
import { BehaviorSubject, type Observable, Subject, defer, of } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ExpenseSaisieDetailsNoteService } from '@app/domain/notes/expense-saisie-details-note.service';
import { ExpenseSaisieNoteAvanceService } from './expense-saisie-note-avance.service';
import { ExpenseSaisieWorkflowService } from './expense-saisie-workflow.service';
import { LimitesEnCumulService } from './limites-en-cumul.service';
import { WkfContext } from './wkf-context';

const NOTE = 12;
const THE_NOTE = `/expense-saisie/note/${NOTE}`;
const ODOMETERS = '/expense-common/note-context-compteurs-vehicules-societes/erreur/1';
const RECEIPTS = '/expense-workflow/liste-frais-justificatif-obligatoire';
const LIMITS = '/expense-workflow/limites-en-cumul';
const ADVANCES = '/expense-workflow/imputation-avances';
const SIGNATORIES = '/expense-workflow/signataires';

/** What the back-end says to a note that nothing holds up, in the order of the questions. */
const CLEAN = {
  note: { idNote: NOTE, typeNote: { typeDisplayCompteurVehicule: 2 }, montant: 100 } as unknown,
  compteursKm: { success: true, result: true } as unknown,
  checkVehiculesPerso: { success: true } as unknown,
  fraisJustifs: [] as unknown,
  listeByIdNote: [] as unknown,
  imputationAvancesContext: { avances: [], droitUtilisateurSurAvancesGlobales: 2 } as unknown,
  isNoteBlockedBeforeSendingToControl: { success: true, refBanqueNOK: 0 } as unknown,
  etapes: { etapes: [] } as unknown,
  imputationAvances: null as unknown,
  annulerAvancesGlobalesEnCours: null as unknown,
};
type Question = keyof typeof CLEAN;
/**
 * The order matters, since until() cuts this list and the tests compare it with what was asked.
 * The two questions of CLEAN that are absent here are not asked by soumettreFromNote.
 */
const ALL: Question[] = [
  'note',
  'compteursKm',
  'checkVehiculesPerso',
  'fraisJustifs',
  'listeByIdNote',
  'imputationAvancesContext',
  'isNoteBlockedBeforeSendingToControl',
  'etapes',
];
/**
 * Includes the last question itself: until('checkVehiculesPerso') gives note, compteursKm and
 * checkVehiculesPerso.
 */
const until = (last: Question) => ALL.slice(0, ALL.indexOf(last) + 1);
/**
 * There is one advance whatever the mode, so the mode alone decides: 1 lets the run go on, 2 or 5
 * opens the page of the advances.
 */
const advances = (mode: number) => ({ avances: [{ id: 1 }], droitUtilisateurSurAvancesGlobales: mode });
/**
 * Both parts are needed to hold the note back, a falsy success and refBanqueNOK 1. The 0 covers a
 * back-end that answers with a number instead of a boolean.
 */
const badBank = { success: 0, refBanqueNOK: 1 };

describe('WkfContext', () => {
  let answers: Record<Question, unknown>;
  let asked: Question[];
  /** Pages and messages, as they come. */
  let shown: string[];
  // What the user answers to the dialog about missing readings.
  let acceptsReading: boolean;
  const events = new Subject<unknown>();
  const userChange$ = new BehaviorSubject<unknown>(undefined);
  let context: WkfContext;

  // Deferred, so that a question is logged and its answer looked up on subscription, which lets a
  // test change the answers between two runs. An Error fails the call after it was logged, a
  // Subject leaves the moment of the answer to the test, and any other value arrives at once.
  const ask = (question: Question) => () =>
    defer(() => {
      asked.push(question);
      const answer = answers[question];
      if (answer instanceof Error) throw answer;
      return answer instanceof Subject ? (answer as Observable<unknown>) : of(answer);
    });

  beforeEach(() => {
    // A copy, because tests overwrite single answers while CLEAN has to keep its own for the next
    // test and for the retry after a failure.
    answers = { ...CLEAN };
    asked = [];
    shown = [];
    acceptsReading = false;
    // One object plays all four services, so the log tells the name of a question but neither the
    // service nor the arguments.
    const backEnd = Object.fromEntries(Object.keys(CLEAN).map((question) => [question, ask(question as Question)]));
    const services = [
      ExpenseSaisieDetailsNoteService,
      ExpenseSaisieNoteAvanceService,
      ExpenseSaisieWorkflowService,
      LimitesEnCumulService,
    ];
    const alert = ({ header, message }: { header: string; message: string }) => {
      shown.push(`${header}: ${message}`);
      return Promise.resolve(acceptsReading);
    };
    TestBed.configureTestingModule({
      providers: [
        ...services.map((provide) => ({ provide, useValue: backEnd })),
        { provide: ContextService, useValue: { userChange$ } },
        { provide: DialogService, useValue: { alert, confirm: alert } },
        {
          provide: ToastService,
          useValue: {
            error: (text: string) => shown.push(text),
            confirm: (text: string, duration: number) => shown.push(`${text} ${duration}`),
          },
        },
        { provide: TranslateService, useValue: { translate: (key: string) => key } },
        { provide: Router, useValue: { events, navigateByUrl: (url: string) => Promise.resolve(shown.push(url)) } },
      ],
    });
    // userChange$ replays its value to a new subscriber, so the constructor already clears the
    // context once, while its signals are still empty.
    context = TestBed.inject(WkfContext);
  });

  const bankToast = 'ndfCtrlImpossibleRefBqNokKestrin 15000';
  const vehicles = 'remiseControleNonAutorisee';

  // Each row holds a label, the answers that differ from CLEAN, the last question expected and
  // what is shown. With receipts missing and limits exceeded, the run ends at the receipts and
  // never asks for the limits. Where the note has to wait, its page is opened before the message,
  // so that the message ends up over it.
  it.each<[string, Partial<typeof CLEAN>, Question, string[]]>([
    ['nothing in its way', {}, 'etapes', [SIGNATORIES]],
    [
      'an odometer check that failed',
      { compteursKm: { success: false, result: false, message: 'No unit' } },
      'compteursKm',
      ['No unit'],
    ],
    [
      'readings missing',
      { compteursKm: { success: true, result: false } },
      'compteursKm',
      ['zephSaisirCompteursNOK: zephMessageCompteursNOK'],
    ],
    [
      'a private vehicle refused with a reason',
      { checkVehiculesPerso: { success: 0, customMessage: 'Too old' } },
      'checkVehiculesPerso',
      [THE_NOTE, `${vehicles}: Too old`],
    ],
    [
      'a private vehicle refused without one',
      { checkVehiculesPerso: { success: false, customMessage: null } },
      'checkVehiculesPerso',
      [THE_NOTE, `${vehicles}: defaultMessageErrVehiclePerso`],
    ],
    ['receipts missing and limits exceeded', { fraisJustifs: [{}], listeByIdNote: [{}] }, 'fraisJustifs', [RECEIPTS]],
    ['a mere warning', { listeByIdNote: [{ typeDepasLimC: 1 }] }, 'listeByIdNote', [LIMITS]],
    ['advances to settle', { imputationAvancesContext: advances(2) }, 'imputationAvancesContext', [ADVANCES]],
    ['advances that settle themselves', { imputationAvancesContext: advances(1) }, 'etapes', [SIGNATORIES]],
    [
      'a bad bank account',
      { isNoteBlockedBeforeSendingToControl: badBank },
      'isNoteBlockedBeforeSendingToControl',
      [THE_NOTE, bankToast],
    ],
    [
      'another fault at the bank',
      { isNoteBlockedBeforeSendingToControl: { success: false, refBanqueNOK: 0 } },
      'etapes',
      [SIGNATORIES],
    ],
    [
      'a bad account that does not matter',
      { isNoteBlockedBeforeSendingToControl: { success: 1, refBanqueNOK: 1 } },
      'etapes',
      [SIGNATORIES],
    ],
  ])('takes a note with %s as far as it may go, and asks no further', async (_, answered, last, expected) => {
    Object.assign(answers, answered);
    await context.soumettreFromNote(NOTE);
    expect(asked).toEqual(until(last));
    expect(shown).toEqual(expected);
  });

  it('leaves the odometers alone for other types of notes', async () => {
    answers.note = { idNote: NOTE, typeNote: { typeDisplayCompteurVehicule: 1 } };
    await context.soumettreFromNote(NOTE);
    expect(asked).toEqual(ALL.filter((question) => question !== 'compteursKm'));
  });

  it('leads to the odometers', async () => {
    answers.compteursKm = { success: true, result: false };
    acceptsReading = true;
    await context.soumettreFromNote(NOTE);
    // The submission does not wait for the dialog, so it may be over before the odometer page is
    // opened.
    await vi.waitFor(() => expect(shown.at(-1)).toBe(ODOMETERS));
  });

  it('goes on from the limits, then from the advances with the amount that they leave', async () => {
    Object.assign(answers, { listeByIdNote: [{}], imputationAvancesContext: advances(5) });
    await context.soumettreFromNote(NOTE);
    await context.soumettreFromLimite();
    // Without typeNote on purpose of the path taken: going on from the advances reads the note
    // again for its amount but does not repeat the odometer check.
    answers.note = { idNote: NOTE, montant: 60 };
    asked = [];
    await context.soumettreFromImputationAvances();
    expect(asked).toEqual(['imputationAvances', 'note', 'isNoteBlockedBeforeSendingToControl', 'etapes']);
    expect(shown).toEqual([LIMITS, ADVANCES, SIGNATORIES]);
    expect(context.note()?.montant).toBe(60);
  });

  // No note has been loaded, so there is no id and run() returns before it asks anything.
  it('has nothing to go on with on a step page that was opened by its address', async () => {
    await context.soumettreFromLimite();
    await context.soumettreFromImputationAvances();
    expect([asked, shown]).toEqual([[], []]);
  });

  it.each(ALL)('stops with a word when "%s" fails, and can be started again', async (question) => {
    const log = vi.spyOn(console, 'error').mockReturnValue();
    answers[question] = new Error('offline');
    await context.soumettreFromNote(NOTE);
    expect(asked).toEqual(until(question));
    expect(shown).toEqual(['errHappen']);
    log.mockRestore();

    // The second run only gets through because run() frees its lock after a failure too. The log
    // of questions still holds the first run, so only what is shown is compared.
    answers[question] = CLEAN[question];
    await context.soumettreFromNote(NOTE);
    expect(shown).toEqual(['errHappen', SIGNATORIES]);
  });

  it('submits once however often the user taps', async () => {
    // The first call takes the lock before it waits for anything, so the second one finds it taken
    // and resolves at once.
    await Promise.all([context.soumettreFromNote(NOTE), context.soumettreFromNote(NOTE)]);
    expect(asked).toEqual(ALL);
    expect(shown).toEqual([SIGNATORIES]);
  });

  // Each way of leaving completes the pending question without a value. The resulting EmptyError
  // is swallowed by run(), which is why not even an error message is shown.
  it.each([
    ['goes back', () => events.next(new NavigationStart(1, '/home'))],
    ['works for somebody else', () => userChange$.next({})],
    ['enters another note', () => void context.enterNote(13)],
  ])('opens nothing over the page of a user who %s', async (_, leave) => {
    // Keeps the run waiting at the receipts until the user has left. The late answer holds one
    // expense, which would otherwise open the page of the receipts.
    const answer = new Subject<unknown>();
    answers.fraisJustifs = answer;
    const submitted = context.soumettreFromNote(NOTE);
    await vi.waitFor(() => expect(asked).toContain('fraisJustifs'));
    leave();
    answer.next([{}]);
    await submitted;
    expect(shown).toEqual([]);
    expect(context.fraisJustifObligatoire()).toEqual([]);
  });

  it('forgets a submission, and the advances set aside for it, when its note is entered', async () => {
    Object.assign(answers, { listeByIdNote: [{}], imputationAvancesContext: advances(2) });
    await context.soumettreFromNote(NOTE);
    // The first run ended at the limits, before the advances were asked for; this one fetches them
    // and stops at their page.
    await context.soumettreFromLimite();
    expect(context.hasAvancesAImputer()).toBe(true);
    await context.enterNote(NOTE);
    expect(asked.at(-1)).toBe('annulerAvancesGlobalesEnCours');
    expect([context.note(), context.limitesSurNote(), context.hasAvancesAImputer()]).toEqual([null, [], false]);
  });
});
