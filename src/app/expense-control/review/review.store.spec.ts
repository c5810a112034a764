/*
 * Tests in which order the store asks for expenses. The service is replaced by one that hands out
 * a Subject for each id, so a test decides when each answer arrives or fails. The keys of the map
 * keep the order of asking, which is what the checks compare.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { ExpenseCommonFraisService } from '@app/domain/notes/expense-common-frais.service';
import { ReviewStore } from './review.store';

/**
 * A timer fires after the pending promise callbacks, so the store has taken its next step by then.
 */
const settled = () => new Promise((done) => setTimeout(done));

describe('expenses of a review', () => {
  let answers: Map<number, Subject<unknown>>;
  let records: ReviewStore;
  const answer = async (id: number) => {
    // The Subject emits without completing, so the store has to go on from the first value.
    answers.get(id)!.next({ frais: { id } });
    await settled();
  };

  beforeEach(() => {
    answers = new Map();
    const getFraisConsultationControle = (_: number, id: number) => {
      // A second request for an id that is still in the map fails the test right here.
      expect(answers.has(id), `asked twice for ${id}`).toBe(false);
      return answers.set(id, new Subject()).get(id);
    };
    TestBed.configureTestingModule({
      providers: [ReviewStore, { provide: ExpenseCommonFraisService, useValue: { getFraisConsultationControle } }],
    });
    records = TestBed.inject(ReviewStore);
  });

  it('asks one at a time, for where the approver is and not for what he passed by', async () => {
    void records.want(1, [11, 12]);
    void records.want(1, [12, 13]);
    // 11 is already under way; of the rest only the latest wish counts, so 12 and 13 are passed
    // over.
    void records.want(1, [15, 16]);
    expect([...answers.keys()]).toEqual([11]);
    await answer(11);
    expect([...answers.keys()]).toEqual([11, 15]);
    await answer(15);
    await answer(16);
    // 11 is loaded by now, so only 12 is asked for.
    void records.want(1, [11, 12]);
    expect([...answers.keys()]).toEqual([11, 15, 16, 12]);
    expect([...records.loaded()].every(([id, { frais }]) => frais.id === id)).toBe(true);
  });

  it('goes on after a failure, and asks again when told to', async () => {
    void records.want(1, [11, 12]);
    answers.get(11)!.error(new Error('lost'));
    await settled();
    await answer(12);
    expect([...records.failed()]).toEqual([11]);
    // Clears the way for a second request for 11, which the check above would otherwise refuse.
    answers.delete(11);
    void records.retry(1, 11);
    await answer(11);
    expect([records.failed().size, records.loaded().size]).toEqual([0, 2]);
  });
});
