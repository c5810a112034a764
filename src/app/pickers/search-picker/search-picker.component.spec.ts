/*
 * Drives the search picker through its rendered page, with the window and the contact card
 * replaced by mocks and time under the tests' control. Each test opens the picker with its own
 * list function, types or clicks, lets things settle, then reads rows and titles or what the
 * window was closed with. The last block checks the default row texts without a component. Titles
 * are compared as text keys, not as translations.
 */
import { TestBed } from '@angular/core/testing';
import { Subject, of, throwError } from 'rxjs';
import { type PickerEntry, PickType } from '@app/domain/picking/picker-entry';
import { type User, TypeFormatCodeLibelle } from '@app/core/session/user';
import { ContextService } from '@app/core/context/context.service';
import { FormatService } from '@app/domain/format/format.service';
import type { PagedResult } from '@app/core/http/envelopes';
import { OwnWindow } from '@app/core/overlays/own-window';
import { ContactCardService } from '@app/domain/people/contact-card.service';
import { type PickItem, defaultText } from './picker-kinds';
import { SearchPickerComponent } from './search-picker.component';

/**
 * Numbers the rows from 1, so that a test can hide one by its identifier. The total stays at 100
 * whatever the number of rows, even for page() with none.
 */
const page = (...libelles: string[]): PagedResult<PickItem> => ({
  data: libelles.map((libelle, id) => ({ id: id + 1, libelle })),
  pagination: { nbRecordsTotal: 100 },
});

async function open(entry: Partial<PickerEntry<PickItem>>) {
  const close = vi.fn();
  // Answers with the person it was given, as if that person had been chosen on the card.
  const show = vi.fn(({ personne }: { personne: unknown }) => Promise.resolve(personne));
  TestBed.configureTestingModule({
    providers: [
      { provide: OwnWindow, useValue: { close } },
      { provide: ContactCardService, useValue: { displayed: () => Promise.resolve(true), show } },
    ],
  });
  const fixture = TestBed.createComponent(SearchPickerComponent);
  // The entry comes last, so a test can replace the default type and formatter.
  const all = { type: PickType.Zu, formatterFn: ({ libelle }: PickItem) => libelle ?? '', ...entry };
  fixture.componentRef.setInput('entry', all);
  const host = fixture.nativeElement as HTMLElement;
  // Lets pending timers and promises run before waiting for Angular to finish rendering; without
  // it the assertions could read the former state.
  const settle = async () => {
    await vi.advanceTimersByTimeAsync(1);
    await fixture.whenStable();
  };
  await settle();
  return {
    close,
    show,
    host,
    rows: () => [...host.querySelectorAll('.pick-row')].map((row) => row.textContent?.trim()),
    titles: () => [...host.querySelectorAll('h2')].map((title) => title.textContent),
    type: async (text: string) => {
      const field = host.querySelector('input')!;
      field.value = text;
      // Setting the value from code fires no event, so the field has to announce it itself.
      field.dispatchEvent(new Event('input'));
      await settle();
      // Long enough to outlast the pause that the picker makes before it asks.
      await vi.advanceTimersByTimeAsync(500);
      await settle();
    },
    settle,
  };
}

describe('SearchPickerComponent', () => {
  // The fake clock also moves on with real time, so waits that no test advances by hand do not
  // hang.
  beforeEach(() => vi.useFakeTimers({ shouldAdvanceTime: true }));
  afterEach(() => vi.useRealTimers());

  it('asks once after a pause, keeps the old list meanwhile and drops answers that come too late', async () => {
    // The two typed terms get subjects that stay silent until the test speaks for them; the empty
    // term falls through to the old page. The leading blank must reach the list function as typed.
    const answers: Record<string, Subject<PagedResult<PickItem>>> = { ' a': new Subject(), ab: new Subject() };
    const filterFn = vi.fn((term: string) => answers[term] ?? of(page('old')));
    const picker = await open({ filterFn });
    await picker.type(' a');
    await picker.type('ab');
    expect(filterFn.mock.calls).toEqual([
      ['', 1],
      [' a', 1],
      ['ab', 1],
    ]);
    // Neither search has answered yet, so both the rows and their title still belong to the
    // unfiltered list.
    expect(picker.rows()).toEqual(['old']);
    expect(picker.titles()).toEqual(['tousLesElements']);

    answers['ab']!.next(page('newer'));
    // The answer to the earlier term arrives last and must not replace the newer rows.
    answers[' a']!.next(page('older'));
    await picker.settle();
    expect(picker.rows()).toEqual(['newer']);
    expect(picker.titles()).toEqual(['resultatDeLaRecherche']);
  });

  it('shows favourites only while nothing is searched for, and never hides them', async () => {
    const picker = await open({
      filterFn: (term) => of(page(`${term}1`, `${term}2`)),
      favorisFn: () => of(page('best')),
      idsToHide: [1],
    });
    // Both "best" and "1" have the identifier 1. Hiding it removes the row from the ordinary list
    // but leaves the favourite.
    expect(picker.rows()).toEqual(['best', '2']);
    expect(picker.titles()).toEqual(['favoris', 'tousLesElements']);
    await picker.type('x');
    // For the term "x" the rows are x1 and x2; x1 is still hidden, and the favourites are gone.
    expect(picker.rows()).toEqual(['x2']);
  });

  it('shows a text of the list as it stands, with the term marked', async () => {
    const picker = await open({ filterFn: () => of(page('<b>Éva</b>')) });
    await picker.type('eva');
    // Had the label been taken as markup, the tags would be missing from the text content.
    expect(picker.rows()).toEqual(['<b>Éva</b>']);
    // The term "eva" matches without regard to case or accent, and the mark keeps the spelling of
    // the list.
    expect(picker.host.querySelector('.pick-row .ngb-highlight')?.textContent).toBe('Éva');
  });

  it('tells a list that cannot be had from an empty one', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    let isDown = true;
    // The flag is read at each call, so the same function fails at first and succeeds on the
    // retry.
    const picker = await open({ filterFn: () => (isDown ? throwError(() => new Error('down')) : of(page())) });
    expect(picker.host.textContent).toContain('listeNonChargee');
    isDown = false;
    picker.host.querySelector<HTMLElement>('qel-load-failed ion-button')!.click();
    await picker.settle();
    expect(picker.host.textContent).toContain('aucunElement');
  });

  it('counts the approvers by group and offers a card for persons only', async () => {
    const people: PickItem[] = [
      { libelle: 'main', principal: true, typeSignataire: 1 },
      { libelle: 'team', principal: false, typeSignataire: 2 },
      { libelle: 'other', principal: false, typeSignataire: 1 },
    ];
    const picker = await open({ type: PickType.Signataire, filterFn: () => of({ ...page(), data: people }) });
    // One main signatory gives the singular title; the other two rows share the second group.
    expect(picker.titles()).toEqual(['signatairesPrincipauxSingle', 'autresSignataires']);
    // Two of the three rows have typeSignataire 1; the team has 2 and gets no button.
    expect(picker.host.querySelectorAll('qel-contact-button')).toHaveLength(2);
    picker.host.querySelector<HTMLElement>('.pick-row')!.click();
    expect(picker.close).toHaveBeenCalledWith(people[0], 'select');
  });

  it('shows the card of the person behind a candidate for a trip, and chooses the candidate', async () => {
    const candidate: PickItem = { id: 900, libelle: 'Leroy', signataire: { id: 4 } };
    const picker = await open({
      type: PickType.SignataireTravel,
      filterFn: () => of({ ...page(), data: [candidate] }),
    });
    picker.host.querySelector<HTMLElement>('qel-contact-button')!.click();
    await picker.settle();
    expect(picker.show).toHaveBeenCalledWith({ personne: { id: 4 }, select: true });
    // The card is opened for person 4, yet the window must return the candidate with the
    // identifier 900.
    expect(picker.close).toHaveBeenCalledWith(candidate, 'select');
  });
});

describe('defaultText', () => {
  // Carries all the fields that the kinds below read, so each expected text shows which of them
  // were used and in what order.
  const item: PickItem = { code: 'FR', libelle: 'France', nom: 'Doe', prenom: 'Jo', codeSoc: 'X' };

  // Zu has no case of its own in defaultText, so it shows the fallback of code and label.
  it.each([
    [PickType.Pays, 'FR'],
    [PickType.Nature, 'France'],
    [PickType.Zu, 'FR - France'],
    [PickType.Langue, 'France'],
    [PickType.DelegationRemplacant, 'Jo Doe'],
    [PickType.Personne, 'Doe Jo - X'],
    [PickType.Etablissement, 'FR - France (X)'],
    [PickType.Societe, 'France (FR)'],
  ])('kind %i shows %s', (type, text) => {
    // Country and nature follow the user's settings: the same item gives "FR" by code and "France"
    // by label.
    const formatSettings = { paysFormat: TypeFormatCodeLibelle.Code, natureFormat: TypeFormatCodeLibelle.Libelle };
    TestBed.inject(ContextService).set({ user: { formatSettings } as User });
    expect(defaultText(type, item, TestBed.inject(FormatService))).toBe(text);
  });
});
