import type { Note } from './notes.ts';
import { NoteType } from './note-types.ts';
import type { Person } from './people.ts';
import { SignatoryKind, type Signatory, type Signature } from './signatures.ts';

/** Everybody by his number, and who decides for all. */
interface Staff {
  person(id: number): Person;
  readonly approver: Person;
}

interface Candidate {
  person?: number;
  group?: string;
  /** One of those whom the company prefers. */
  main?: boolean;
}

export interface Step {
  label: string;
  candidates: Candidate[];
  /** The circuit names its first candidate itself. */
  named?: boolean;
  fixed?: boolean;
  /** Left out when its signatory signs elsewhere too. */
  once?: boolean;
}

/** Decides about those who decide about everybody else. */
const DIRECTOR = 33;

const MANAGER: Step = { label: 'Manager', candidates: [{ person: 2, main: true }], named: true };

/** Who decides about the notes of a type, one step after the other; the manager alone where nothing is said. */
const CIRCUITS: Record<number, Step[] | undefined> = {
  [NoteType.training]: [
    { ...MANAGER, candidates: [{ person: 14 }, { person: 2, main: true }, { person: 37 }], named: false },
    { label: 'Training desk', candidates: [{ group: 'Training desk' }], named: true, fixed: true },
    { label: 'Project owner', candidates: [{ person: 52 }, { person: 71, main: true }, { person: 88, main: true }] },
    { label: 'Head of department', candidates: [{ person: 2 }, { person: 14 }], named: true, once: true },
  ],
  // Nobody has been set for the second step.
  [NoteType.headOffice]: [MANAGER, { label: 'Board', candidates: [], fixed: true }],
};

/** Who decides about an advance. Tests may change it. */
export const advanceCircuit = (): Step[] => [
  { label: 'Manager', candidates: [{ person: 14 }, { person: 2, main: true }, { person: 27 }, { person: 37 }] },
  { label: 'Head of department', candidates: [{ person: 2 }, { person: 33 }], named: true, once: true },
  { label: 'Accounts', candidates: [{ group: 'Advance desk' }], named: true },
];

/** Nobody signs for himself: others do, or the director. */
export const signedByOthers = (circuit: Step[], owner: number): Step[] =>
  circuit.map((step) => {
    const others = step.candidates.filter(({ person }) => person !== owner);
    return { ...step, candidates: others.length || !step.candidates.length ? others : [{ person: DIRECTOR }] };
  });

export const circuitOf = (note: Note) => signedByOthers(CIRCUITS[note.typeId] ?? [MANAGER], note.owner);

const GROUPS = ['Training desk', 'Advance desk'];
const FIRST_GROUP = 9001;

/** The application takes the actor 2 for the back-end itself; people sign with their staff number. */
const AUTOMATIC = { id: 2, nom: '', prenom: '', matricule: '' };
function signature(staff: Staff, id: number) {
  const { nom, prenom, matricule } = staff.person(id);
  return { id: Number(matricule), nom, prenom, matricule, nomPrenomMatricule: `${nom} ${prenom} (${matricule})` };
}

export function candidatesOf(staff: Staff, circuit: Step[], number: number): Signatory[] {
  return (circuit[number - 1]?.candidates ?? []).map(({ person, group = '', main = false }) => {
    const id = person ?? FIRST_GROUP + GROUPS.indexOf(group);
    const { prenom = '', nom = '' } = person ? staff.person(person) : {};
    return {
      id,
      idEntite: id,
      libelle: person ? `${prenom} ${nom}` : group,
      typeSignataire: person ? SignatoryKind.person : SignatoryKind.group,
      principal: main,
    };
  });
}

/** The steps as the employee gets them, to complete and send back. */
export const stepsToSign = (staff: Staff, circuit: Step[]) =>
  circuit.map(({ label, named, fixed, once }, i) => ({
    numero: i + 1,
    libelle: label,
    signataire: named ? (candidatesOf(staff, circuit, i + 1)[0] ?? null) : null,
    signataires: [],
    isModifiable: !fixed,
    supDblSign: !!once,
    eMailActive: true,
  }));

/** Those who are left to sign, or nothing when the choice does not fit the circuit. */
export function signed(staff: Staff, circuit: Step[], ids: (number | undefined)[]): Signature[] | undefined {
  const fits = circuit.every((_, i) => candidatesOf(staff, circuit, i + 1).some(({ id }) => id === ids[i]));
  if (!fits || ids.length !== circuit.length) return undefined;
  return circuit.flatMap(({ label, once }, i) => {
    const chosen = candidatesOf(staff, circuit, i + 1).find(({ id }) => id === ids[i]);
    const isElsewhere = ids.some((id, j) => id === ids[i] && (j < i || (j !== i && !circuit[j]?.once)));
    return chosen && !(once && isElsewhere) ? [{ label, ...chosen }] : [];
  });
}

/** Whether somebody would have to sign twice. */
export function signsTwice(circuit: Step[], ids: (number | undefined)[]): boolean {
  const binding = ids.filter((_, i) => !circuit[i]?.once);
  return new Set(binding).size < binding.length;
}

/** Those whom the company would choose itself. */
export const proposed = (staff: Staff, circuit: Step[]): Signature[] =>
  signed(
    staff,
    circuit,
    circuit.map((_, i) => {
      const candidates = candidatesOf(staff, circuit, i + 1);
      return (candidates.find(({ principal }) => principal) ?? candidates[0])?.id;
    }),
  ) ?? [];

/** States of a step. */
const StepState = { ahead: 0, current: 1, approved: 2, dropped: 3, refused: 4 } as const;

/** What was handed in, and how far it got. */
export interface Submitted {
  owner: number;
  submitted?: string;
  signatories: Signature[];
  outcome: 'waiting' | 'approved' | 'refused';
  decided?: string;
  decidedBy?: number;
  /** When all but the last signed, while it waits for that one. */
  nearlyDone?: string;
}

/** What became of a note or an advance since it was handed in. */
export function historyOf(staff: Staff, request: Submitted) {
  const { signatories, outcome, decided, nearlyDone } = request;
  const owner = signature(staff, request.owner);
  const deputy = signature(staff, request.decidedBy ?? staff.approver.id);
  const member = signature(staff, 14);
  const reached = outcome === 'approved' ? signatories.length : nearlyDone ? signatories.length - 1 : 0;
  const isRefused = outcome === 'refused';
  return [
    {
      numEtape: 0,
      etat: StepState.approved,
      libEntite: '',
      signataire: { libelle: `${owner.prenom} ${owner.nom}`, typeSignataire: SignatoryKind.person },
      signataireLog: owner,
      signataireAction: owner,
      dateAction: request.submitted,
    },
    ...signatories.map((signatory, i) => {
      const isGroup = signatory.typeSignataire === SignatoryKind.group;
      // The approver decides for all; what lies behind him is settled without anybody.
      const [log, action] = isGroup
        ? [member, member]
        : i === 0
          ? [deputy, signature(staff, signatory.idEntite)]
          : [AUTOMATIC, AUTOMATIC];
      const isDone = i < reached || (i === reached && isRefused);
      const state = isRefused ? [StepState.refused, StepState.dropped] : [StepState.current, StepState.ahead];
      return {
        numEtape: i + 1,
        etat: i < reached ? StepState.approved : (state[i === reached ? 0 : 1] ?? StepState.ahead),
        libEntite: signatory.label,
        signataire: signatory,
        signataireLog: isDone ? log : undefined,
        signataireAction: isDone ? action : undefined,
        dateAction: isDone ? (nearlyDone ?? decided) : undefined,
      };
    }),
  ];
}
