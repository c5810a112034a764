/*
 * Pins the rules of the expense form as plain functions, with small hand-made records and no
 * Angular test bed. The tables put the edge cases of a rule side by side: absent fields, hidden
 * fields, equal amounts and values exactly at a limit.
 */
import {
  type MontantDeviseConfig,
  type RemarqueConfig,
  type Zone,
  ZoneType,
} from '@app/domain/expense-form/champs.records';
import { OrigineSaisieFrais as Origin, type SaisieFrais } from '@app/domain/expense-form/saisie-frais.records';
import { isPrefilled } from './prefilled-remark';
import { conversionOf, showsRefund } from './refund';
import { pathAfterDeletion, pathAfterSave } from './return-path';
import { isSameAsRead } from './same-as-read';
import { lacksAddress, withoutReplaced } from './visible-fields';
import { exceededCap } from './zone-cap';

const visible = { isVisible: true };
/**
 * The cast lets a test give just the members that its rule reads; a rule that starts to read
 * another one finds undefined there.
 */
const frais = (members: object) => members as SaisieFrais;

describe('expense form rules', () => {
  it('lets guests and addresses take the place of what would be typed', () => {
    const shown = (members: object) => {
      const { nombreField, distanceField } = withoutReplaced(
        frais({ nombreField: visible, distanceField: visible, ...members }),
      );
      return [nombreField?.isVisible, distanceField?.isVisible];
    };
    // Each replacing field hides its own counterpart and leaves the other alone: guests hide the
    // number, addresses hide the distance.
    expect(shown({ invitationsField: visible })).toEqual([false, true]);
    expect(shown({ distancierField: visible, invitationsField: { isVisible: false } })).toEqual([true, false]);
    // An absent field stays absent instead of turning into a hidden one.
    expect(withoutReplaced(frais({ invitationsField: visible })).nombreField).toBeUndefined();
  });

  // For a visible field only an explicit false means that the addresses are there, so an empty
  // value counts as missing too. A hidden field lacks nothing.
  it.each([
    [undefined, false],
    [{ isVisible: false, value: { errorDeductionAdresse: true } }, false],
    [{ isVisible: true, value: { errorDeductionAdresse: false } }, false],
    [{ isVisible: true, value: { errorDeductionAdresse: true } }, true],
    [{ isVisible: true, value: {} }, true],
  ])('finds an address missing in %o: %s', (distancierField, isMissing) => {
    expect(lacksAddress(frais({ distancierField }))).toBe(isMissing);
  });

  describe('refund', () => {
    // By default 80 was paid and 50 is paid back, at 125 for 100 units. The first code is the
    // company's currency, the second that of the receipt.
    const amounts = (typeLim: number, codes: string[], refund = 50, more: object = {}) =>
      frais({
        montantDeviseTicketField: { value: { value: 80 }, limite: { typeLim } },
        montantRemboursableField: { value: { value: refund } },
        uniteCoursField: {
          value: { unite: 100, cours: 125, uniteDevise: { code: codes[0] }, coursDevise: { id: 3, code: codes[1] } },
        },
        ...more,
      });

    // Under limit type 4 the line shows only when the refund equals the 80 paid, and under type 2
    // only when the currencies differ. The last row has type 8, which hides the line, but a
    // visible flat rate is looked at before the limit.
    it.each<[string, SaisieFrais, boolean]>([
      ['without a limit', amounts(0, ['EUR', 'EUR']), true],
      ['beside a warning', amounts(2, ['EUR', 'EUR']), false],
      ['beside a warning, in another currency', amounts(2, ['EUR', 'USD']), true],
      ['when a limit cuts it', amounts(4, ['EUR', 'EUR']), false],
      ['when a limit cuts nothing', amounts(4, ['EUR', 'EUR'], 80), true],
      ['when it is a share', amounts(8, ['EUR', 'EUR']), false],
      ['of a flat rate', amounts(8, ['EUR', 'EUR'], 50, { montantForfaitField: visible }), true],
    ])('has its own line %s: %s', (_when, form, isShown) => expect(showsRefund(form)).toBe(isShown));

    it('is converted by the whole rate', () => {
      // 50 * 100 / 125 = 40. Dividing by the rate without its unit of 100 would give 0.4. isCut is
      // true from limit type 4 upwards.
      expect(conversionOf(amounts(4, ['EUR', 'USD']))).toEqual({ amount: 40, code: 'EUR', isCut: true });
      expect(conversionOf(amounts(0, ['EUR', 'EUR']))).toBeNull();
      expect(conversionOf(frais({}))).toBeNull();
    });
  });

  // The comma is a decimal one: '600,5' is 600.5 and beyond 500, but '2,500' is 2.5 and within
  // 100. A value equal to the cap passes, as does 'abc', since NaN is greater than nothing. Maxima
  // of 0 and 2e9 both give way to 999 999 999.
  it.each([
    [500, '600,5', 500, '500'],
    [500, '500', undefined, undefined],
    [100, '2,500', undefined, undefined],
    [0, 1e9, 999_999_999, '999 999 999'],
    [2e9, 1.5e9, 999_999_999, '999 999 999'],
    [500, 'abc', undefined, undefined],
  ])('caps a zone that takes %s at %s', (maxValue, value, cap, text) => {
    const zone = { type: ZoneType.Number, maxValue } as Zone;
    // Spreading null gives {}, so one expectation serves the rows with a cap and those without.
    expect({ ...exceededCap(zone, value) }).toEqual(cap ? { cap, text } : {});
    expect(exceededCap({ ...zone, type: ZoneType.Text }, value)).toBeNull();
  });

  it('wants a remark of its own where the bank wrote one', () => {
    const remark = { modifBanque: true, isVisible: true, isModifiable: true, isObligatoire: true, firstValue: 'CB 12' };
    const check = (more: object) => isPrefilled({ ...remark, value: 'CB 12', ...more } as RemarqueConfig);
    expect(check({})).toBe(true);
    // Each entry breaks one condition. In the last one the two values are equal, but an empty
    // first value means that there is nothing to replace.
    expect([{ value: 'Taxi' }, { isObligatoire: false }, { firstValue: '', value: '' }].map(check)).toEqual([
      false,
      false,
      false,
    ]);
  });

  it.each([
    ['12,50', 'EUR', true],
    [12.5, 'eur', true],
    [12.5, 'USD', false],
    [12, 'EUR', false],
    [null, 'EUR', false],
    [12.5, undefined, true],
  ])('compares %s %s with what was read', (value, code, isSame) => {
    const field = { montantConfig: { value }, deviseConfig: { value: code && { code } } } as MontantDeviseConfig;
    expect(isSameAsRead(field, { ocrMontant: 12.5, ocrDevise: 'eur' })).toBe(isSame);
    // With 0 as the amount read there is nothing to compare, so even the rows that differ above
    // count as the same.
    expect(isSameAsRead(field, { ocrMontant: 0, ocrDevise: 'eur' })).toBe(true);
  });

  it.each([
    [Origin.New, '/expense-saisie/note/5', '/expense-saisie/note/5'],
    [Origin.Dupliquer, '/expense-saisie/note/5', '/expense-saisie/note/5'],
    [Origin.EditControle, '/expense-saisie/note/5/frais/9/2', '/expense-saisie/note/5'],
    [Origin.EditControleCalendaire, '/expense-saisie/note/5/frais/9/5', '/expense-saisie/note/5'],
    [Origin.EditCalendaire, '/expense-common/note/calendaire/5/4', '/expense-common/note/calendaire/5/4'],
    [Origin.DupliquerCalendaire, '/expense-common/note/calendaire/5/4', '/expense-saisie/note/5'],
  ])('leads back from origin %s', (origin, saved, deleted) => {
    expect([pathAfterSave(origin, 5, 9), pathAfterDeletion(origin, 5)]).toEqual([saved, deleted]);
  });
});
