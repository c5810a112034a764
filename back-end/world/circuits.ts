import { NoteState, type Note } from './notes.ts';
import { NoteType } from './note-types.ts';
import type { World } from './world.ts';

const SignatoryKind = { person: 1, group: 2 } as const;

export interface Signatory {
  id: number;
  idEntite: number;
  libelle: string;
  typeSignataire: number;
  principal: boolean;
}

interface Candidate {
  person?: number;
  group?: string;
  /** One of those whom the company prefers. */
  main?: boolean;
}

interface Step {
  label: string;
  candidates: Candidate[];
  /** The circuit names its first candidate itself. */
  named?: boolean;
  fixed?: boolean;
  /** Left out when its signatory signs elsewhere too. */
  once?: boolean;
}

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

const circuitOf = (note: Note) => CIRCUITS[note.typeId] ?? [MANAGER];

const GROUPS = ['Training desk'];
const FIRST_GROUP = 9001;

/** The application takes the actor 2 for the back-end itself; people sign with their staff number. */
const AUTOMATIC = { id: 2, nom: '', prenom: '', matricule: '' };
export function signature(world: World, id: number) {
  const { nom, prenom, matricule } = world.person(id);
  return { id: Number(matricule), nom, prenom, matricule, nomPrenomMatricule: `${nom} ${prenom} (${matricule})` };
}

export function candidatesOf(world: World, note: Note, number: number): Signatory[] {
  return (circuitOf(note)[number - 1]?.candidates ?? []).map(({ person, group = '', main = false }) => {
    const id = person ?? FIRST_GROUP + GROUPS.indexOf(group);
    const { prenom = '', nom = '' } = person ? world.person(person) : {};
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
export const stepsToSign = (world: World, note: Note) =>
  circuitOf(note).map(({ named, fixed, once }, i) => ({
    numero: i + 1,
    signataire: named ? (candidatesOf(world, note, i + 1)[0] ?? null) : null,
    signataires: [],
    isModifiable: !fixed,
    supDblSign: !!once,
    eMailActive: true,
  }));

/** The signatories that the note keeps, or nothing when they do not fit its circuit. */
export function signed(world: World, note: Note, ids: (number | undefined)[]): Note['signatories'] | undefined {
  const steps = circuitOf(note);
  const fits = steps.every((_, i) => candidatesOf(world, note, i + 1).some(({ id }) => id === ids[i]));
  const binding = ids.filter((_, i) => !steps[i]?.once);
  if (!fits || ids.length !== steps.length || new Set(binding).size < binding.length) return undefined;
  return steps.flatMap(({ label, once }, i) => {
    const chosen = candidatesOf(world, note, i + 1).find(({ id }) => id === ids[i]);
    const isElsewhere = ids.some((id, j) => id === ids[i] && (j < i || (j !== i && !steps[j]?.once)));
    return chosen && !(once && isElsewhere) ? [{ label, ...chosen }] : [];
  });
}

/** States of a step. */
const StepState = { ahead: 0, current: 1, approved: 2, dropped: 3, refused: 4 } as const;

/** What became of a note since it was handed in. */
export function historyOf(world: World, note: Note) {
  const owner = signature(world, note.owner);
  const approver = signature(world, world.approver.id);
  const signatories = note.signatories ?? signed(world, note, proposed(world, note)) ?? [];
  const first = { [NoteState.control]: StepState.current, [NoteState.refused]: StepState.refused }[note.state];
  const further = { [NoteState.control]: StepState.ahead, [NoteState.refused]: StepState.dropped }[note.state];
  return [
    {
      numEtape: 0,
      etat: StepState.approved,
      libEntite: '',
      signataire: { libelle: `${owner.prenom} ${owner.nom}`, typeSignataire: SignatoryKind.person },
      signataireLog: owner,
      signataireAction: owner,
      dateAction: note.submitted,
    },
    ...signatories.map((signatory, i) => {
      const isGroup = signatory.typeSignataire === SignatoryKind.group;
      const member = signature(world, 14);
      const deputy = note.decidedBy ? signature(world, note.decidedBy) : approver;
      // The approver decides for the note; what lies behind him is settled without anybody.
      const [log, action] = i === 0 ? [deputy, approver] : isGroup ? [member, member] : [AUTOMATIC, AUTOMATIC];
      const isDone = !!note.decided && (i === 0 || further === undefined);
      return {
        numEtape: i + 1,
        etat: (i === 0 ? first : further) ?? StepState.approved,
        libEntite: signatory.label,
        signataire: signatory,
        signataireLog: isDone ? log : undefined,
        signataireAction: isDone ? action : undefined,
        dateAction: isDone ? note.decided : undefined,
      };
    }),
  ];
}

const proposed = (world: World, note: Note) =>
  circuitOf(note).map((_, i) => {
    const candidates = candidatesOf(world, note, i + 1);
    return (candidates.find(({ principal }) => principal) ?? candidates[0])?.id;
  });
