import { TestBed } from '@angular/core/testing';
import dayjs from 'dayjs';
import { TranslateService } from '@app/core/texts/translate.service';
import { FormatService } from './format.service';
import { dayOf, localText, today } from './local-date';

describe.each(['America/Los_Angeles', 'UTC', 'Pacific/Auckland'])('in the time zone %s', (zone) => {
  beforeEach(() => vi.stubEnv('TZ', zone));
  afterEach(() => {
    vi.unstubAllEnvs();
    vi.useRealTimers();
  });

  it.each(['2024-03-01', '2024-03-01T00:00:00', '2024-03-01T00:00:00Z', '2024-03-01T23:59:59Z'])(
    'leaves %s on its day',
    (text) => {
      TestBed.configureTestingModule({
        providers: [{ provide: TranslateService, useValue: { translate: (_: string, ...days: unknown[]) => days } }],
      });
      const format = TestBed.inject(FormatService);
      expect(dayOf(text)).toBe('2024-03-01');
      expect(format.formatDay(text)).toBe(dayjs('2024-03-01').format('L'));
      expect(format.formatDateImputation(text, 2)).toBe('March 2024');
      expect(format.formatDatePlage(text, text, true)).toEqual(['03/01/2024', '03/01/2024']);
    },
  );

  it('knows the day and the time of the phone', () => {
    vi.useFakeTimers({ now: new Date(2024, 11, 31, 23, 30), toFake: ['Date'] });
    expect(today()).toBe('2024-12-31');
    expect(localText()).toBe('2024-12-31T23:30:00');
    expect(localText(new Date(2024, 0, 1, 0, 5))).toBe('2024-01-01T00:05:00');
  });
});
