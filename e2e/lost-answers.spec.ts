/*
 * Checks that what a user does is carried out once, and shown rightly, when the back-end does the
 * work but its answer is lost. CASES holds one row per action; the first loop opens the page, arms
 * the loss, counts, acts, and compares the count with the expected difference. The second loop
 * takes the rows in which the user has to repeat the last tap himself, and keeps the whole API out
 * of reach until he does. The loss must be armed and the first count taken before the action. The
 * tests after the loops cover the reverse: changes that the back-end dropped, got late or never
 * received must not be told as saved.
 */
import { readFileSync } from 'node:fs';
import type { Locator, Page, Route } from '@playwright/test';
import type { BackEnd } from '../back-end/app.ts';
import { LineType } from '../back-end/world/cards.ts';
import { NoteState } from '../back-end/world/notes.ts';
import type { AccountName } from '../back-end/world/world.ts';
import { expect, loseAnswer, test } from './fixture.ts';
import { swipe } from './gestures.ts';

/**
 * One row of the table. The functions get the page or the back-end's world when the test runs, so
 * a row holds no state and can serve both loops.
 */
interface Case {
  /**
   * Opens the title of the test. Playwright refuses two equal titles in a file, so it must differ
   * from row to row.
   */
  what: string;
  /**
   * Named in the rows about control, which need an approver; elsewhere undefined is handed to
   * signIn.
   */
  account?: AccountName;
  /** What is not as in the demo company. */
  given?: (world: BackEnd['world']) => void;
  /**
   * The path that signIn opens, so the action starts right on the page it needs.
   */
  at: string;
  /** The call that is carried out, but whose answer never comes. */
  call: string;
  /** What the user does, and does again where he is told that it was not done. */
  act: (page: Page) => Promise<unknown>;
  /** The last tap of this once more, where nothing tells the user whether it was done. */
  again?: (page: Page) => Promise<unknown>;
  /** What he sees then. */
  shows: (page: Page) => Promise<unknown>;
  /** How many there are of what it is about, and how many more afterwards. */
  count: (world: BackEnd['world']) => number;
  /**
   * The difference expected in count, negative where something goes away. An action carried out
   * twice would give 2 where 1 is expected, and one not carried out 0.
   */
  by: number;
}

/**
 * A locator is looked up afresh at each use, so this finds the line before it is deleted and
 * counts 0 afterwards.
 */
const cinema = (page: Page) => page.locator('app-card-line', { hasText: 'CINEMA' });
/**
 * A string matches part of the name in either case, so several buttons may fit. The last in the
 * document is taken, which is the one of the page or window opened latest.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last();
/** Buttons, one after the other. */
const tap = async (page: Page, ...names: (string | RegExp)[]) => {
  // One tap after the other, since a button may exist only once the one before it has opened its
  // window.
  for (const name of names) await button(page, name).click();
};
/**
 * Kept inside the alert, because the page behind it often has a button of the same name, such as
 * 'Approve' or 'Delete'.
 */
const confirm = (page: Page, name: string) => page.locator('ion-alert').getByRole('button', { name }).click();
const reject = async (page: Page) => {
  // The text box of the alert is filled before it is confirmed.
  await page.locator('ion-alert').getByRole('textbox').fill('Twice');
  await confirm(page, 'Reject');
};
/**
 * Returns a check that still wants the page, so it can stand as shows in a row. Inside an act it
 * is called at once: seen('...')(page).
 */
const seen = (text: string | RegExp) => (page: Page) => expect(page.getByText(text)).toBeVisible();
/**
 * A string must be the whole path; a pattern serves where the number of a new record is not known
 * beforehand.
 */
const opened = (url: string | RegExp) => (page: Page) => expect(page).toHaveURL(url);
/**
 * Counts the reports in one state. Submitting or approving moves a report from state to state, so
 * the total would not change.
 */
const notes = (state: number) => (world: BackEnd['world']) => world.notes.filter((note) => note.state === state).length;
const fill = (page: Page, name: string | RegExp, text: string) => page.getByRole('textbox', { name }).fill(text);
const notifications = (page: Page) => page.getByRole('switch', { name: 'Turn on notifications' });
const saved = seen('Your profile has been saved.');
/**
 * The rows about the profile name no account; it is the data of person 1 that they change and
 * count.
 */
const alice = (world: BackEnd['world']) => world.profile(world.person(1));
/**
 * Trip 3 is the one that both rows about attachments open. It starts with one file, so the labels
 * go from 1 to 2 when one is added.
 */
const attachments = ({ trips }: BackEnd['world']) => trips.find(({ id }) => id === 3)!.attachments.length;
const receipts = ({ receipts }: BackEnd['world']) => receipts.all.length;
/**
 * Rows of the class blank are left out, so first() and toHaveCount see the others alone.
 */
const receiptRows = (page: Page) => page.locator('app-justif-row:not(.blank)');
/**
 * Shared by the plain and the certified receipt: the user does the same, though another call is
 * lost.
 */
const deleteReceipt = async (page: Page) => {
  await swipe(receiptRows(page).first(), 'left', 'Delete');
  await confirm(page, 'Delete');
};
/** The last of the buttons opens the window in which the user chooses a PDF. */
const addPdf = async (page: Page, ...buttons: string[]) => {
  // Waiting has to begin before the taps, or the chooser could open unnoticed; it is awaited after
  // them.
  const opened = page.waitForEvent('filechooser');
  await tap(page, ...buttons);
  const ticket = readFileSync(new URL('../back-end/world/receipts/train.pdf', import.meta.url));
  // One space more at the end gives the upload other bytes than the file that lies among the
  // back-end's receipts.
  const buffer = Buffer.concat([ticket, Buffer.from(' ')]);
  await (await opened).setFiles({ name: 'train.pdf', mimeType: 'application/pdf', buffer });
};

/** What is changed in the form of an expense, and then saved with it. */
const inExpense = (change: (form: Locator, page: Page) => Promise<unknown>) => async (page: Page) => {
  // The form is opened, changed and saved in one go. In the rows that use this, it is the answer
  // to the change that gets lost, not the one to the save.
  await tap(page, 'Edit');
  const form = page.locator('app-saisie-frais');
  await change(form, page);
  // Save follows the lost answer directly, so the change must have been settled by then for the
  // message to come true.
  await form.getByRole('button', { name: 'Save' }).click();
};
/**
 * Gives a row both its page and its message by being spread into it. Expense 19 of report 6 is the
 * one whose guests are counted.
 */
const MEAL = { at: '/expense-saisie/note/6/frais/19/0', shows: seen('Expense of £26.40 saved') };
/**
 * Expense 26 of report 6, the one whose VAT lines and receipts are counted. Its 52.60 is also the
 * starting point of the row that changes the amount to 180.
 */
const DINNER = { at: '/expense-saisie/note/6/frais/26/0', shows: seen('Expense of €52.60 saved') };
/**
 * Looked up at each call, so a count taken after the action sees the new state. The expense must
 * exist; without it, reading a field throws.
 */
const expense = ({ expenses }: BackEnd['world'], id: number) => expenses.find((each) => each.id === id)!;
const guests = (world: BackEnd['world']) => expense(world, 19).guests.length;
const vat = (world: BackEnd['world']) => expense(world, 26).vat.length;

/**
 * The counts are compared as differences, so a row does not depend on how many reports or expenses
 * the demo company starts with.
 */
const CASES: Case[] = [
  {
    what: 'a report is deleted',
    at: '/expense-saisie/liste-notes/1',
    call: 'expense-saisie-notes/delete/*',
    act: async (page) => {
      await swipe(page.locator('app-note-row', { hasText: 'Visit to the Lyon plant' }), 'left', 'Delete');
      await confirm(page, 'Delete');
    },
    shows: seen('The expense report has been deleted.'),
    // All reports are counted, so a second one deleted by a repeated call would show as -2.
    count: ({ notes }) => notes.length,
    by: -1,
  },
  {
    what: 'a report is made',
    at: '/expense-saisie/saisie-note/0',
    call: 'expense-saisie-notes/save',
    act: (page) => tap(page, 'Save'),
    // The form is still open and unchanged, so a second Save sends the same report again; still,
    // one more must exist in the end.
    again: (page) => tap(page, 'Save'),
    shows: opened(/expense-saisie\/note\/\d+$/),
    count: notes(NoteState.entry),
    by: 1,
  },
  {
    what: 'the header of a report is changed',
    at: '/expense-saisie/saisie-note/0/6',
    call: 'expense-saisie-notes/save',
    act: async (page) => {
      await page.getByRole('textbox', { name: 'Description' }).fill('Fair');
      await tap(page, 'Save');
    },
    shows: opened('/expense-saisie/note/6'),
    // A change leaves the number of reports as it is, so what is counted is how many carry the new
    // text.
    count: (world) => world.notes.filter(({ description }) => description === 'Fair').length,
    by: 1,
  },
  {
    what: 'the type of a report is chosen',
    at: '/expense-saisie/saisie-note/0/1',
    call: 'expense-saisie-notes/change-type-note/*',
    act: async (page) => {
      await page.locator('qel-form-field[name=typeNote]').click();
      await page.locator('.pick-row', { hasText: 'Business trip' }).click();
      await tap(page, 'Save');
      // Changing the type of an existing report asks for consent, and nothing is sent before it is
      // given.
      await confirm(page, 'Yes');
    },
    shows: opened('/expense-saisie/note/1'),
    count: (world) => world.notes.filter(({ typeId }) => typeId === 5).length,
    by: 1,
  },
  {
    what: 'a report is submitted',
    at: '/expense-saisie/note/1',
    call: 'expense-saisie-workflow/save',
    act: async (page) => {
      await page.locator('qel-submit-footer').getByRole('button').click();
      // The list of approvers has a submit footer of its own. Waiting for it and then naming its
      // component makes sure that the second click does not fall on the footer of the report.
      await expect(page.getByText('List of approvers').last()).toBeVisible();
      await page.locator('app-wkf-signataires qel-submit-footer').getByRole('button').click();
    },
    shows: seen(/has been submitted for approval/),
    count: notes(NoteState.control),
    by: 1,
  },
  {
    what: 'a report is approved',
    account: 'bruno',
    at: '/expense-controle/note/5',
    call: 'expense-controle-notes/valider-note',
    act: async (page) => {
      // Approve is tapped twice, on the page and then in the alert.
      await tap(page, 'Approve');
      await confirm(page, 'Approve');
    },
    shows: seen('Report no. 3105 has been approved.'),
    count: notes(NoteState.approved),
    by: 1,
  },
  {
    what: 'a report is rejected',
    account: 'bruno',
    at: '/expense-controle/note/5',
    call: 'expense-controle-notes/refuser-note/*',
    act: async (page) => {
      await tap(page, 'Reject');
      await reject(page);
    },
    shows: seen('Report no. 3105 has been rejected.'),
    count: notes(NoteState.refused),
    by: 1,
  },
  {
    what: 'an expense is sent back',
    account: 'bruno',
    at: '/expense-controle/note/5',
    call: 'expense-controle-frais/refuser-frais/note/*',
    act: async (page) => {
      await page.locator('qel-frais-row').first().click();
      // The report has a button 'Reject' as well, which would send back the whole of it; the
      // footer of the details rejects one expense.
      await page.locator('app-details-frais ion-footer').getByRole('button', { name: 'Reject' }).click();
      await reject(page);
    },
    shows: seen('The expense has been rejected.'),
    // The refusal remembers the report it came from, so just the expenses sent back from report 5
    // are counted.
    count: (world) => world.expenses.filter(({ refusal }) => refusal?.noteId === 5).length,
    by: 1,
  },
  {
    what: 'an expense is put on hold',
    account: 'bruno',
    at: '/expense-controle/note/5',
    call: 'expense-controle-frais/*/frais/*/updatemarqueur',
    act: async (page) => {
      // That the expense was seen is told by itself: its answer is the first to be lost.
      await page.locator('qel-frais-row').first().click();
      // The lost answer to that first call is not the user's concern, so no message may appear.
      await expect(page.locator('ion-toast')).toHaveCount(0);
      await tap(page, 'Mark as pending');
      // The loss armed by the loop was used up when the expense was opened, so it is armed again
      // for the mark the user sets himself.
      await loseAnswer(page, 'expense-controle-frais/*/frais/*/updatemarqueur');
      await page.locator('ion-popover').getByText('Mark as pending').click();
    },
    // The button now offers the opposite, which shows that the page knows of the mark.
    shows: (page) => expect(button(page, 'Remove the mark')).toBeVisible(),
    count: (world) => world.expenses.filter(({ mark }) => mark?.statut === 2).length,
    by: 1,
  },
  {
    what: 'an expense is deleted',
    at: '/expense-saisie/note/6',
    call: 'expense-saisie-frais/delete/note/*/frais/*',
    act: async (page) => {
      await swipe(page.locator('qel-frais-row').first(), 'left', 'Delete');
      await confirm(page, 'Delete');
    },
    shows: seen('The expense has been deleted.'),
    count: ({ expenses }) => expenses.length,
    by: -1,
  },
  {
    what: 'a rejected expense is deleted',
    at: '/expense-saisie/frais-refuses/0',
    call: 'expense/fraisrefuse/2*',
    // The swipe is enough here; no alert follows as it does for an expense within a report.
    act: (page) => swipe(page.locator('app-frais-refuse-row', { hasText: 'Who was the guest?' }), 'left', 'Delete'),
    shows: seen('The expense has been deleted.'),
    count: ({ expenses }) => expenses.length,
    by: -1,
  },
  {
    what: 'a rejected expense goes into a report',
    at: '/expense-saisie/frais-refuses/6',
    call: 'expense-saisie-notes/*/insert-frais-refuse',
    act: async (page) => {
      await page.locator('app-frais-refuse-row', { hasText: 'Is the breakfast' }).locator('.card').click();
      await tap(page, 'Add to a report');
    },
    shows: opened('/expense-saisie/note/6'),
    // The expense moves out of the rejected ones, so their number falls. A report that took a copy
    // would leave it as it was.
    count: (world) => world.refusedExpenses(world.person(1)).length,
    by: -1,
  },
  {
    what: 'a private purchase on a company card goes into a report',
    at: '/expense-saisie/frais-carte/6',
    call: 'expense-saisie-notes/*/insertfraiscarte',
    act: async (page) => {
      // The purchase is on another card than the one shown first. The select opens an alert whose
      // choice takes effect with OK.
      await page.locator('ion-select').click();
      await page.locator('ion-alert').getByText('Company card 9020').click();
      await confirm(page, 'OK');
      await page.locator('app-card-line', { hasText: 'FLEURS' }).locator('.card').click();
    },
    shows: opened('/expense-saisie/note/6'),
    // The purchase becomes a new expense, so it is the expenses that are counted, not the card
    // lines.
    count: ({ expenses }) => expenses.length,
    by: 1,
  },
  {
    what: 'a card expense is declared as professional',
    at: '/expense-saisie/frais-carte/0',
    call: 'expense-saisie-releve-carte/changetype',
    act: (page) => tap(page, 'Declare as professional'),
    // Once the line is professional, its button offers to declare it personal.
    shows: (page) => expect(cinema(page).getByRole('button', { name: /personal/ })).toBeVisible(),
    count: ({ cardLines }) => cardLines.filter(({ type }) => type === LineType.professional).length,
    by: 1,
  },
  {
    what: 'a card expense is deleted',
    at: '/expense-saisie/frais-carte/0',
    call: 'expense-saisie-releve-carte/delete',
    act: (page) => swipe(cinema(page), 'left', 'Delete'),
    shows: (page) => expect(cinema(page)).toHaveCount(0),
    count: ({ cardLines }) => cardLines.length,
    by: -1,
  },
  {
    what: 'an address becomes a favourite',
    at: '/expense-saisie/saisie-trajets/1',
    call: 'adresses/favoris',
    act: async (page) => {
      await tap(page, 'From');
      await page.locator('.pick-row', { hasText: 'Reims' }).click();
      await page.locator('app-favourite-button button').click();
    },
    // The button switches back and forth, so a second tap could take the favourite away again. It
    // has to stay pressed, with one favourite more.
    again: (page) => page.locator('app-favourite-button button').click(),
    shows: (page) => expect(page.locator('app-favourite-button button')).toHaveAttribute('aria-pressed', 'true'),
    count: (world) => world.addresses(world.person(1)).favourites.length,
    by: 1,
  },
  {
    what: 'a guest becomes a favourite',
    at: '/expense-saisie/note/6',
    call: 'expense/invite/add-favori',
    act: async (page) => {
      // The expense is found by its amount; it is the one that MEAL opens by number.
      await page.locator('qel-frais-row', { hasText: '26.40' }).click();
      await tap(page, 'Edit');
      await page
        .locator('qel-form-invites')
        .getByRole('button', { name: /Favourites/ })
        .first()
        .click();
    },
    // The same button once more, which must not undo the favourite that the back-end already
    // holds.
    again: (page) =>
      page
        .locator('qel-form-invites')
        .getByRole('button', { name: /Favourites/ })
        .first()
        .click(),
    // One pressed button in all: the tapped guest is marked and no other.
    shows: (page) => expect(page.locator('qel-form-invites button[aria-pressed=true]')).toHaveCount(1),
    count: (world) => world.guests(world.person(1)).favourites.length,
    by: 1,
  },
  {
    what: 'a health professional is entered',
    at: '/composants/pickers',
    call: 'expense/invite/create-ps-non-ref',
    act: async (page) => {
      await page.getByText('Guest', { exact: true }).first().click();
      await page.locator('ion-segment-button', { hasText: 'Health' }).click();
      await tap(page, 'Refine the search');
      await page.getByLabel('Last name').fill('Nobody');
      await page.getByLabel('First name').fill('Ann');
      // Offered when the search for the typed name finds nobody. The name is taken over into the
      // new form, where just the profession is still chosen.
      await tap(page, 'Add them temporarily');
      await page.locator('ion-select', { hasText: 'Profession' }).click();
      await page.getByRole('radio', { name: 'Pharmacist' }).click();
      await confirm(page, 'OK');
      await tap(page, 'Save');
    },
    again: (page) => tap(page, 'Save'),
    // This page prints what was picked, so the professional has not only been stored but also
    // handed back to the page.
    shows: (page) => expect(page.getByTestId('result')).toContainText('Nobody'),
    count: (world) => world.unlistedProfessionals.length,
    by: 1,
  },
  {
    what: 'the user works for a colleague',
    at: '/delegations-travailler-pour/travailler-pour',
    call: 'app/switchto/3',
    act: async (page) => {
      await page.locator('app-collaborateur-row', { hasText: 'PETIT Chloé' }).click();
      await tap(page, 'Work for');
    },
    shows: seen('Chloé Petit ('),
    // What counts is whom a session is used for: one session now works as person 3, and a new
    // session beside it would not be noticed on the page.
    count: ({ sessions }) => [...sessions.values()].filter(({ used }) => used.id === 3).length,
    by: 1,
  },
  {
    what: 'a name is changed',
    at: '/profil/identite-profil',
    call: 'common/profil/save',
    // fill ends before Save is tapped. The pattern is anchored at the beginning, so the label may
    // go on after 'First name'.
    act: (page) => fill(page, /^First name/, 'Alix').then(() => tap(page, 'Save')),
    shows: saved,
    count: ({ people }) => people.filter(({ prenom }) => prenom === 'Alix').length,
    by: 1,
  },
  {
    what: 'an e-mail is changed',
    at: '/profil/coordonnees-profil/0',
    call: 'common/profil/saveinfospersos',
    act: (page) => fill(page, 'Second e-mail', 'new@home.example').then(() => tap(page, 'Save')),
    shows: saved,
    // Number turns the comparison into 0 or 1, so a single value can be checked by the same
    // difference as a list.
    count: (world) => Number(alice(world).contact.email2 === 'new@home.example'),
    by: 1,
  },
  {
    what: 'the bank account is changed',
    at: '/profil/references-bancaires-profil',
    call: 'common/profil/saveinfospersos',
    act: async (page) => {
      await fill(page, 'IBAN', 'DE89370400440532013000');
      // Leaving the field makes the browser report the change, which the search that follows
      // relies on.
      await page.keyboard.press('Tab');
      await tap(page, 'Search', 'Save');
    },
    shows: saved,
    // The BIC is never typed: it comes from the search by IBAN, so this checks the found value
    // along with the save.
    count: (world) => Number(alice(world).bank.bic === 'LUMNDEFF'),
    by: 1,
  },
  {
    what: 'the work address is changed',
    at: '/profil/coordonnees-profil/2',
    call: 'common/profil/infospros/save',
    act: (page) => fill(page, /second line/, '3rd floor').then(() => tap(page, 'Save')),
    shows: saved,
    count: (world) => Number(alice(world).work.secondLine === '3rd floor'),
    by: 1,
  },
  {
    what: 'a delegation is given',
    at: '/delegations-travailler-pour/saisie-delegation',
    call: 'common/profil/delegation/save',
    act: async (page) => {
      await tap(page, /^Replacement/);
      await page.locator('.pick-row').first().click();
      // Both dates are confirmed as the window offers them. The anchored patterns keep other
      // buttons with these words inside their names out.
      await tap(page, /^Start/, 'Done', /^End/, 'Done');
      await page.locator('ion-toggle', { hasText: 'Trips' }).first().click();
      await tap(page, 'Save');
    },
    // The delegation would be a new one each time, so the second Save is where a double could
    // arise.
    again: (page) => tap(page, 'Save'),
    shows: opened(/mes-delegations$/),
    count: ({ delegations }) => delegations.length,
    by: 1,
  },
  {
    what: 'the access to a profile is withdrawn',
    at: '/delegations-travailler-pour/edit-delegations/1',
    call: 'common/profil/delegation/refuser-acces-profil/1',
    // Reject is the answer to the question that 'Withdraw access' opens.
    act: (page) => tap(page, 'Withdraw access', 'Reject'),
    shows: (page) => expect(button(page, 'Authorise access')).toBeVisible(),
    // The delegation itself stays; just its consent changes, so the number of those with consent 1
    // falls.
    count: ({ delegations }) => delegations.filter(({ consent }) => consent === 1).length,
    by: -1,
  },
  {
    what: 'the consent to the terms is withdrawn',
    at: '/profil/cgu-profil',
    call: 'auth/cgu/refuse',
    // Without consent there is no staying signed in, hence the welcome page of the login as the
    // outcome.
    act: (page) => tap(page, 'Withdraw my consent', 'Reject'),
    shows: opened('/login/login-accueil'),
    count: ({ accounts }) => Number(accounts.alice.termsAccepted),
    by: -1,
  },
  {
    what: 'the camera button is set',
    at: '/parametres/1',
    call: 'users/set-action-photo',
    act: async (page) => {
      // Waiting for the button first keeps apart an answer that belongs to the opening of the
      // page.
      await button(page, 'Add to my report').waitFor();
      // The setting is read again from the back-end after the lost answer. Promise.all starts
      // listening before the tap, so that this reading is not missed.
      await Promise.all([page.waitForResponse(/get-action-photo$/), tap(page, 'Add to my report')]);
    },
    shows: (page) => expect(button(page, 'Add to my report')).toHaveAttribute('aria-pressed', 'true'),
    // The setting is a number itself, so it serves as its own count.
    count: (world) => world.settings(world.person(1)).actionPhoto,
    by: 1,
  },
  {
    what: 'notifications are switched off',
    at: '/parametres/1',
    call: 'common/firebasenotifications/settingupnotifs',
    act: async (page) => {
      await notifications(page).waitFor();
      // As with the camera button: the act ends when the page has read the setting again, and the
      // switch is judged after that.
      await Promise.all([page.waitForResponse(/getnotifactivated$/), notifications(page).click()]);
    },
    shows: (page) => expect(notifications(page)).not.toBeChecked(),
    count: (world) => Number(world.settings(world.person(1)).notifications),
    by: -1,
  },
  {
    what: 'a vehicle is added',
    at: '/profil/saisie-vehicule-personnel/0/0/0',
    call: 'common/profil/vehiculeperso/save',
    act: async (page) => {
      await fill(page, 'Number plate', 'XX-111-YY');
      await tap(page, /^First registration/, 'Done');
      await fill(page, 'CO₂ rate', '98');
      await page.locator('qel-select-row', { hasText: 'Fiscal power' }).locator('ion-select').click();
      // Exact, because '7 CV' would also be found within a name such as '17 CV'.
      await page.getByRole('radio', { name: '7 CV', exact: true }).click();
      await tap(page, 'OK', 'Save');
    },
    // The date, the rate and the power are still in the form, so the repeated Save sends the same
    // vehicle.
    again: (page) => tap(page, 'Save'),
    shows: opened(/vehicules-personnels$/),
    count: ({ personalVehicles }) => personalVehicles.length,
    by: 1,
  },
  {
    what: 'a vehicle is changed',
    at: '/profil/saisie-vehicule-personnel/1/0/0',
    call: 'common/profil/vehiculeperso/save',
    // The path names vehicle 1 where the row above has 0 for a new one, so the number of vehicles
    // must stay and a make is counted instead.
    act: (page) => fill(page, 'Make', 'Talbot').then(() => tap(page, 'Save')),
    shows: opened(/vehicules-personnels$/),
    count: ({ personalVehicles }) => personalVehicles.filter(({ marque }) => marque === 'Talbot').length,
    by: 1,
  },
  {
    what: 'an odometer is read',
    at: '/expense-common/sans-context-saisie-compteur/101',
    call: 'expense/relevecompteur',
    act: async (page) => {
      await tap(page, 'Enter a reading', /^Reading date/, 'OK');
      await fill(page, 'Odometer reading', '42000');
      await tap(page, 'Confirm');
    },
    // Confirm sends the same date and 42000 again, and a single reading may come of it.
    again: (page) => tap(page, 'Confirm'),
    shows: seen('42000 km'),
    count: ({ readings }) => readings.length,
    by: 1,
  },
  {
    what: 'a reading is deleted',
    at: '/expense-common/sans-context-saisie-compteur/101',
    call: 'expense/relevecompteur/delete',
    act: async (page) => {
      await tap(page, 'Delete');
      await confirm(page, 'Delete');
    },
    // One button 'Delete' is left: the alert has closed, and its own button would be counted too.
    shows: (page) => expect(page.getByRole('button', { name: 'Delete' })).toHaveCount(1),
    count: ({ readings }) => readings.length,
    by: -1,
  },
  ...['common/avance/saveDemandeAvance', 'expense/avance/validation/workflow/save'].map((call) => ({
    what: `an advance is asked for (${call})`,
    at: '/expense-saisie/avance/0',
    call,
    // Asking for an advance takes two calls, first to store it and then to send it on its way. The
    // user's steps are the same for both; this row is made twice, with one of the two answers
    // lost.
    act: async (page: Page) => {
      await fill(page, 'Amount', '75');
      await tap(page, 'Submit for approval');
      // The first 'Submit for approval' leads to the choice of approvers; the second is possible
      // when the manager has been chosen.
      await page.locator('qel-circuit-row', { hasText: 'Manager' }).getByRole('button').click();
      await page.locator('.pick-row', { hasText: 'Bruno' }).click();
      await tap(page, 'Submit for approval');
    },
    again: call.endsWith('workflow/save') ? (page: Page) => tap(page, 'Submit for approval') : undefined,
    shows: seen('request of €75.00 has been submitted'),
    count: ({ advances }: BackEnd['world']) => advances.length,
    by: 1 as const,
  })),
  {
    what: 'an advance is approved',
    account: 'bruno',
    at: '/expense-controle/liste-avances',
    call: 'expense/controle/avance/validation/signataire',
    act: async (page) => {
      await swipe(page.locator('app-avance-a-controler-row').first(), 'left', 'Approve');
      await confirm(page, 'Approve');
    },
    shows: seen('The advance request has been approved.'),
    // Counts what still waits for the approver, so an approval takes one away.
    count: (world) => world.advancesToControl(world.approver).length,
    by: -1,
  },
  {
    what: 'a trip is approved',
    account: 'bruno',
    at: '/travel-controle/liste-voyages',
    call: 'travel-controle-voyages/validation',
    act: async (page) => {
      await swipe(page.locator('app-voyage-controle-row', { hasText: 'Joint research' }), 'left', 'Approve');
      await confirm(page, 'Approve');
    },
    shows: seen(/^Trip no. \d+ has been approved/),
    // The same measure as for advances: the trips that still wait for this approver.
    count: (world) => world.tripsToApprove(world.approver).length,
    by: -1,
  },
  {
    what: 'a trip is handed in',
    at: '/travel-saisie/details-voyage/8',
    call: 'travel/workflow/voyage/remiseauworkflow',
    // Proceed answers the question that comes before the trip is handed in.
    act: (page) => tap(page, 'Submit for approval', 'Proceed'),
    shows: seen('(Monthly review) has been submitted'),
    count: ({ trips }) => trips.filter(({ state }) => state === 2).length,
    by: 1,
  },
  {
    what: 'a file is added to a trip',
    at: '/travel-saisie/details-voyage/3',
    call: 'travel/piecesjointes/createPJToVoyage/3',
    act: async (page) => {
      const opened = page.waitForEvent('filechooser');
      await tap(page, 'Add an attachment', 'Add a document');
      // A header is all the content this file has; the test needs a file that can be attached, not
      // one that can be read.
      await (await opened).setFiles({ name: 'a.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-1.4') });
    },
    // The number and the word may be apart or not in the name of the button, so the pattern allows
    // for both.
    shows: (page) => expect(button(page, /2\s*Attachments/)).toBeVisible(),
    count: attachments,
    by: 1,
  },
  {
    what: 'a file is taken from a trip',
    at: '/travel-saisie/details-voyage/3',
    call: 'travel/piecesjointes/delete',
    act: async (page) => {
      // The first tap opens the list of files, in which Delete stands; the alert then asks once
      // more.
      await tap(page, /1\s*Attachment/, 'Delete');
      await confirm(page, 'Delete');
    },
    shows: (page) => expect(button(page, 'Back to the trip')).toBeVisible(),
    count: attachments,
    by: -1,
  },
  {
    what: 'a security alert is confirmed as read',
    at: '/travel-common/liste-alertes-securite-voyage/6/0',
    call: 'travel-common/confirmation-lecture',
    act: async (page) => {
      await tap(page, /Earthquake/);
      await page.getByRole('checkbox').click();
      await tap(page, 'Close');
    },
    shows: (page) => expect(button(page, /Earthquake/)).toContainText('Confirmed as read on'),
    // The alerts of all trips are put into one list, so a confirmation that landed on another
    // alert as well would give 2.
    count: ({ trips }) => trips.flatMap(({ alerts }) => alerts).filter(({ readAt }) => readAt.traveller).length,
    by: 1,
  },
  {
    what: 'a PDF is added to the receipts',
    at: '/justifs',
    call: 'ged/pdf/create',
    act: (page) => addPdf(page, 'Add receipts', 'PDF'),
    // The new receipt comes first in the list, with the amount on the ticket.
    shows: (page) => expect(receiptRows(page).first()).toContainText('14.40'),
    count: receipts,
    by: 1,
  },
  {
    what: 'an expense begins with a photo',
    at: '/expense-saisie/note/1',
    call: 'ged/create',
    act: async (page) => {
      await tap(page, 'Add an expense', 'Take a photo', 'Take a photo', 'Confirm');
      await seen('You will find the photo under “My receipts”.')(page);
      // The photo waits under the receipts because no answer had come, and Retry sends it a second
      // time.
      await tap(page, 'Back', 'My receipts', 'Retry');
    },
    shows: async (page) => {
      // The back-end recognises the photo it already has, so the retry ends in this message and
      // not in a second receipt.
      await seen('This document has already been added.')(page);
      await expect(receiptRows(page).first()).toContainText('14.40');
    },
    count: receipts,
    by: 1,
  },
  {
    what: 'a PDF is added to an expense',
    at: '/expense-saisie/note/1',
    call: 'ged/pdf/create',
    act: async (page) => {
      await addPdf(page, 'Add an expense', 'Manual entry', 'With a receipt', 'Add a PDF');
      await seen('No answer came.')(page);
      // The file is not uploaded again: the user takes it from his receipts, where the back-end
      // had put it although its answer was lost.
      await tap(page, 'With a receipt', /My receipts/);
      await page.locator('qel-pick-saisie-justif-ged').getByText('14.40').click();
    },
    shows: (page) => expect(page.locator('[data-cy="justificatif"] img')).toHaveCount(1),
    count: receipts,
    by: 1,
  },
  {
    what: 'a memo is written',
    at: '/justifs',
    call: 'ged/update-memo/*',
    act: async (page) => {
      await receiptRows(page).first().click();
      await tap(page, 'Add a memo');
      await fill(page, 'Memo', 'Lunch with Lumen');
      await tap(page, 'Done');
    },
    shows: (page) => expect(button(page, 'View memo')).toBeVisible(),
    // A memo is counted where it is not empty, so the receipt that got one adds 1.
    count: ({ receipts }) => receipts.all.filter(({ memo }) => memo).length,
    by: 1,
  },
  {
    what: 'a receipt is deleted',
    at: '/justifs',
    call: 'ged/delete/*',
    act: deleteReceipt,
    shows: seen('The receipt has been deleted.'),
    count: receipts,
    by: -1,
  },
  {
    what: 'a certified receipt is deleted',
    // Set before the page is opened. With it the same swipe leads to another call, the one named
    // in this row.
    given: (world) => (world.receipts.certified = true),
    at: '/justifs',
    call: 'homologacion/delete',
    act: deleteReceipt,
    // The list itself is the sign here: two rows are left when the receipt is gone.
    shows: (page) => expect(receiptRows(page)).toHaveCount(2),
    count: receipts,
    by: -1,
  },
  {
    what: 'the amount of an expense is changed',
    at: '/expense-saisie/note/6/frais/26/0',
    call: 'expense/saisie-frais/change',
    act: inExpense((form) => form.locator('[data-cy=montant] input').fill('180')),
    shows: seen('Expense of €180.00 saved'),
    // The amount is the count: from 52.60 to 180 it grows by 127.40. Such fractions are not exact
    // in binary, which is why the loops compare with toBeCloseTo.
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
      // With the receipt gone, the form wants to know that there is none before it is saved.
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
      // Exact, because the button 'Delete 10 %' contains the same words.
      await form.getByRole('button', { name: '10 %', exact: true }).click();
      await page.locator('ion-action-sheet').getByRole('button', { name: '20 %' }).click();
    }),
    // The number of the rate is taken as the count: that of 20 % is one above that of 10 %. A line
    // added instead of changed would leave the first one as it was.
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
      // The colleague is picked inside the window, since the same name may also stand on the page
      // behind it.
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
    // The number is entered for the first guest alone, so one guest may carry it afterwards.
    count: (world) => expense(world, 19).guests.filter(({ numConvention }) => numConvention === 'A-7').length,
    by: 1,
  },
  {
    what: 'an expense is saved',
    at: '/expense-saisie/note/6',
    call: 'expense/saisie-frais/save',
    act: async (page) => {
      // Swiping to the right offers the copy. It is a new expense without a number of its own yet,
      // so saving it twice would leave two.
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
      // Works on the journey added last, and waits until the chosen place is shown, so the next
      // step does not start while the change is still being settled.
      const choose = async (end: string, text: string) => {
        await journeys.last().getByRole('button', { name: end }).click();
        await page.locator('.pick-row', { hasText: text }).first().click();
        await expect(journeys.last().getByRole('button', { name: end })).toContainText(text);
      };
      // This first change meets the loss that the loop armed; the other steps each arm their own
      // below.
      await choose('From', 'rue des Lilas');
      await choose('To', 'Roissy');
      await loseAnswer(page, 'expense/assistant-km/saisie/trajet/new');
      await tap(page, 'Add a journey');
      // One card more and not two: the journey was added once although the answer was lost.
      await expect(journeys).toHaveCount(2);
      await choose('To', 'rue des Lilas');
      await tap(page, 'Add a journey');
      await loseAnswer(page, 'expense/assistant-km/saisie/trajet/*/delete');
      await journeys.last().getByRole('button', { name: 'Delete' }).click();
      // A third journey was added and is deleted again, so two remain although the answer to the
      // deletion did not come.
      await expect(journeys).toHaveCount(2);
      await loseAnswer(page, 'expense/assistant-km/saisie/trajet/*/save');
      await tap(page, 'Save');
    },
    shows: seen('2 expenses created'),
    // The two journeys left become two expenses: 1 + 1 + 1 - 1 = 2.
    count: ({ expenses }) => expenses.length,
    by: 2,
  },
  {
    what: 'a per diem is entered',
    at: '/expense-saisie/saisie-perdiem/1/0/0',
    call: 'perdiem/1/change',
    act: async (page) => {
      // Does one step, waits until its window and the loading sign are gone, and only then arms
      // the loss for the next. So the changes of start, end and destination each lose an answer,
      // the first one through the loop.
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
    // The destination was chosen in the last of those changes, so finding it stored shows that
    // none of the losses stopped the entry.
    count: ({ expenses }) => expenses.filter(({ perDiem }) => perDiem?.zone?.nomZone === 'Polen').length,
    by: 1,
  },
  {
    what: 'a per diem is corrected',
    at: '/expense-saisie/saisie-perdiem/6/20/20',
    call: 'perdiem/6/change',
    act: async (page) => {
      await fill(page, 'Remark', 'Fair');
      await tap(page, 'Save');
      // Here the user is told, and the repetition is part of the act itself.
      await seen('No answer came.')(page);
      // What is stored.
      await expect(page.getByRole('textbox', { name: 'Remark' })).toHaveValue('Fair');
      // The remark is not typed again: the form already holds the stored one, and the second Save
      // completes the work.
      await tap(page, 'Save');
    },
    shows: seen('The expense has been saved.'),
    count: ({ expenses }) => expenses.filter(({ perDiem }) => perDiem?.remark === 'Fair').length,
    by: 1,
  },
];

// The page is opened and the loss armed before the count, so whatever opening the page changes is
// not taken for the effect of the action.
for (const { what, account, given, at, call, act, shows, count, by } of CASES) {
  test(`${what}, and the answer is lost`, async ({ backEnd, page, signIn }) => {
    // Done before signing in, so that the app already finds the changed world when it opens.
    given?.(backEnd.world);
    await signIn(account, at);
    await loseAnswer(page, call);
    const before = count(backEnd.world);
    await act(page);
    await shows(page);
    // With its usual two digits, toBeCloseTo lets less than 0.005 pass. For whole numbers that
    // means equality, and for amounts it forgives binary rounding.
    expect(count(backEnd.world)).toBeCloseTo(before + by);
  });
}

for (const { what, account, at, call, act, again, shows, count, by } of CASES) {
  // Rows without again are ones where the page finds out by itself or the act already repeats.
  // None of those that have it needs given, so this loop does not apply it.
  if (!again) continue;
  test(`${what} once, although nothing has told whether it was done`, async ({ backEnd, page, signIn }) => {
    await signIn(account, at);
    let isInTunnel = false;
    // As long as the flag is set, every call to the API fails, so the page cannot ask whether the
    // action was done. Otherwise fallback hands the call on to the routes set earlier.
    await page.route('**/api/**', (route) => (isInTunnel ? route.abort() : route.fallback()));
    const intoTunnel = async (route: Route) => {
      // The request really goes to the back-end and is carried out; just its answer is thrown
      // away. The flag is raised before the abort, so that a call made in reply to the failure
      // already finds the way closed.
      await route.fetch();
      isInTunnel = true;
      await route.abort('connectionreset');
    };
    // Playwright asks the route set last first, so this one gets the call before the general route
    // above. It acts once, and the repeated action goes through.
    await page.route(`**/api/${call}`, intoTunnel, { times: 1 });
    const before = count(backEnd.world);
    await act(page);
    await expect(page.getByText('No answer came.')).toBeVisible();
    // Opened again before the second tap, which must reach the back-end to learn or finish what
    // was begun.
    isInTunnel = false;
    await again(page);
    await shows(page);
    // The action was sent twice, yet the difference is that of a single one.
    expect(count(backEnd.world)).toBeCloseTo(before + by);
  });
}

/** The back-end forgets the open form before it is saved, and the answer to the save is lost as well. */
async function saveDropped(page: Page): Promise<void> {
  // Called from inside the page, so it carries the page's cookies and concerns the form that is
  // open there.
  await page.evaluate(() => fetch('/api/expense-saisie-frais/back-edit-frais', { method: 'POST' }));
  // Armed after the form was dropped. The page then sees a lost answer as in the rows above, but
  // this time nothing has been saved.
  await loseAnswer(page, 'expense/saisie-frais/save');
  await page.locator('app-saisie-frais').getByRole('button', { name: 'Save' }).click();
}

// One number and one text, each with its own check in the back-end's world, because what the page
// shows could be wrong.
for (const [field, value, isEntered] of [
  ['montant', '180', (world: BackEnd['world']) => expense(world, 26).amount === 180],
  ['remarque', 'With Lumen', (world: BackEnd['world']) => expense(world, 26).values.remarque === 'With Lumen'],
] as const) {
  test(`a change that the back-end had dropped is not told as saved: ${field}`, async ({ backEnd, page, signIn }) => {
    await signIn('alice', DINNER.at);
    await tap(page, 'Edit');
    const entry = page.locator(`[data-cy=${field}]`).locator('input, textarea').first();
    // Read before the change; it is what the field has to go back to.
    const stored = await entry.inputValue();
    const enter = async () => {
      // Listening starts before the field is filled. Leaving the field sends the change, and enter
      // returns when the back-end has answered, so the form dropped next surely held the new
      // value.
      const answer = page.waitForResponse('**/saisie-frais/change');
      await entry.fill(value);
      await entry.blur();
      await answer;
    };
    await enter();
    await saveDropped(page);
    await expect(page.getByText('No answer came.')).toBeVisible();
    // The dropped change is not left standing as if it were stored: the field shows the old value,
    // and the user sees what he has to enter again.
    await expect(entry).toHaveValue(stored);

    // The form must be usable after that: the same value, entered once more, is saved without
    // another loss.
    await enter();
    await page.locator('app-saisie-frais').getByRole('button', { name: 'Save' }).click();
    await expect(page.getByText(/^Expense of .* saved/)).toBeVisible();
    expect(isEntered(backEnd.world)).toBe(true);
  });
}

test('an older amount that arrives after the last one is shown before it is saved', async ({
  backEnd,
  page,
  signIn,
}) => {
  await signIn('alice', DINNER.at);
  await tap(page, 'Edit');
  const path = '**/api/expense/saisie-frais/change';
  const amount = page.locator('[data-cy=montant] input').first();
  const enter = async (value: string) => {
    const answer = page.waitForResponse(path);
    await amount.fill(value);
    await amount.blur();
    await answer;
  };
  let arrive!: () => Promise<unknown>;
  // Keeps the request for later and breaks it off for the page. Calling arrive sends the same
  // request on, as if it had been under way all that time.
  const strand = (route: Route) => {
    arrive = () => page.request.fetch(route.request());
    return route.abort('connectionreset');
  };
  await page.route(path, strand, { times: 1 });
  // The request held back brings no response, so this ends when the page has sent a further one to
  // the same path and had it answered.
  await enter('180');
  await enter('150');
  // Now 180 reaches the back-end after 150, so the form there holds the older amount while the
  // page shows the newer.
  await arrive();
  const save = page.locator('app-saisie-frais').getByRole('button', { name: 'Save' });
  await save.click();
  // The save must not go through with an amount that the user does not see. He gets the message
  // and then 180, the value that would have been stored.
  await expect(page.getByText('No answer came.')).toBeVisible();
  await expect(amount).toHaveValue('180');
  // He decides anew: 150 is entered on top of 180 and is what gets saved.
  await enter('150');
  await save.click();
  await expect(page.getByText('Expense of €150.00 saved')).toBeVisible();
  expect(expense(backEnd.world, 26).amount).toBe(150);
});

test('nor is a duplicate, though the original looks the same', async ({ backEnd, page, signIn }) => {
  await signIn('alice', '/expense-saisie/note/6');
  await swipe(page.locator('qel-frais-row', { hasText: '€21.00' }), 'right', 'Duplicate the expense');
  await page.locator('app-saisie-frais').getByRole('button', { name: 'Save' }).waitFor();
  // The calls made while the form opens have to be over; one arriving later could disturb the form
  // after the back-end was told to forget it.
  await page.waitForLoadState('networkidle');
  const before = backEnd.world.expenses.length;
  await saveDropped(page);
  // The original has the same amount and text, so finding it in the report is no proof that the
  // duplicate was saved.
  await expect(page.getByText('The expense could not be saved.')).toBeVisible();
  // No expense was added, which is what the message says.
  expect(backEnd.world.expenses).toHaveLength(before);
});

test('a new expense waits until the back-end has ended the save whose connection broke', async ({ page, signIn }) => {
  await signIn('alice', '/expense-saisie/note/6');
  await swipe(page.locator('qel-frais-row', { hasText: '€21.00' }), 'right', 'Duplicate the expense');
  const path = '**/api/expense/saisie-frais/save';
  // The first save is broken off before it reaches the back-end; the page cannot tell this from
  // one that is still being worked on.
  await page.route(path, (route) => route.abort('connectionreset'), { times: 1 });
  // Listening starts before the click, since the request fails almost at once.
  const failed = page.waitForEvent('requestfailed');
  await page.locator('app-saisie-frais').getByRole('button', { name: 'Save' }).click();
  await failed;
  const broken = Date.now();
  // The user taps nothing more: the page itself sends the save a second time.
  await page.waitForRequest(path);
  // Just the lower limit is checked: more than 3.5 seconds must lie between the break and the
  // second save, as an earlier one could overtake a save still running.
  expect(Date.now() - broken).toBeGreaterThan(3500);
  await expect(page.getByText('Expense of €21.00 saved')).toBeVisible();
});
