/*
 * Checks the request that a changed journey field leads to, its address and its body, against a
 * fake HTTP back-end.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { ChampFrais } from '@app/domain/expense-form/saisie-frais.records';
import { AssistantKmService } from './assistant-km.service';

describe('AssistantKmService', () => {
  // This `Date` is the field and hides the global class of that name within the block.
  const { Date, HeureDepart, Remarque, Dossier } = ChampFrais;

  // Bodies are JSON text, hence the quotes inside the strings, while null stays null. In the
  // second row midnight at +01:00 is 23:00 of the 4th in UTC, yet the day sent must be the 5th.
  it.each([
    [Date, '2026-03-05', '"2026-03-05T00:00:00.000Z"'],
    [Date, '2026-03-05T00:00:00+01:00', '"2026-03-05T00:00:00.000Z"'],
    [HeureDepart, '08:05', '"08:05"'],
    [HeureDepart, '2026-03-05T07:05:00', '"07:05"'],
    [HeureDepart, '', '""'],
    [Remarque, 'with "Anna"', '"with \\"Anna\\""'],
    [Dossier, null, null],
  ] as const)('sends the field %s with the value %j', (field, value, body) => {
    TestBed.configureTestingModule({ providers: [provideHttpClient(), provideHttpClientTesting()] });
    // Nothing is sent until the observable is subscribed to.
    TestBed.inject(AssistantKmService)
      .onChangeTrajetField(1, field, value as string & null)
      .subscribe();
    const { request } = TestBed.inject(HttpTestingController).expectOne(({ url }) =>
      url.endsWith(`/trajet/1/change/${field}`),
    );
    expect(request.body).toBe(body);
  });
});
