import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, filter, firstValueFrom, throwError } from 'rxjs';
import { NetworkService } from '@app/core/network/network.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { type FormAnswer, FormChanges } from './form-changes';

type Form = Partial<Record<'amount' | 'city' | 'guests', string>>;

const failure = (status: number) => firstValueFrom(throwError(() => new HttpErrorResponse({ status })));

describe('FormChanges', () => {
  const error = vi.fn();
  let changes: FormChanges<Form>;
  let sent: string[];
  let isOnline$: BehaviorSubject<boolean>;

  const change = (name: string, answer: FormAnswer<Form> | HttpErrorResponse) =>
    changes.run(async () => {
      sent.push(name);
      await new Promise((resolve) => setTimeout(resolve));
      return answer instanceof HttpErrorResponse ? failure(answer.status) : answer;
    });

  /** What the back-end holds, and what becomes of the next calls. */
  let held: Form;
  let fates: ('answer lost' | 'call lost' | 'silence')[];

  const ask = vi.fn(async (change?: (form: Form) => Form) => {
    const fate = fates.shift();
    if (fate !== 'call lost') held = { ...held, ...change?.(held) };
    await (fate === 'silence' ? new Promise(() => undefined) : fate && failure(0));
    return held;
  });

  beforeEach(() => {
    vi.useFakeTimers().setTimerTickMode('nextTimerAsync');
    vi.clearAllMocks();
    vi.spyOn(console, 'warn').mockReturnValue();
    isOnline$ = new BehaviorSubject(true);
    const connected = () => firstValueFrom(isOnline$.pipe(filter(Boolean)));
    TestBed.configureTestingModule({
      providers: [
        { provide: NetworkService, useValue: { connected, isOnline$ } },
        { provide: ToastService, useValue: { error } },
      ],
    });
    const source = { ask: () => ask(), isOther: (a: Form, b: Form) => a.guests !== b.guests };
    changes = TestBed.runInInjectionContext(() => new FormChanges<Form>(source));
    held = { amount: '1', city: 'Lille' };
    changes.open(held);
    sent = [];
    fates = [];
  });

  afterEach(() => vi.useRealTimers());

  it('sends one change after the other, and shows what all the answers add up to', async () => {
    const first = change('amount', { amount: '2', city: 'Lille' });
    const second = change('city', (known) => ({ ...known, city: 'Paris' }));
    const seen = vi.fn((known: Form) => Promise.resolve(known));
    void changes.run(seen);
    await first;
    expect(sent).toEqual(['amount']);
    await second;
    expect(sent).toEqual(['amount', 'city']);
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
    expect(await changes.settled()).toBe(false);
    expect(changes.form()).toEqual({ amount: '1', city: 'Paris' });
    expect(error).toHaveBeenCalledTimes(messages);

    expect(await change('amount', answer)).toBe(false);
    expect(changes.form()).not.toBe(before);
    expect(await changes.settled()).toBe(true);
  });

  it('keeps what was entered last until there is a network again', async () => {
    isOnline$.next(false);
    const done = change('amount', { amount: '2' });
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
    void change('city', { city: 'Paris' });
    await change('late', {});
    changes.open({ amount: '9' });
    await changes.settled();
    expect(sent).toEqual([]);
    expect(ask).not.toHaveBeenCalled();
    expect(changes.form()).toEqual({ amount: '9' });
  });

  const amount = () => ({ amount: '180' });
  const guest = ({ guests = '' }: Form) => ({ guests: `${guests}Anna` });

  it.each<[string, (form: Form) => Form, typeof fates]>([
    ['a value whose answer is lost', amount, ['answer lost']],
    ['a value whose answer neither comes nor fails', amount, ['silence']],
    ['a value that is not reached', amount, ['call lost']],
    ['a guest whose answer is lost, as is the first question', guest, ['answer lost', 'call lost']],
    ['a guest who is not reached', guest, ['call lost']],
  ])('sends %s until it is there, once', async (_what, change, lost) => {
    fates = lost;
    void changes.run(() => ask(change));
    expect(await changes.settled()).toBe(true);
    expect(changes.form()).toEqual({ amount: '1', city: 'Lille', ...change({}) });
    expect(error).not.toHaveBeenCalled();
  });

  it('shows what is held before it is saved, where no answer came for long', async () => {
    fates = Array.from({ length: 9 }, () => 'answer lost');
    void changes.run(() => ask(amount));
    expect(await changes.settled()).toBe(false);
    expect(changes.form()).toMatchObject({ amount: '1' });
    expect(await changes.settled()).toBe(false);

    fates = [];
    expect(await changes.settled()).toBe(false);
    expect(changes.form()).toMatchObject({ amount: '180' });
    expect(error).toHaveBeenCalledTimes(3);
    expect(await changes.settled()).toBe(true);
  });
});
