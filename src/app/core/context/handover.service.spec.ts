import { TestBed } from '@angular/core/testing';
import type { User } from '@app/core/session/user';
import { ContextService } from './context.service';
import { HandoverService } from './handover.service';

const settle = () => new Promise((resolve) => setTimeout(resolve));

it('ends what was begun for one person before another one takes over, and begins nothing more for him', async () => {
  const did: string[] = [];
  const context = TestBed.inject(ContextService);
  const handover = TestBed.inject(HandoverService);
  const become = (id: number) => context.set({ user: { userUsed: { id } } as User });
  become(1);

  let arrive!: () => void;
  const onItsWay = handover.workFor(1, async () => {
    await new Promise<void>((resolve) => (arrive = resolve));
    did.push(`photo of ${handover.person}`);
  });
  await settle();
  const changed = handover.handOver(() => {
    become(2);
    did.push('change');
    return Promise.resolve();
  });
  const tooLate = handover.workFor(1, () => Promise.resolve(did.push('next photo'))).catch(() => did.push('refused'));
  await settle();
  expect(did).toEqual([]);

  arrive();
  await Promise.all([onItsWay, changed, tooLate]);
  expect(did).toEqual(['photo of 1', 'change', 'refused']);
});

it('goes on for the same person after a change that failed', async () => {
  const handover = TestBed.inject(HandoverService);
  await expect(handover.handOver(() => Promise.reject(new Error('refused')))).rejects.toThrow('refused');
  expect(await handover.workFor(undefined, () => Promise.resolve('sent'))).toBe('sent');
});
