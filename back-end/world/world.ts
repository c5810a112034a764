import { randomBytes } from 'node:crypto';
import { Account, Session, type AccountName } from './accounts.ts';
import { AddressKind, ADDRESSES, type Address } from './addresses.ts';
import { absences } from './absences.ts';
import { advances, AdvanceState } from './advances.ts';
import { cardLines, cards } from './cards.ts';
import { advanceCircuit } from './circuits.ts';
import { day } from './days.ts';
import { delegations, isCurrent } from './delegations.ts';
import { newExpense, type Expense } from './expenses.ts';
import { Files } from './files.ts';
import type { Guest } from './guests.ts';
import { NATURES } from './natures.ts';
import { NoteState, type Note } from './notes.ts';
import { formerAccount, people, type Person } from './people.ts';
import type { SchemeName } from './per-diems.ts';
import { newProfile } from './profiles.ts';
import { Receipts } from './receipts.ts';
import { reports } from './reports.ts';
import { recordHolders, trips } from './trip-samples.ts';
import { pendingSteps, TripState } from './trips.ts';
import { companyVehicles, personalVehicles, readings, VehicleKind } from './vehicles.ts';

export type { Account, AccountName, Session };

interface PersonalSettings {
  /** What the camera button does: 0 keeps the receipt, 1 puts it into a note. */
  actionPhoto: 0 | 1;
  notifications: boolean;
  devices: Set<string>;
  /** Whether he may have several notes in entry. */
  severalNotes: boolean;
  negativeAmounts: boolean;
  /** Distances in miles. */
  miles: boolean;
  /** Odometers are read at a time, not for a day. */
  readingTimes: boolean;
}

interface OwnAddresses {
  favourites: Address[];
  lastFrom: Address[];
  lastTo: Address[];
}

/** What everybody has of his own, made when it is first asked for. */
function each<T>(make: (person: Person) => T): (person: Person) => T {
  const made = new Map<Person, T>();
  return (person) => {
    const own = made.get(person) ?? make(person);
    made.set(person, own);
    return own;
  };
}

/** The demo company: everything the back-end knows, in memory. Tests set its members directly. */
export class World {
  readonly people = people();
  readonly formerAccount = formerAccount();
  readonly accounts: Record<AccountName, Account> = {
    alice: new Account(this.person(1), { approver: false }, { mail: true }, 'en-US'),
    bruno: new Account(
      this.person(2),
      { approver: true },
      { mail: false, question: 'What was the name of your first school?', answer: 'Jules Ferry' },
      'en-US',
    ),
    chloe: new Account(this.person(3), { approver: false }, { mail: false }, 'fr-FR'),
  };
  readonly sessions = new Map<string, Session>();
  readonly tokens = new Map<string, Account>();
  /** Tokens of the QR codes and of the company's sign-in page, each good for one sign-in. */
  readonly invitations = new Map<string, { account: Account; used: boolean }>();

  /** Who decides about everybody's notes and advances. */
  readonly approver = this.person(2);

  maintenance = false;
  /** Users sign in on a page of their company instead of with a password. */
  externalSignIn = false;
  version = { statusClient: 1, statusLatest: 1, currentVersionServer: 7030000, latestVersionStore: 20301001 };

  readonly receipts = new Receipts();
  readonly files = new Files();
  /** What the archive answers about a PDF: 0 accepted, 16 not fit for it, 17 out of reach. */
  archiveVerdict = 0;
  /** How long the reading of an uploaded receipt takes, in milliseconds. */
  readingTime = 0;

  trips = trips((id) => this.person(id), this.files);
  recordHolders = recordHolders();
  notes: Note[];
  expenses: Expense[];
  absences = absences();
  advances = advances();
  /** Who has to approve an advance. */
  advanceCircuit = advanceCircuit();
  /** How advances are taken off notes: 1 not at all, 2 to 5 by the user's choice or by rule. */
  advanceMode = 1;
  /** By which rules daily allowances are computed. */
  perDiemScheme: SchemeName = 'german';
  delegations = delegations((id) => this.person(id));
  cards = cards();
  cardLines = cardLines();
  personalVehicles = personalVehicles(this.files, (id) => this.person(id));
  companyVehicles = companyVehicles();
  readings = readings();

  /** Calls that do not exist and calls that failed here: a test that leaves any has found a fault. */
  readonly faults: string[] = [];

  constructor() {
    ({ notes: this.notes, expenses: this.expenses } = reports(this.receipts, this.files));
    this.lastNoteId = this.notes.length;
  }

  reset() {
    Object.assign(this, new World());
  }

  person(id: number): Person {
    const person = this.people[id - 1] ?? (id === this.formerAccount.id ? this.formerAccount : undefined);
    if (!person) throw new Error(`No person ${id}`);
    return person;
  }

  account(login: unknown): Account | undefined {
    return Object.values(this.accounts).find(({ person }) => person.code === login);
  }

  readonly settings = each(({ id }): PersonalSettings => ({
    actionPhoto: 0,
    notifications: true,
    devices: new Set(),
    severalNotes: id !== 3,
    negativeAmounts: id !== 3,
    miles: id === 3,
    readingTimes: id === 3,
  }));
  readonly addresses = each((): OwnAddresses => ({
    favourites: ADDRESSES.slice(3, 4).map((place) => ({
      ...place,
      type: AddressKind.favourite,
      idFavoris: 1,
      isFavoris: true,
    })),
    lastFrom: ADDRESSES.slice(2, 5),
    lastTo: ADDRESSES.slice(3, 7),
  }));
  readonly profile = each(newProfile);
  readonly guests = each((): { favourites: Guest[] } => ({ favourites: [] }));
  unlistedProfessionals: Guest[] = [];

  nextId() {
    return ++this.lastId;
  }
  private lastId = 10_000;

  /** Numbers of notes follow one another. */
  nextNoteId() {
    return ++this.lastNoteId;
  }
  private lastNoteId: number;

  /** A token to sign in with once, on a phone or from the company's own page. */
  invite(account: Account): string {
    const token = randomBytes(24).toString('base64');
    this.invitations.set(token, { account, used: false });
    return token;
  }

  /** The token that the application keeps, to open sessions with later. */
  issueToken(account: Account): string {
    const token = randomBytes(24).toString('base64');
    this.tokens.set(token, account);
    return token;
  }

  openSession(account: Account, token = this.issueToken(account)): Session {
    const session = new Session(account, token);
    this.sessions.set(session.id, session);
    return session;
  }

  /** Somebody signs in as this user on another device. */
  takeOver(account: Account) {
    const now = new Date();
    const { nom, prenom } = account.person;
    for (const session of this.sessions.values()) {
      if (session.account === account) {
        session.takenOver = {
          nom,
          prenom,
          date: now.toLocaleDateString('en-GB'),
          heure: now.toTimeString().slice(0, 5),
        };
      }
    }
  }

  /** The note, while this person may change it: it may have been handed in or deleted since he opened it. */
  openNote(person: Person, id: number): Note | undefined {
    const inEntry = this.notes.filter(({ state }) => state === NoteState.entry);
    return [...inEntry, ...this.notesToControl(person)].find((note) => note.id === id);
  }

  /** The first note with this description. */
  note(description: string): Note {
    const note = this.notes.find((each) => each.description === description);
    if (!note) throw new Error(`No note ${description}`);
    return note;
  }

  /** A note as full as after a long assignment abroad. */
  fillNote({ owner, id: noteId }: Note, count: number) {
    for (let i = 0; i < count; i++) {
      const date = day(-Math.floor(i / 5)).slice(0, 10);
      this.saveExpense(
        newExpense(owner, noteId, {
          nature: NATURES[i % 60],
          date,
          amount: 5 + ((i * 37) % 900) / 10,
          noReceipt: true,
        }),
      );
    }
  }

  absencesOn(person: number, date: string) {
    return this.absences.filter((each) => each.owner === person && each.date === date.slice(0, 10));
  }

  /** A refused note still shows what it held, though all of it is back with its owner. */
  expensesOf({ id, state }: Note) {
    return this.expenses.filter(
      ({ noteId, refusal }) => noteId === id || (state === NoteState.refused && refusal?.noteId === id),
    );
  }

  /** Writes an expense into its note, as a new one or over its former state. */
  saveExpense(expense: Expense): Expense {
    const former = this.expenses.find(({ id }) => id === expense.id);
    const saved = { ...expense, id: expense.id || this.nextId() };
    this.expenses = [...this.expenses.filter((each) => each !== former), saved].sort((a, b) => a.id - b.id);
    this.settleReceipts([...(former?.receipts ?? []), ...saved.receipts]);
    return saved;
  }

  removeExpense(expense: Expense) {
    this.expenses = this.expenses.filter((each) => each !== expense);
    this.settleReceipts(expense.receipts);
  }

  /** Each receipt belongs to the note of an expense that has it, or waits for one. */
  private settleReceipts(ids: number[]) {
    for (const id of ids) {
      const receipt = this.receipts.get(id);
      const user = this.expenses.find((expense) => expense.receipts.includes(id));
      if (receipt) receipt.noteId = user?.noteId || user?.refusal?.noteId || 0;
    }
  }

  /** Expenses that a controller sent back and that are in no note yet. */
  refusedExpenses(person: Person) {
    return this.expenses.filter((expense) => expense.owner === person.id && expense.refusal && !expense.noteId);
  }

  linesOf(person: Person) {
    const own = this.cards.filter((card) => card.owner === person.id).map((card) => card.id);
    return this.cardLines.filter((line) => own.includes(line.cardId));
  }

  /** Those who let this person work in their name today. */
  delegators(person: Person) {
    return [
      ...new Set(this.delegations.filter((each) => each.to === person && isCurrent(each)).map(({ from }) => from)),
    ];
  }

  /** What this person may drive, as the vehicle search lists it. */
  vehiclesOf({ id: person }: Person) {
    return [
      ...this.personalVehicles
        .filter((vehicle) => vehicle.owner === person)
        .map(({ id, numPlaque }) => ({ id, numPlaque, typeVehicule: VehicleKind.personal })),
      ...this.companyVehicles
        .filter((vehicle) => vehicle.driver === person)
        .map(({ id, numPlaque }) => ({ id, numPlaque, typeVehicule: VehicleKind.company })),
    ];
  }

  /** What waits for this person's decision: never his own. */
  notesToControl(person: Person) {
    if (person !== this.approver) return [];
    return this.notes.filter(({ owner, state }) => state === NoteState.control && owner !== person.id);
  }

  advancesToControl(person: Person) {
    if (person !== this.approver) return [];
    return this.advances.filter(({ owner, state }) => state === AdvanceState.waiting && owner !== person.id);
  }

  tripsToApprove(person: Person) {
    return this.trips.filter(
      (trip) =>
        trip.state === TripState.waiting &&
        pendingSteps(trip).some(({ signatory }) => signatory.members.includes(person.id)),
    );
  }
}
