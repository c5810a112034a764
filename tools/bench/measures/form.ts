import { type Bench, type Result, median } from '../measure.ts';

const SLOWED_BY = 4;
const FIELDS = 60;

/** A form that an answer of the back-end redraws while the user is in one of its fields. */
export default async function form(bench: Bench): Promise<Result[]> {
  const options = { slowedBy: SLOWED_BY, signedIn: true };
  const time = await bench.phone(async ({ page, timeTo }) => {
    await timeTo('/composants', 'app-sample-form form');
    await page.getByText('Soixante champs').click();
    await page.locator(`[data-cy=champ${FIELDS}]`).waitFor();
    return median(() => page.evaluate(redraw), 15);
  }, options);
  return [
    {
      what: `New answer for ${FIELDS} fields, processor ${SLOWED_BY} times slower`,
      value: time,
      unit: 'ms',
      limit: 50,
    },
  ];
}

/** From the answer to the end of the frame that shows it. */
async function redraw(): Promise<number> {
  const [changed, next] = ['champ20', 'champ21'].map((name) =>
    document.querySelector<HTMLInputElement>(`app-sample-form [data-cy=${name}] input`)!,
  );
  performance.clearMarks('answer');
  changed!.focus();
  changed!.value = `${performance.now()}`;
  changed!.dispatchEvent(new Event('input'));
  next!.focus();
  for (;;) {
    const answered = await new Promise<number | undefined>((resolve) => {
      const frame = new MessageChannel();
      frame.port1.onmessage = ({ data }) => resolve(data as number | undefined);
      requestAnimationFrame(() => frame.port2.postMessage(performance.getEntriesByName('answer')[0]?.startTime));
    });
    if (answered) return performance.now() - answered;
  }
}
