export enum LoginResult {
  Success = 0,
  SucessButMustSelectPersonne = 1,
  SucessButNoValidPersonne = 2,
  NotAuthenticated = 3,
  NotAuthenticatedLockedClient = 4,
  NotAuthenticatedWithCodeError = 5,
}

export interface LoginRequest {
  grant_Type: 1;
  login: string;
  password: string;
  token: null;
}

export const loginRequest = (login: string, password: string): LoginRequest => ({
  grant_Type: 1,
  login,
  password,
  token: null,
});

/** The password has to be changed before anything else. */
export const STATUS_CHANGE_PASSWORD = 2;

export interface LoginResponse {
  success: boolean;
  token: string;
  status?: number;
  type?: LoginResult;
  /** "CGU" while the terms of use wait for a yes. */
  reason?: string;
}

export interface LoginOutcome {
  success: boolean;
  status?: number;
  type?: LoginResult;
  reason?: string;
}

export interface TokenLoginResponse {
  success: boolean;
  message?: string;
  token: string;
}

export interface RestoreSessionResult {
  success: boolean;
  /** The back-end opened a new session in place of the lost one. */
  created: boolean;
  /** It belongs to another person than the last one, or works for another: what is open here is not for him. */
  isOther?: boolean;
  /** HTTP status of the call that failed. */
  status?: number;
}

export interface InfoVersion {
  statusClient: number;
  statusLatest: number;
  currentVersionServer: number | string;
  minSupportedClientVersion?: number | string;
  latestVersionStore: number | string;
}

export interface InfoVerrou {
  success: boolean;
  message?: string;
  lock?: { typeVerrou: number; nom?: string; prenom?: string; date?: string; heure?: string };
}

export interface PasswordPolicy {
  pwdMinLength: number;
  pwdMinLowercaseLetters: number;
  pwdMinUppercaseLetters: number;
  pwdMinDigits: number;
  pwdMinSpecialCaracs: number;
  pwdNbHistNotReuse: number;
  pwdMustNotContainLogin: boolean;
  pwdNotInDictionary: boolean;
}

/** Answer of a check of a new password; the codes name the rules that it breaks. */
export interface PolicyCheck {
  success: boolean;
  data?: number[];
}

export enum TypeRstPassword {
  ErreurQuestion = -3,
  ErreurMail = -2,
  Erreur = -1,
  Aucun = 0,
  Default = 1,
  Mail = 2,
  Question = 3,
}

export interface MdpOublieResponse {
  success: boolean;
  resetPasswordMode: TypeRstPassword;
  token?: string;
  question?: string;
  error?: number;
}
