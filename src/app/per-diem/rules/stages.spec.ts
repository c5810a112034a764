/*
 * Checks the room a stage has between its neighbours, the count of nights that depends on the kind
 * of lodging, and the reading of typed counts.
 */
import { TypeIndemniteLogement, TypePerDiem } from '@app/domain/per-diem/per-diem.records';
import { sampleTrip } from './sample-perdiem';
import { newStage, readCount, stageBounds, withLodging } from './stages';

const TEXTS = { date: 'Date', place: 'Place' };
const WITH_RECEIPT = { id: TypeIndemniteLogement.WithReceipt };
const stage = (at: string) => newStage(TEXTS, WITH_RECEIPT, at);

describe('a stage', () => {
  it('lies between its neighbours and before the journey ends', () => {
    const trip = {
      ...sampleTrip(['2026-03-01T08:00', '2026-03-03T18:00'], [], { type: TypePerDiem.Polonais }),
      lignes: [stage('2026-03-01T08:00:00'), stage('2026-03-02T12:00:00'), stage('2026-03-03T09:00:00')],
    };
    // One minute separates a stage from its neighbours and from the end of the journey, but the
    // first may coincide with the start: 08:00 stays 08:00, while 18:00 becomes 17:59.
    expect([0, 1, 2].map((index) => stageBounds(trip, index))).toEqual([
      { min: '2026-03-01T08:00:00', max: '2026-03-02T11:59:00' },
      { min: '2026-03-01T08:01:00', max: '2026-03-03T08:59:00' },
      { min: '2026-03-02T12:01:00', max: '2026-03-03T17:59:00' },
    ]);
  });

  it('counts its nights only while there is no receipt for them', () => {
    const counted = withLodging(stage(''), { id: TypeIndemniteLogement.WithoutReceipt });
    // A count other than 0 is needed to show that going back to a receipt clears it as well as
    // hiding it.
    counted.nbRemboursementLogementField.value = 2;
    expect(counted.nbRemboursementLogementField.isVisible).toBe(true);
    expect(withLodging(counted, WITH_RECEIPT).nbRemboursementLogementField).toMatchObject({
      isVisible: false,
      value: 0,
    });
  });
});

// Reading stops at the first character that is no digit, so point and comma both leave 2. Text
// without a leading number gives 0, and -3 is raised to 0.
it.each([
  ['3', 3],
  ['2.5', 2],
  ['2,5', 2],
  ['', 0],
  ['two', 0],
  ['-3', 0],
])('reads "%s" as the count %i', (text, count) => expect(readCount(text)).toBe(count));
