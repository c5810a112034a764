/*
 * Checks that changesOf, given a form filled by withValues, returns just the values that differ
 * from the loaded ones.
 */
import type { FieldConfig } from './field-config';
import { changesOf, withValues } from './with-values';

const field = <T>(value: T) => ({ value }) as FieldConfig<T>;

it('tells what the user changed of a form, and not what he put back', () => {
  const loaded = { mail: field<string | null>(null), phone: field('12'), city: field({ id: 1 }), isShown: true };
  expect(changesOf(withValues(loaded, { phone: '13', city: { id: 1 } }), loaded)).toEqual({ phone: '13' });
  // The phone goes to '13' and back to '12', so it drops out; null and '' differ as JSON, so the
  // mail stays.
  expect(changesOf(withValues(withValues(loaded, { phone: '13' }), { phone: '12', mail: '' }), loaded)).toEqual({
    mail: '',
  });
});
