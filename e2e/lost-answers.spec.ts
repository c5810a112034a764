import type { Locator, Page } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import type { AccountName } from '../back-end/world/world.ts';
import { expect, loseAnswer, test } from './fixture.ts';
import { swipe } from './gestures.ts';

interface Case {
  what: string;
  account?: AccountName;
  at: string;
  /** The call that is carried out, but whose answer never comes. */
  call: string;
  /** What the user does, and does again where he is told that it was not done. */
  act: (page: Page) => Promise<unknown>;
  /** What he sees then. */
  shows: (page: Page) => Promise<unknown>;
  /** How many there are of what it is about, and how many more afterwards. */
  count: (world: BackEnd['world']) => number;
  by: number;
}

const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().click();
const confirm = (page: Page, name: string) => page.locator('ion-alert').getByRole('button', { name }).click();
const seen = (text: string | RegExp) => (page: Page) => expect(page.getByText(text)).toBeVisible();

/** What is changed in the form of an expense, and then saved with it. */
const inExpense = (change: (form: Locator, page: Page) => Promise<unknown>) => async (page: Page) => {
  await tap(page, 'Edit');
  const form = page.locator('app-saisie-frais');
  await change(form, page);
  await form.getByRole('button', { name: 'Save' }).click();
};
const MEAL = { at: '/expense-saisie/note/6/frais/19/0', shows: seen('Expense of £26.40 saved') };
const DINNER = { at: '/expense-saisie/note/6/frais/26/0', shows: seen('Expense of €52.60 saved') };
const expense = ({ expenses }: BackEnd['world'], id: number) => expenses.find((each) => each.id === id)!;
const guests = (world: BackEnd['world']) => expense(world, 19).guests.length;
const vat = (world: BackEnd['world']) => expense(world, 26).vat.length;

const CASES: Case[] = [
  {
    what: 'a report is deleted',
    at: '/expense-saisie/liste-notes/1',
    call: 'expense-saisie-notes/delete/*',
    act: async (page) => {
      await swipe(page.locator('app-note-row', { hasText: 'Visit to the Lyon plant' }), 'left', 'Delete');
      await page.locator('ion-alert').getByRole('button', { name: 'Delete' }).click();
    },
    shows: (page) => expect(page.getByText('The expense report has been deleted.')).toBeVisible(),
    count: ({ notes }) => notes.length,
    by: -1,
  },
  {
    what: 'the amount of an expense is changed',
    at: '/expense-saisie/note/6/frais/26/0',
    call: 'expense/saisie-frais/change',
    act: inExpense((form) => form.locator('[data-cy=montant] input').fill('180')),
    shows: seen('Expense of €180.00 saved'),
    count: (world) => expense(world, 26).amount,
    by: 180 - 52.6,
  },
  {
    what: 'a receipt is taken off an expense',
    ...DINNER,
    call: 'expense/saisie-frais/change',
    act: inExpense(async (form, page) => {
      await form.locator('[data-cy=justificatif]').getByRole('button', { name: 'Delete' }).click();
      await confirm(page, 'Remove');
      await form.getByRole('button', { name: 'Without receipt' }).click();
    }),
    count: (world) => expense(world, 26).receipts.length,
    by: -1,
  },
  {
    what: 'a VAT line is added',
    ...DINNER,
    call: 'expense-saisie-frais-tva/add-taux/*',
    act: inExpense((form) => form.getByRole('button', { name: 'Add VAT' }).click()),
    count: vat,
    by: 1,
  },
  {
    what: 'a VAT line gets another rate',
    ...DINNER,
    call: 'expense-saisie-frais-tva/change-taux/**',
    act: inExpense(async (form, page) => {
      await form.getByRole('button', { name: '10 %', exact: true }).click();
      await page.locator('ion-action-sheet').getByRole('button', { name: '20 %' }).click();
    }),
    count: (world) => expense(world, 26).vat[0]!.idTaux,
    by: 1,
  },
  {
    what: 'a VAT line is deleted',
    ...DINNER,
    call: 'expense-saisie-frais-tva/delete-taux/*',
    act: inExpense((form) => form.getByRole('button', { name: 'Delete 10 %' }).click()),
    count: vat,
    by: -1,
  },
  {
    what: 'a guest is added',
    ...MEAL,
    call: 'expense-saisie-frais-invites/add',
    act: inExpense(async (form, page) => {
      await form.getByRole('button', { name: 'Add a guest' }).click();
      await page.locator('ion-modal').getByText('Chloé').first().click();
    }),
    count: guests,
    by: 1,
  },
  {
    what: 'a guest is deleted',
    ...MEAL,
    call: 'expense-saisie-frais-invites/delete/*',
    act: inExpense(async (form, page) => {
      await form.getByRole('button', { name: 'Delete Leroy' }).click();
      await confirm(page, 'Delete');
    }),
    count: guests,
    by: -1,
  },
  {
    what: 'the number of guests is changed',
    ...MEAL,
    call: 'expense-saisie-frais-invites/change-nombre/*',
    act: inExpense((form) => form.locator('[data-cy=invitations] input').first().fill('2')),
    count: guests,
    by: -3,
  },
  {
    what: 'the number of an agreement is entered',
    ...MEAL,
    call: 'expense/invite/change-num-convention',
    act: inExpense((form) => form.getByLabel('Agreement').first().fill('A-7')),
    count: (world) => expense(world, 19).guests.filter(({ numConvention }) => numConvention === 'A-7').length,
    by: 1,
  },
  {
    what: 'an expense is saved',
    at: '/expense-saisie/note/6',
    call: 'expense/saisie-frais/save',
    act: async (page) => {
      await swipe(page.locator('qel-frais-row', { hasText: '€21.00' }), 'right', 'Duplicate the expense');
      await page.locator('app-saisie-frais').getByRole('button', { name: 'Save' }).click();
    },
    shows: seen('Expense of €21.00 saved'),
    count: ({ expenses }) => expenses.length,
    by: 1,
  },
  {
    what: 'journeys are entered',
    at: '/expense-saisie/saisie-trajets/1',
    call: 'expense/assistant-km/saisie/trajet/0/change/*',
    act: async (page) => {
      const journeys = page.locator('app-journey-card');
      const choose = async (end: string, text: string) => {
        await journeys.last().getByRole('button', { name: end }).click();
        await page.locator('.pick-row', { hasText: text }).first().click();
        await expect(journeys.last().getByRole('button', { name: end })).toContainText(text);
      };
      await choose('From', 'rue des Lilas');
      await choose('To', 'Roissy');
      await loseAnswer(page, 'expense/assistant-km/saisie/trajet/new');
      await tap(page, 'Add a journey');
      await expect(journeys).toHaveCount(2);
      await choose('To', 'rue des Lilas');
      await tap(page, 'Add a journey');
      await loseAnswer(page, 'expense/assistant-km/saisie/trajet/*/delete');
      await journeys.last().getByRole('button', { name: 'Delete' }).click();
      await expect(journeys).toHaveCount(2);
      await loseAnswer(page, 'expense/assistant-km/saisie/trajet/*/save');
      await tap(page, 'Save');
    },
    shows: seen('2 expenses created'),
    count: ({ expenses }) => expenses.length,
    by: 2,
  },
  {
    what: 'a per diem is entered',
    at: '/expense-saisie/saisie-perdiem/1/0/0',
    call: 'perdiem/1/change',
    act: async (page) => {
      const answer = async (work: () => Promise<unknown>) => {
        await work();
        await expect(page.locator('ion-modal, ion-loading')).toHaveCount(0);
        await loseAnswer(page, 'perdiem/1/change');
      };
      for (const date of ['Start', 'End']) {
        await answer(async () => {
          await page.getByRole('button', { name: date }).first().click();
          await page.locator('qel-date-window').getByRole('button', { name: 'OK' }).click();
        });
      }
      await answer(async () => {
        await page.getByRole('button', { name: /^Destination/ }).click();
        await page.locator('.pick-row', { hasText: 'Polen' }).click();
      });
      await tap(page, 'Save');
    },
    shows: seen('The expense has been saved.'),
    count: ({ expenses }) => expenses.filter(({ perDiem }) => perDiem?.zone?.nomZone === 'Polen').length,
    by: 1,
  },
];

for (const { what, account, at, call, act, shows, count, by } of CASES) {
  test(`${what}, and the answer is lost`, async ({ backEnd, page, signIn }) => {
    await signIn(account, at);
    await loseAnswer(page, call);
    const before = count(backEnd.world);
    await act(page);
    await shows(page);
    expect(count(backEnd.world)).toBeCloseTo(before + by);
  });
}
