/*
 * Passes incomplete answers through `whole` with a template of fallback values, and checks that
 * gaps are filled, also further in, while what is there, even 0 or '', stays.
 */
import { firstValueFrom, of } from 'rxjs';
import { type None, ifThere, whole } from './whole';

interface Trip {
  id: number;
  label: string;
  traveller: { name: string; phone?: string };
  price?: { amount: number; currency: { code: string } } | null;
  stages: { towns: string[] }[];
}

/**
 * A field without an entry here, such as `id` or `phone`, is left as it came. `ifThere` lets a
 * missing price stay missing but completes the currency of one that is there. The single element
 * of `stages` is the pattern for each stage received, not a default stage: null becomes an empty
 * list.
 */
const TRIP: None<Trip> = {
  label: '-',
  traveller: { name: '' },
  price: ifThere({ currency: { code: 'EUR' } }),
  stages: [{ towns: [] }],
};
const received = <T>(answer: unknown, none: None<T>) => firstValueFrom(of(answer).pipe(whole<T>(none)));

it.each<[string, object, object]>([
  [
    'what is null',
    { id: 1, label: null, traveller: null, price: null, stages: null },
    { id: 1, label: '-', traveller: { name: '' }, price: null, stages: [] },
  ],
  ['what is left out', { id: 1 }, { id: 1, label: '-', traveller: { name: '' }, price: undefined, stages: [] }],
  [
    'what is null further in',
    { traveller: { name: null, phone: '1' }, price: { amount: 5, currency: null }, stages: [{ towns: null }] },
    {
      label: '-',
      traveller: { name: '', phone: '1' },
      price: { amount: 5, currency: { code: 'EUR' } },
      stages: [{ towns: [] }],
    },
  ],
  [
    'nothing that is there, however little',
    { id: 0, label: '', traveller: { name: 'A' }, price: { amount: 0, currency: { code: '' } }, stages: [] },
    { id: 0, label: '', traveller: { name: 'A' }, price: { amount: 0, currency: { code: '' } }, stages: [] },
  ],
])('completes %s', async (_, answer, expected) => {
  expect(await received<Trip>(answer, TRIP)).toEqual(expected);
  // The same template inside a list completes the elements of a list answer.
  expect(await received<Trip[]>([answer], [TRIP])).toEqual([expected]);
});

it('takes no answer for an empty list', async () => {
  expect(await received<Trip[]>(null, [])).toEqual([]);
});
