/*
 * Tests how Setting settles when choices overlap and their answers arrive out of order, are
 * refused or get lost. Subjects stand for the requests, so each test decides when and how each one
 * is answered.
 */
import { Subject, of } from 'rxjs';
import { Refusal } from '@app/core/http/refusal';
import { Setting } from './setting';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/**
 * Three quick taps: on, off, on. Their answers come in the order given, "!" in front of a no and "?" of one that is lost:
 * the back-end is then asked, and says what comes second.
 */
it.each([
  ['1 2 3', false, true],
  ['3 2 1', false, true],
  ['1 2 !3', false, false],
  ['!3 2 1', false, false],
  ['1 !2 !3', false, true],
  ['!1 !2 !3', true, false],
  ['1 2 ?3', true, true],
  ['1 2 ?3', false, false],
  ['?3 1 2', true, true],
  ['3 ?1 ?2', false, true],
  ['!1 !2 ?3', true, true],
])('after the answers %s, and %s where it is asked, the switch is %s', async (answers, held, isOn) => {
  const setting = new Setting<boolean>(of(held));
  setting.load(false);
  // All three choices are made before any answer. In '3 2 1' the third is stored first, and the
  // older answers 2 and 1 must not replace it, so the switch ends on.
  const requests = [true, false, true].map((value) => {
    const request = new Subject<null>();
    setting.choose(value, request).catch(() => undefined);
    return request;
  });
  expect(setting.value()).toBe(true);
  for (const answer of answers.split(' ')) {
    // The mark is stripped and the number made an index: '!3' gives 3, then requests[2].
    const request = requests[Number(answer.replace(/\D/, '')) - 1]!;
    if (answer.startsWith('!')) request.error(new Refusal());
    else if (answer.startsWith('?')) request.error('lost');
    else request.next(null);
    // Lets one answer take full effect before the next is given; otherwise their order would not
    // be tested.
    await vi.runAllTimersAsync();
  }
  expect(setting.value()).toBe(isOn);
});

it('fails where the last choice could not be stored, and only there', async () => {
  const setting = new Setting<boolean>(of(false));
  const [on, onAgain] = [new Subject<null>(), new Subject<null>()];
  const choices = Promise.allSettled([setting.choose(true, on), setting.choose(true, onAgain)]);
  on.error('lost');
  onAgain.error('lost');
  await vi.runAllTimersAsync();
  // The back-end holds false, so neither choice was stored, but the first had been overtaken and
  // its failure is dropped.
  expect((await choices).map(({ status }) => status)).toEqual(['fulfilled', 'rejected']);
});
