/*
 * Checks ValidationService against stubs for the back-end, the dialogs, the toasts and the texts,
 * while the services between them are the real ones. The back-end stub logs each request in calls
 * and looks up its reply in answers under the same string, and the toasts log what the user reads
 * in told. A test first changes these shared variables, then decides on trip 57 and compares the
 * logs. beforeEach resets them all, so no test depends on another.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { type Observable, of, throwError } from 'rxjs';
import { ApiService } from '@app/core/http/api.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { ValidationService } from './validation.service';

/**
 * These strings serve as expected log entries and as keys of answers, so they must match the
 * logged requests to the letter. The traveller is 12, the trip 57 and its number 2457.
 */
const TAKE = 'app/switchtomodulemetier/12';
const RELEASE = 'app/clearusermodulemetier';
const APPROVE = 'travel-controle-voyages/validation 57';
/**
 * The question whether the trip still waits, asked after a decision without an answer. It is
 * compared as JSON text, so the order of the fields counts.
 */
const WAITING =
  'travel-controle-voyages/voyages {"tri":{"champ":"numero","sens":"asc"},"numeroVoyage":"2457","isForValidation":true,"numPage":1}';
/**
 * The reason is a single space, which is not empty and therefore passes as one.
 */
const REFUSE = 'travel-controle-voyages/refus {"idVoyage":57,"motif":" ","numeroVoyage":"2457"}';
/**
 * The code 4 means Error in ResultSwitchUser, yet the record counts as taken because success is
 * looked at first.
 */
const TAKEN = { success: true, data: { typeVerrou: 0, resultSwitchUser: 4 } };
const failed = throwError(() => new Error('offline'));
/**
 * The result comes first and the holder second: held(3, 4) says that a user of type
 * UserModuleMetier is connected to the record.
 */
const held = (resultSwitchUser: number, typeVerrou: number, nomPrenomUserLock: string | null = null) =>
  of({ success: false, data: { resultSwitchUser, typeVerrou, nomPrenomUserLock } });

describe('a decision on a trip', () => {
  let calls: string[];
  let told: string[];
  let answers: Record<string, Observable<unknown>>;
  let motif: string | undefined;
  let isConfirmed: boolean;
  let validation: ValidationService;

  beforeEach(() => {
    // The clock jumps to the next timer by itself, so waiting in the code under test takes no real
    // time and needs no manual advance.
    vi.useFakeTimers().setTimerTickMode('nextTimerAsync');
    // By default the record can be taken, a reason is given and the approver confirms.
    [calls, told, answers, motif, isConfirmed] = [[], [], { [TAKE]: of(TAKEN) }, ' ', true];
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    // A request without an entry in answers succeeds with status 0, so a test names only the
    // replies that differ. Logging happens when the method is called, not on subscription.
    const answer = (call: string) => {
      calls.push(call);
      return answers[call] ?? of({ status: 0, messages: [] });
    };
    const tell = (text: string) => told.push(text);
    // Gives the key followed by its arguments, which lets a test check both, as in
    // 'voyageNumeroAEteApprouve 2457'.
    const translate = (key: string, ...args: unknown[]) => [key, ...args].join(' ');
    TestBed.configureTestingModule({
      providers: [
        {
          provide: ApiService,
          useValue: { get: answer, post: (path: string, body: unknown) => answer(`${path} ${JSON.stringify(body)}`) },
        },
        {
          provide: DialogService,
          useValue: {
            confirm: () => Promise.resolve(isConfirmed),
            askText: () => Promise.resolve(motif),
            during: (work: () => Promise<unknown>) => work(),
          },
        },
        { provide: ToastService, useValue: { clearErrors: () => undefined, success: tell, error: tell } },
        { provide: TranslateService, useValue: { translate } },
      ],
    });
    validation = TestBed.inject(ValidationService);
  });

  afterEach(() => vi.useRealTimers());

  const approve = () => validation.valider(57, '2457', 12);
  const refuse = () => validation.refuser(57, '2457', 12);

  it('is recorded while the record of the traveller is held', async () => {
    expect((await approve())?.status).toBe(0);
    expect((await refuse())?.status).toBe(0);
    // Each decision takes and releases the record for itself; the second does not reuse the hold
    // of the first.
    expect(calls).toEqual([TAKE, APPROVE, RELEASE, TAKE, REFUSE, RELEASE]);
    expect(told).toEqual(['voyageNumeroAEteApprouve 2457', 'voyageNumeroAEteRefuse 2457']);
  });

  it('asks for nothing when the approver turns back', async () => {
    // Undefined stands for a dialog that was left, unlike the empty text in the next test.
    [motif, isConfirmed] = [undefined, false];
    expect(await approve()).toBeUndefined();
    expect(await refuse()).toBeUndefined();
    expect(calls).toEqual([]);
  });

  it('needs a reason to refuse, and leaves no record behind without one', async () => {
    motif = '';
    expect(await refuse()).toBeUndefined();
    expect(calls).toEqual([TAKE, RELEASE]);
    expect(told).toEqual(['wugAucunMotifRefus']);
  });

  // Each row holds a title, the answer to the taking, the text for the user and any request that
  // follows. A clear no needs no release, so only the last two rows expect one. The third row has
  // no name, which is why the text falls back to quelquUn.
  it.each([
    ['by a colleague', held(3, 1, 'Ash Ann'), 'messageZephleVoyageurConnecte Ash Ann'],
    ['by the travel desk', held(3, 4, 'Ash Ann'), 'messageZephleUserModuleMetier Ash Ann'],
    ['by nobody with a name', held(2, 2), 'messageZephleVoyageurConnecte quelquUn'],
    ['for reasons unknown', held(4, 0), 'errHappen'],
    // It may have been taken all the same.
    ['by a broken line', failed, 'errHappen', RELEASE],
    ['by a failing back-end', throwError(() => new HttpErrorResponse({ status: 500 })), 'errHappen', RELEASE],
  ])('is not sent when the record is kept %s', async (_, answer, text, ...next) => {
    answers[TAKE] = answer;
    expect(await approve()).toBeUndefined();
    expect(calls).toEqual([TAKE, ...next]);
    expect(told).toEqual([text]);
  });

  // The approval fails in both rows, and the list of waiting trips settles it. With 57 still in it
  // nothing was decided, so there is an error and no answer; with only 5 in it the approval counts
  // as done, with status 0.
  it.each([
    ['waits on', [{ id: 57 }], undefined, 'errHappen'],
    ['waits no more', [{ id: 5 }], 0, 'voyageNumeroAEteApprouve 2457'],
  ])('without an answer shows in whether the trip %s, and the record released', async (_, data, status, text) => {
    answers[APPROVE] = failed;
    answers[WAITING] = of({ data });
    // The release fails too, which must change neither the result nor the text.
    answers[RELEASE] = failed;
    expect((await approve())?.status).toBe(status);
    // The set drops repeated requests and keeps the order in which each first occurred.
    expect([...new Set(calls)]).toEqual([TAKE, APPROVE, WAITING, RELEASE]);
    expect(told).toEqual([text]);
  });

  it('tells the first reason of a no', async () => {
    // Only 'Closed.' is told; the second message is left out.
    answers[APPROVE] = of({ status: 3, messages: [{ message: 'Closed.' }, { message: 'Late.' }] });
    expect((await approve())?.status).toBe(3);
    expect(told).toEqual(['Closed.']);
  });
});
