/*
 * Checks the table of screens against the modal keys it is meant to serve. The keys of all the
 * modules below are spread into one object, which is then compared with itself by name and with
 * the table by key.
 */
import * as announcements from './core/announcements/announcements.modals';
import * as help from './core/help/help.modals';
import * as network from './core/network/network.modals';
import * as approval from './domain/approval/approval.modals';
import * as expenseForm from './domain/expense-form/expense-form.modals';
import * as notes from './domain/notes/notes.modals';
import * as people from './domain/people/people.modals';
import * as picking from './domain/picking/picking.modals';
import * as receipts from './domain/receipts/receipts.modals';
import * as reference from './domain/reference/reference.modals';
import * as travel from './domain/travel/travel.modals';
import { screens } from './screens';

it('each screen answers to the name that its key was exported under', () => {
  const keys = {
    ...announcements,
    ...approval,
    ...expenseForm,
    ...help,
    ...network,
    ...notes,
    ...people,
    ...picking,
    ...receipts,
    ...reference,
    ...travel,
  };
  // Values and keys come out in the same order, so each name stands opposite its own export.
  expect(Object.values(keys).map(({ name }) => name)).toEqual(Object.keys(keys));
  // Sorted, since the two objects list their keys in different orders.
  expect(Object.keys(keys).sort()).toEqual(Object.keys(screens).sort());
});
