/** Somebody who can approve a trip: a person, or a group of which any member may decide. */
export interface Signatory {
  id: number;
  /** Of a group. */
  label?: string;
  members: number[];
  /** Of a person. */
  role?: string;
}

const person = (id: number, role?: string): Signatory => ({ id: 8000 + id, members: [id], role });

export const BRUNO = person(2, 'Head of Sales');
export const GROUPS = {
  managers: { id: 901, label: 'Managers', members: [2, 14, 27] },
  directors: { id: 902, label: 'Directors', members: [2, 33] },
} satisfies Record<string, Signatory>;

/** One approval that a trip needs. */
interface Approval {
  label: string;
  /** Nobody when the traveller is only to be told who else learns of his trip. */
  candidates: Signatory[];
  proposed?: Signatory;
  isFixed?: boolean;
}

export interface CircuitStep {
  label: string;
  approvals: Approval[];
}

const managers: CircuitStep = {
  label: 'Manager',
  approvals: [{ label: '', candidates: [GROUPS.managers, BRUNO, person(14), person(27)], proposed: BRUNO }],
};

/** Who approves a trip. */
export const CIRCUITS = {
  manager: [managers],
  project: [
    managers,
    {
      label: 'Project',
      approvals: [
        { label: 'Project owner', candidates: [BRUNO, person(33), person(41), person(58), GROUPS.directors] },
        { label: 'Management', candidates: [GROUPS.directors], proposed: GROUPS.directors, isFixed: true },
        { label: 'Accounts', candidates: [] },
      ],
    },
  ],
} satisfies Record<string, CircuitStep[]>;

export type CircuitName = keyof typeof CIRCUITS;

/** An approval that a trip got, or waits for. */
export interface Step {
  label: string;
  signatory: Signatory;
  /** One of several that run side by side. */
  isParallel: boolean;
  signed?: { at: string; by: number; inNameOf: number; refuses?: boolean };
}

/** The steps of a circuit with those who were chosen: null while an approval has nobody. */
export function stepsOf(circuit: CircuitStep[], choice: (step: number, approval: number) => unknown): Step[] | null {
  const steps = circuit.flatMap(({ label, approvals }, i) => {
    const needed = approvals.filter(({ candidates }) => candidates.length);
    return needed.map((approval, j) => {
      const chosen = approval.candidates.find(({ id }) => id === choice(i, j));
      const signatory = approval.isFixed ? approval.proposed : chosen;
      return signatory && { label: approval.label || label, signatory, isParallel: needed.length > 1 };
    });
  });
  return steps.every((step) => step !== undefined) ? steps : null;
}
