/*
 * Drives StorageService with a phone store whose writes take 5 ms and whose reads answer at once,
 * so a read that did not queue would overtake the write before it.
 */
import { TestBed } from '@angular/core/testing';
import { SecureStorageService } from '@app/phone/secure-storage.service';
import { StorageService } from './storage.service';

it('reads what was written just before, though nobody waited and the phone is slow', async () => {
  const values = new Map<string, string>();
  const pause = () => new Promise((done) => setTimeout(done, 5));
  const phone = {
    get: (key: string) => Promise.resolve(values.get(key) ?? null),
    set: (key: string, value: string) => pause().then(() => values.set(key, value)),
    remove: (key: string) =>
      key === 'locked' ? Promise.reject(new Error('locked')) : pause().then(() => values.delete(key)),
  };
  // The queue logs the failed removal below, besides passing the error to the caller.
  vi.spyOn(console, 'error').mockImplementation(() => undefined);
  TestBed.configureTestingModule({ providers: [{ provide: SecureStorageService, useValue: phone }] });
  const storage = TestBed.inject(StorageService);

  void storage.set('token', 'a');
  expect(await storage.get('token')).toBe('a');
  void storage.remove('token');
  expect(await storage.get('token')).toBeNull();
  await expect(storage.remove('locked')).rejects.toThrow();
  // The queue keeps a caught copy of each result, so one rejection does not stop the operations
  // after it.
  expect(await storage.get('token')).toBeNull();
});
