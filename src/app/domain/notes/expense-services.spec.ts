/*
 * Checks which requests three back-end services send and how they read the answers, with no
 * network involved. The tests go through call, which starts a service method, catches its one
 * request in the testing backend and hands back the pending answer beside it. A test then either
 * compares what was sent, or flushes a response and awaits the answer.
 */
import { type HttpRequest, provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { type Observable, firstValueFrom } from 'rxjs';
import { ExpenseSaisieReleveCarteService } from '@app/domain/cards/expense-saisie-releve-carte.service';
import { ExpenseSaisieDetailsNoteService } from './expense-saisie-details-note.service';
import { ExpenseSaisieNotesService } from './expense-saisie-notes.service';

describe('calls of the expense services', () => {
  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
  });

  /** A call with the only request that it makes. */
  function call<S, T>(service: Type<S>, make: (service: S) => Observable<T>) {
    // Subscribes at once, which is what makes HttpClient send; without it expectOne would find
    // nothing and throw. As expectOne also takes the request off the open ones, several calls can
    // follow one another in a single test.
    const answer = firstValueFrom(make(TestBed.inject(service)));
    const request = TestBed.inject(HttpTestingController).expectOne(() => true);
    const { method, url, body } = request.request as HttpRequest<unknown>;
    // Cuts everything up to the last "/api/", so that the expectations hold whatever the base
    // address is.
    return { answer, request, sent: [method, url.replace(/^.*\/api\//, ''), body] };
  }

  const notes = ExpenseSaisieNotesService;
  const cards = ExpenseSaisieReleveCarteService;

  it('puts the values where the back-end expects them', () => {
    const sent = [
      call(notes, (service) => service.note(0)),
      call(notes, (service) => service.note(12)),
      call(cards, (service) => service.correspondanceJustif(48.6)),
      call(cards, (service) => service.correspondanceJustif(48.6, 12)),
    ].map((each) => each.sent);
    expect(sent).toEqual([
      ['GET', 'expense-saisie-notes/new', null],
      ['GET', 'expense-saisie-notes/12', null],
      ['POST', 'expense-saisie-releve-carte/correspondance-justif', 48.6],
      ['POST', 'expense-saisie-releve-carte/correspondance-justif/12', 48.6],
    ]);
  });

  // Only a successful answer whose data is true counts as yes: in the third row, data does not
  // outweigh the missing success.
  it.each([
    [{ success: true, data: true }, true],
    [{ success: true, data: false }, false],
    [{ success: false, data: true }, false],
  ])('reads %j as %s', async (answer, expected) => {
    const made = call(ExpenseSaisieDetailsNoteService, (service) => service.hasIdemKm(1));
    made.request.flush(answer);
    expect(await made.answer).toBe(expected);
  });

  // The null pagination is what tells a failure from a list that is really empty;
  // NoteChoiceService relies on it.
  it('turns the failure of a list into an empty page', async () => {
    const failing = call(notes, (service) => service.notes(1, 1));
    failing.request.flush(null, { status: 500, statusText: 'failed' });
    expect(await failing.answer).toEqual({ data: [], pagination: null });
  });
});
