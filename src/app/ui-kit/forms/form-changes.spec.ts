import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, filter, firstValueFrom } from 'rxjs';
import { NetworkService } from '@app/core/network/network.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { type FormAnswer, FormChanges } from './form-changes';

type Form = Record<string, string>;

describe('FormChanges', () => {
  const error = vi.fn();
  let changes: FormChanges<Form>;
  let sent: string[];
  let isOnline$: BehaviorSubject<boolean>;

  const change = (name: string, answer: FormAnswer<Form> | Error) =>
    changes.run(async () => {
      sent.push(name);
      await new Promise((resolve) => setTimeout(resolve));
      if (answer instanceof Error) throw answer;
      return answer;
    });

  beforeEach(() => {
    error.mockClear();
    vi.spyOn(console, 'warn').mockReturnValue();
    isOnline$ = new BehaviorSubject(true);
    const connected = () => firstValueFrom(isOnline$.pipe(filter(Boolean)));
    TestBed.configureTestingModule({
      providers: [
        { provide: NetworkService, useValue: { connected, isOnline$ } },
        { provide: ToastService, useValue: { error } },
      ],
    });
    changes = TestBed.runInInjectionContext(() => new FormChanges<Form>());
    changes.open({ amount: '1', city: 'Lille' });
    sent = [];
  });

  it('sends one change after the other, and shows what all the answers add up to', async () => {
    const first = change('amount', { amount: '2', city: 'Lille' });
    void change('city', (known) => ({ ...known, city: 'Paris' }));
    const seen = vi.fn((known: Form) => Promise.resolve(known));
    void changes.run(seen);
    await first;
    expect(sent).toEqual(['amount', 'city']);
    expect(changes.form()).toEqual({ amount: '1', city: 'Lille' });
    expect(await changes.settled()).toBe(true);
    expect(changes.form()).toEqual({ amount: '2', city: 'Paris' });
    expect(seen).toHaveBeenCalledWith({ amount: '2', city: 'Paris' });
  });

  it.each([
    ['lost', new Error('no network'), 1],
    ['refused', null, 0],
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
    void change('amount', { amount: '2' });
    void change('city', { city: 'Paris' });
    await Promise.resolve();
    await Promise.resolve();
    changes.close();
    await change('late', {});
    changes.open({ amount: '9' });
    await changes.settled();
    expect(sent).toEqual(['amount']);
    expect(changes.form()).toEqual({ amount: '9' });
  });
});
