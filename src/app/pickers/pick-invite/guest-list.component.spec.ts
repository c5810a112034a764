/*
 * Runs the guest list with its real template against faked services and checks which pages it asks
 * for and how many rows it draws. The open helper builds the component and returns small actions
 * for scrolling, typing and counting rows. Fake timers drive the typing pause, so every action has
 * to settle before the next one or an expectation.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { type Invite, TypeInvite } from '@app/domain/expense-form/invites.records';
import { InvitesService } from '@app/domain/expense-form/invites.service';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import { StorageService } from '@app/core/storage/storage.service';
import { GuestListComponent } from './guest-list.component';

/**
 * The code follows from the id, so guests are alike for the filter only when their ids are equal.
 */
const guest = (id: number, idFavoris: number | null = null): Invite => ({
  id,
  code: `${id}`,
  nom: `Guest${id}`,
  prenom: null,
  typeInvite: 1,
  idFavoris,
});

describe('GuestListComponent', () => {
  // Pages hold 20 guests, except page 3 with 2, which makes it the last. Ids start at 100 times
  // the page number (100 to 119, 200 to 219, 300 and 301), so no page repeats a guest.
  const getInvites = vi.fn(({ numPage }: { numPage: number }) =>
    of({ success: true, data: Array.from({ length: numPage === 3 ? 2 : 20 }, (_, i) => guest(100 * numPage + i)) }),
  );
  // Guest 1 is also the default used guest, so one of these two favourites remains visible.
  const getFavoris = vi.fn(() => of({ success: true, data: [guest(1, 5), guest(2, 6)] }));

  async function open(inputs: Record<string, unknown> = {}) {
    TestBed.configureTestingModule({
      providers: [
        { provide: InvitesService, useValue: { getInvites, getFavoris } },
        { provide: ContactCardService, useValue: { displayed: () => Promise.resolve(false) } },
        { provide: StorageService, useValue: { get: () => Promise.resolve(null) } },
      ],
    });
    const fixture = TestBed.createComponent(GuestListComponent);
    // The given inputs come last and so override the defaults.
    for (const [name, value] of Object.entries({ type: TypeInvite.Interne, used: [guest(1)], ...inputs })) {
      fixture.componentRef.setInput(name, value);
    }
    const host = fixture.nativeElement as HTMLElement;
    // Moving the clock by 1 ms lets pending promises and short timers run before waiting for the
    // rendering they cause.
    const settle = async () => {
      await vi.advanceTimersByTimeAsync(1);
      await fixture.whenStable();
    };
    await settle();
    return {
      rows: () => host.querySelectorAll('.pick-row').length,
      scroll: async () => {
        // Fires by hand the event of the element at the end of the list, as no real scrolling
        // takes place in the test.
        host.querySelector('qel-list-edge span')?.dispatchEvent(new Event('seen'));
        await settle();
      },
      type: async (text: string) => {
        const field = host.querySelector('input')!;
        field.value = text;
        field.dispatchEvent(new Event('input'));
        await settle();
        // Matches the typing pause of the component; with less, the search would not start.
        await vi.advanceTimersByTimeAsync(700);
        await settle();
      },
    };
  }

  beforeEach(() => {
    vi.useFakeTimers({ shouldAdvanceTime: true });
    vi.clearAllMocks();
  });
  afterEach(() => vi.useRealTimers());

  // The page numbers requested so far, in order of the calls.
  const pages = () => getInvites.mock.calls.map(([{ numPage }]) => numPage);

  it('goes on from the favourites to the first page, also after a search', async () => {
    const list = await open();
    expect(list.rows()).toBe(1);
    await list.scroll();
    // The favourites are the list's own first page, so its second page asks the service for page
    // 1.
    expect(pages()).toEqual([1]);
    await list.type('gu');
    await list.scroll();
    // The term asks for page 1 and scrolling for page 2; there is no shift by one, since a search
    // has no favourites page.
    expect(pages()).toEqual([1, 1, 2]);
    await list.type('');
    expect(list.rows()).toBe(1);
    await list.scroll();
    expect(pages()).toEqual([1, 1, 2, 1]);
  });

  it('stops at the last page', async () => {
    const list = await open();
    await list.type('gu');
    await list.scroll();
    await list.scroll();
    await list.scroll();
    // The third scroll adds no call: page 3 brought 2 guests, fewer than a full page. The rows are
    // 20 + 20 + 2 = 42.
    expect(pages()).toEqual([1, 2, 3]);
    expect(list.rows()).toBe(42);
  });

  it('asks nothing for one character', async () => {
    const list = await open();
    await list.type('g');
    await list.scroll();
    expect(list.rows()).toBe(0);
    expect(getInvites).not.toHaveBeenCalled();
  });

  it('opens empty for an approver, and fills by searching', async () => {
    const list = await open({ editControle: true });
    await list.scroll();
    expect(list.rows()).toBe(0);
    expect(getFavoris).not.toHaveBeenCalled();
    expect(getInvites).not.toHaveBeenCalled();
    await list.type('gu');
    expect(list.rows()).toBe(20);
  });
});
