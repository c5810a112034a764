/*
 * Checks in which order FormChanges sends changes, which form it shows afterwards and when
 * settled() lets a save pass. Two helpers play the back-end: `change` gives a fixed answer and
 * notes its name in `sent`, while `ask` works on the stored form `held` and fails as `fates` says.
 * Before each test a new FormChanges is opened with the same form, on top of a fake source,
 * network and toast. The clock is fake but moves on by itself, so waiting takes no real time.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, filter, firstValueFrom, throwError } from 'rxjs';
import { NetworkService } from '@app/core/network/network.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { type FormAnswer, FormChanges } from './form-changes';

type Form = Partial<Record<'amount' | 'city' | 'guests', string>>;

/**
 * A rejected promise like that of a failed request; Angular uses status 0 when no response came.
 */
const failure = (status: number) => firstValueFrom(throwError(() => new HttpErrorResponse({ status })));

describe('FormChanges', () => {
  const error = vi.fn();
  let changes: FormChanges<Form>;
  let sent: string[];
  let isOnline$: BehaviorSubject<boolean>;

  const change = (name: string, answer: FormAnswer<Form> | HttpErrorResponse) =>
    changes.run(async () => {
      // Noted when the change gets its turn, not when it is queued, so `sent` shows the true
      // order.
      sent.push(name);
      // Answers one timer later, which leaves time for other changes to queue up.
      await new Promise((resolve) => setTimeout(resolve));
      return answer instanceof HttpErrorResponse ? failure(answer.status) : answer;
    });

  /** What the back-end holds, and what becomes of the next calls. */
  let held: Form;
  // Each call of `ask` uses up one entry, and an empty list means success. "answer lost" applies
  // the change and fails with 0, "call lost" fails with 0 without applying it, "failed afterwards"
  // applies it and fails with 500.
  let fates: ('answer lost' | 'call lost' | 'failed afterwards')[];

  // Without a change it only reads what is held, which is how the source below uses it.
  const ask = vi.fn(async (change?: (form: Form) => Form) => {
    const fate = fates.shift();
    if (fate !== 'call lost') held = { ...held, ...change?.(held) };
    if (fate) await failure(fate === 'failed afterwards' ? 500 : 0);
    return held;
  });

  beforeEach(() => {
    // Jumps to the next timer whenever the test waits; without this mode the awaited timeouts
    // would never end.
    vi.useFakeTimers().setTimerTickMode('nextTimerAsync');
    // Forgets the calls of earlier tests but leaves the implementation of `ask` in place.
    vi.clearAllMocks();
    vi.spyOn(console, 'warn').mockReturnValue();
    isOnline$ = new BehaviorSubject(true);
    // Resolves at once when online, otherwise as soon as the stream says true.
    const connected = () => firstValueFrom(isOnline$.pipe(filter(Boolean)));
    TestBed.configureTestingModule({
      providers: [
        { provide: NetworkService, useValue: { connected, isOnline$ } },
        { provide: ToastService, useValue: { error } },
      ],
    });
    // Any difference counts as other entries, but only the guests count as other parts.
    const source = {
      ask: () => ask(),
      hasOtherEntries: (a: Form, b: Form) => JSON.stringify(a) !== JSON.stringify(b),
      hasOtherParts: (a: Form, b: Form) => a.guests !== b.guests,
    };
    // The injection context lets the constructor use inject() and get the fakes.
    changes = TestBed.runInInjectionContext(() => new FormChanges<Form>(source));
    held = { amount: '1', city: 'Lille' };
    changes.open(held);
    sent = [];
    fates = [];
  });

  afterEach(() => vi.useRealTimers());

  it('sends one change after the other, and shows what all the answers add up to', async () => {
    const first = change('amount', { amount: '2', city: 'Lille' });
    // An answer may be a function of the known form, so this one adds the city to the amount of
    // the answer before it.
    const second = change('city', (known) => ({ ...known, city: 'Paris' }));
    const seen = vi.fn((known: Form) => Promise.resolve(known));
    void changes.run(seen);
    await first;
    expect(sent).toEqual(['amount']);
    await second;
    expect(sent).toEqual(['amount', 'city']);
    // Both answers are in, but the queue still holds a third change, so the old form is shown
    // until it is done.
    expect(changes.form()).toEqual({ amount: '1', city: 'Lille' });
    expect(await changes.settled()).toBe(true);
    expect(changes.form()).toEqual({ amount: '2', city: 'Paris' });
    expect(seen).toHaveBeenCalledWith({ amount: '2', city: 'Paris' });
  });

  it.each([
    ['refused', new HttpErrorResponse({ status: 400 }), 1],
    ['refused by the screen', null, 0],
  ])('shows what the back-end knows after a change was %s, and lets no save pass', async (_how, answer, messages) => {
    const before = changes.form();
    void change('amount', answer);
    void change('city', (known) => ({ ...known, city: 'Paris' }));
    // One failed change is enough for false, although the city went through and is shown.
    expect(await changes.settled()).toBe(false);
    expect(changes.form()).toEqual({ amount: '1', city: 'Paris' });
    expect(error).toHaveBeenCalledTimes(messages);

    expect(await change('amount', answer)).toBe(false);
    expect(changes.form()).not.toBe(before);
    // This failure was over before settled() was called, so it does not hold the save back.
    expect(await changes.settled()).toBe(true);
  });

  it('lets no save pass that comes before the user has read of a failure, in the words of the back-end', async () => {
    const full = new HttpErrorResponse({ status: 500, error: { message: 'Nobody else fits in.' } });
    await changes.run(() => firstValueFrom(throwError(() => full)));
    expect(error).toHaveBeenCalledWith('Nobody else fits in.');
    // A failure the user can hardly have read yet stops one save; the same call passes the second
    // time.
    expect(await changes.settled(changes.failures)).toBe(false);
    expect(await changes.settled(changes.failures)).toBe(true);

    await changes.run(() => firstValueFrom(throwError(() => full)));
    // After this wait the message counts as read, and the first save passes.
    await new Promise((resolve) => setTimeout(resolve, 4000));
    expect(await changes.settled(changes.failures)).toBe(true);

    await changes.run(() => firstValueFrom(throwError(() => full)));
    // A later change that succeeds lifts the block as well.
    await changes.run((known) => Promise.resolve(known));
    expect(await changes.settled(changes.failures)).toBe(true);
  });

  it('keeps what was entered last until there is a network again', async () => {
    isOnline$.next(false);
    const done = change('amount', { amount: '2' });
    // Gives the change a chance to go out, so that the empty list proves it is waiting for the
    // network.
    await new Promise((resolve) => setTimeout(resolve));
    expect(sent).toEqual([]);
    isOnline$.next(true);
    expect(await done).toBe(true);
    expect(changes.form()).toEqual({ amount: '2' });
    expect(error).not.toHaveBeenCalled();
  });

  it('sends nothing for a form that was left, and takes no late answer for another', async () => {
    void changes.run(() => {
      changes.close();
      // Nor is the back-end asked what became of it: it may hold another form.
      return failure(0);
    });
    // Both this change and the late one belong to the form that was left, so neither gets to run.
    void change('city', { city: 'Paris' });
    await change('late', {});
    changes.open({ amount: '9' });
    await changes.settled();
    expect(sent).toEqual([]);
    expect(ask).not.toHaveBeenCalled();
    expect(changes.form()).toEqual({ amount: '9' });
  });

  // Sets a value, so sending it twice does no harm; the guest below is appended, and twice would
  // give "AnnaAnna".
  const amount = () => ({ amount: '180' });
  const guest = ({ guests = '' }: Form) => ({ guests: `${guests}Anna` });

  it.each<[string, typeof fates]>([
    ['whose answer is lost', ['answer lost']],
    ['that does not arrive', ['call lost']],
  ])('sends a value %s until it is there', async (_what, lost) => {
    fates = lost;
    // In both cases the first call fails with status 0 and a repeat succeeds, without a message to
    // the user.
    void changes.run(() => ask(amount));
    expect(await changes.settled()).toBe(true);
    expect(changes.form()).toEqual({ city: 'Lille', amount: '180' });
    expect(error).not.toHaveBeenCalled();
  });

  it.each<[string, typeof fates, string | undefined]>([
    ['whose answer is lost, as is the first question', ['answer lost', 'call lost'], 'Anna'],
    ['who does not arrive, which the user is told', ['call lost'], undefined],
  ])('sends a guest once %s', async (_what, lost, guests) => {
    fates = lost;
    // With true as the second argument the change is not simply sent again. The back-end is asked
    // what it holds: if Anna is there the change counts as made, otherwise it fails with one
    // message.
    const isMade = changes.run(() => ask(guest), true);
    expect(await isMade).toBe(!!guests);
    expect(changes.form()?.guests).toBe(guests);
    expect(held.guests).toBe(guests);
    expect(error).toHaveBeenCalledTimes(guests ? 0 : 1);
  });

  it('lets no save pass once a change whose connection broke has come after the next one', async () => {
    fates = ['call lost'];
    void changes.run(() => ask(amount));
    await changes.run(() => ask(() => ({ amount: '150' })));
    expect(await changes.settled()).toBe(true);
    // Plays the first call arriving late: 180 replaces the 150 that was sent after it.
    held = { ...held, ...amount() };
    // The back-end now holds something other than what is shown, so the save stops once while the
    // form takes over the 180.
    expect(await changes.settled()).toBe(false);
    expect(changes.form()).toMatchObject(amount());
    expect(await changes.settled()).toBe(true);
  });

  it('shows a value before it is saved that the back-end has taken, though it failed', async () => {
    fates = ['failed afterwards'];
    expect(await changes.run(() => ask(amount))).toBe(false);
    // The change failed with 500, so the old amount stays on the screen although 180 is already
    // held.
    expect(changes.form()).toMatchObject({ amount: '1' });
    expect(await changes.settled()).toBe(false);
    expect(changes.form()).toMatchObject({ amount: '180' });
    expect(await changes.settled()).toBe(true);
  });

  it('shows what is held before it is saved, where no answer came for long', async () => {
    // Every one of these calls still changes `held`, so the 180 is stored while the form shows 1.
    fates = Array.from({ length: 9 }, () => 'answer lost');
    void changes.run(() => ask(amount));
    expect(await changes.settled()).toBe(false);
    expect(changes.form()).toMatchObject({ amount: '1' });
    expect(await changes.settled()).toBe(false);

    // From here on answers arrive. The next settled() finds the 180 and still returns false,
    // because the user has not seen that amount yet; the one after it passes.
    fates = [];
    expect(await changes.settled()).toBe(false);
    expect(changes.form()).toMatchObject({ amount: '180' });
    expect(error).toHaveBeenCalledTimes(3);
    expect(await changes.settled()).toBe(true);
  });
});
