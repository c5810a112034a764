import { Subject } from 'rxjs';
import { Setting } from './setting';

const settled = () => new Promise((resolve) => setTimeout(resolve));

/** Three quick taps: on, off, on. Their answers come in the order given, "!" in front of a failed one. */
it.each([
  ['1 2 3', true],
  ['3 2 1', true],
  ['1 2 !3', false],
  ['!3 2 1', false],
  ['1 !2 !3', true],
  ['!1 !2 !3', false],
])('after the answers %s the switch is %s', async (answers, isOn) => {
  const setting = new Setting<boolean>();
  setting.load(false);
  const requests = [true, false, true].map((value) => {
    const request = new Subject<null>();
    void setting.choose(value, request);
    return request;
  });
  expect(setting.value()).toBe(true);
  for (const answer of answers.split(' ')) {
    const request = requests[Number(answer.replace('!', '')) - 1]!;
    if (answer.startsWith('!')) request.error('failed');
    else request.next(null);
    await settled();
  }
  expect(setting.value()).toBe(isOn);
});
