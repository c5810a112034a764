/*
 * Checks the paths and bodies that the guest and VAT services hand to ApiService, which is
 * replaced by two bare mocks. The mocks return undefined, so the tests read the recorded calls and
 * subscribe to nothing.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '@app/core/http/api.service';
import type { Invite } from '@app/domain/expense-form/invites.records';
import { ExpenseSaisieFraisInvitesService } from './expense-saisie-frais-invites.service';
import { ExpenseSaisieFraisTvaService } from './expense-saisie-frais-tva.service';

const api = { get: vi.fn(), post: vi.fn() };

beforeEach(() => {
  // One api object serves all the tests, so the calls recorded by the one before must go first.
  vi.clearAllMocks();
  TestBed.configureTestingModule({ providers: [{ provide: ApiService, useValue: api }] });
});

it('names the new VAT rate before the old one', () => {
  TestBed.inject(ExpenseSaisieFraisTvaService).changeTaux(12, 5, 7);
  expect(api.get).toHaveBeenCalledWith('expense-saisie-frais-tva/change-taux/12/7/5');
});

it.each([
  ['12,5', 12.5],
  ['1.25', 1.25],
  ['', 0],
  [null, 0],
  [3, 3],
])('reads the amount %j as %d', (typed, value) => {
  TestBed.inject(ExpenseSaisieFraisTvaService).changeMontant(1, typed, 2);
  expect(api.post.mock.lastCall?.[1]).toEqual({ idNote: 1, value, idLigneMontant: 2 });
});

it('completes a guest without a first name, in the record of the caller too', () => {
  const invite: Invite = { id: 1, nom: 'Morel', prenom: null, typeInvite: 2 };
  TestBed.inject(ExpenseSaisieFraisInvitesService).changeInvite(invite, 3);
  const path = 'expense-saisie-frais-invites/change-invite/3';
  // The guest is already completed when it is spread here, so the next expectation is the one that
  // proves the change to the caller's record.
  expect(api.post).toHaveBeenCalledWith(path, { ...invite, prenom: '' });
  expect(invite.prenom).toBe('');
});
