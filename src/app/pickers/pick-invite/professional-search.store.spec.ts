/*
 * Checks the timing rules of the search store with fake timers and a service whose answers the
 * test releases by hand. Each search that reaches the service adds a Subject to `answers`, so a
 * test can let replies arrive in a different order from the requests. The steps of 500 ms match
 * the pause that the store waits after typing.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import type { Invite } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import { ProfessionalSearchStore } from './professional-search.store';

describe('ProfessionalSearchStore', () => {
  const answers: Subject<unknown>[] = [];
  const getInvitesPS = vi.fn(() => {
    answers.push(new Subject());
    return answers.at(-1)!;
  });
  // Replies to the search at this position in call order; advancing by 0 ms then lets pending
  // callbacks run.
  const answer = async (index: number, nom: string) => {
    answers[index]!.next({ success: true, data: { items: [{ id: index, nom } as Invite], moreThan20: false } });
    await vi.advanceTimersByTimeAsync(0);
  };
  let search: ProfessionalSearchStore;

  beforeEach(() => {
    vi.useFakeTimers();
    // Emptied in place, because the mock keeps pushing into this same array and index 0 has to be
    // the first search of the current test.
    answers.length = 0;
    getInvitesPS.mockClear();
    TestBed.configureTestingModule({
      providers: [ProfessionalSearchStore, { provide: InvitesService, useValue: { getInvitesPS } }],
    });
    search = TestBed.inject(ProfessionalSearchStore);
  });
  afterEach(() => vi.useRealTimers());

  const names = () => search.invites().map(({ nom }) => nom);

  it('drops answers to older criteria', async () => {
    search.onSearchPS('ab');
    vi.advanceTimersByTime(500);
    search.onSearchPS('abc');
    vi.advanceTimersByTime(500);
    await answer(1, 'newer');
    // The second search made the store unsubscribe from this subject, so the late reply changes
    // nothing.
    await answer(0, 'older');
    expect(names()).toEqual(['newer']);
  });

  it('keeps the results for one character and empties them for none', async () => {
    search.onSearchPS('ab');
    vi.advanceTimersByTime(500);
    await answer(0, 'found');
    search.onSearchPS('a');
    vi.advanceTimersByTime(500);
    expect(names()).toEqual(['found']);
    search.onSearchPS('');
    vi.advanceTimersByTime(500);
    expect(names()).toEqual([]);
    // The one call is for 'ab': 'a' is too short, and '' is settled without the service.
    expect(getInvitesPS).toHaveBeenCalledTimes(1);
  });

  it('searches with the first criterion after a reset, not for the reset itself', () => {
    search.onCriteria({ ...search.rechercheAvanceePS(), psCity: 'Lyon' });
    search.reinitRechercheAvanceePS();
    vi.advanceTimersByTime(1000);
    expect(getInvitesPS).not.toHaveBeenCalled();

    search.onCriteria({ ...search.rechercheAvanceePS(), psCity: 'Nice' });
    vi.advanceTimersByTime(500);
    expect(getInvitesPS).toHaveBeenCalledWith(expect.objectContaining({ psCity: 'Nice' }));
  });
});
