import type {
  ConfigPS,
  Invite,
  ProfessionPS,
  RecherchePS,
  SpecialitePS,
} from '@app/domain/expense-form/invites.records';

export const noCriteria = (): RecherchePS => ({
  psSurname: '',
  psFirstname: '',
  psJob: null,
  psSpeciality: null,
  psEstab: '',
  psPostCode: '',
  psCity: '',
  psNumRpps: '',
  error: { nom: false, prenom: false, profession: false },
});

export const isEmpty = ({ psId: _, error: __, ...criteria }: Partial<RecherchePS>): boolean =>
  Object.values(criteria).every((value) => !value);

/** Tells which of the values that a professional cannot do without are missing. */
export const withErrors = (criteria: RecherchePS): RecherchePS => ({
  ...criteria,
  error: { nom: !criteria.psSurname, prenom: !criteria.psFirstname, profession: !criteria.psJob },
});

export const hasErrors = ({ error }: RecherchePS): boolean => Object.values(error).some(Boolean);

/** Those of the profession, or all while none is chosen. */
export const specialitiesOf = (config: ConfigPS, job: ProfessionPS | null): SpecialitePS[] =>
  job ? config.specialities.filter(({ idProfession }) => idProfession === job.id) : config.specialities;

/** The data of a professional whom the directory does not know, for their correction. */
export function criteriaOf(invite: Invite, config: ConfigPS): RecherchePS {
  const psJob = config.jobs.find(({ libelle }) => libelle === invite.profession) ?? null;
  // Two professions can have a speciality of the same name.
  const psSpeciality =
    config.specialities.find(({ code }) => !!code && code === invite.codeSavoirFaire) ??
    specialitiesOf(config, psJob).find(({ libelle }) => libelle === invite.savoirFaire) ??
    null;
  return {
    ...noCriteria(),
    psId: invite.id,
    psSurname: invite.nom ?? '',
    psFirstname: invite.prenom ?? '',
    psJob,
    psSpeciality,
    psEstab: invite.etablissement ?? '',
    psPostCode: invite.cp ?? '',
    psCity: invite.ville ?? '',
  };
}
