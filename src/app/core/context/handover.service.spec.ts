/*
 * Runs the turn logic with the real ContextService and Router, replacing only OneWindowService
 * with a signal that a test can flip. Each test starts a send, then ends the turn or asks for a
 * change of person, and compares the old turn with the current one. The shared `handover` is made
 * afresh before each test, after a first person is set.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Router, provideRouter } from '@angular/router';
import { NEVER, Subject, firstValueFrom } from 'rxjs';
import { Refusal } from '@app/core/http/refusal';
import type { User } from '@app/core/session/user';
import { OneWindowService } from '@app/phone/one-window.service';
import { ContextService } from './context.service';
import { HandoverService, TakenBack } from './handover.service';

const isReplaced = signal(false);
let handover: HandoverService;

const become = (id: number) => TestBed.inject(ContextService).setUser({ userUsed: { id } } as User);

beforeEach(async () => {
  isReplaced.set(false);
  TestBed.configureTestingModule({
    providers: [provideRouter([{ path: '**', children: [] }]), { provide: OneWindowService, useValue: { isReplaced } }],
  });
  await become(1);
  handover = TestBed.inject(HandoverService);
});

it.each<[string, () => unknown]>([
  ['works for somebody else', () => become(2)],
  ['has signed out', () => TestBed.inject(Router).navigateByUrl('/login/login-accueil')],
  ['goes on in another window', () => isReplaced.set(true)],
])('takes back what is on its way when the user %s', async (_, leave) => {
  const { turn } = handover;
  // firstValueFrom subscribes at once, so the send belongs to the present turn before anybody
  // leaves. NEVER gives no answer, so only the end of the turn can settle it.
  const onItsWay = firstValueFrom(handover.send(NEVER)).catch(
    (error: unknown) => error instanceof TakenBack && 'taken back',
  );
  await leave();
  // The window signal reaches the service through toObservable, which emits from an effect;
  // without the tick that case would wait forever.
  TestBed.tick();
  expect(await onItsWay).toBe('taken back');
  expect([turn.isOver, handover.turn.isOver]).toEqual([true, false]);
});

describe('a change of person', () => {
  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('waits for what is on its way, and lets nothing more begin', async () => {
    const photo = new Subject<string>();
    const sent = firstValueFrom(handover.send(photo));
    const change = vi.fn(() => become(2));
    const changed = handover.handOver(change);
    // handOver closes the turn before its first await, so this later send fails although the
    // change has not been made yet.
    await expect(firstValueFrom(handover.send(NEVER))).rejects.toThrow(TakenBack);
    await vi.advanceTimersByTimeAsync(1000);
    expect(change).not.toHaveBeenCalled();
    // The first value completes firstValueFrom, which brings the count of sends back to 0 and lets
    // the change run.
    photo.next('stored');
    expect(await sent).toBe('stored');
    await changed;
    expect([change.mock.calls.length, handover.turn.isOver]).toEqual([1, false]);
  });

  it('is refused where that takes too long, as it would go to the other one', async () => {
    const photo = new Subject<string>();
    const sent = firstValueFrom(handover.send(photo));
    const change = vi.fn(() => become(2));
    // The expectation is attached before the timers run, so the rejection already has a handler
    // when the 30 seconds are over.
    const refused = expect(handover.handOver(change)).rejects.toThrow(Refusal);
    await vi.runAllTimersAsync();
    await refused;
    // Nobody else came, so the same turn opens again and the slow send in it can still deliver
    // below.
    expect([change.mock.calls.length, handover.turn.isOver]).toEqual([0, false]);
    photo.next('stored');
    expect(await sent).toBe('stored');
  });
});
