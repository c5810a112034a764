export interface PushInfosAAfficher {
  /** Opens the announcement server. */
  token: string;
  infos: { id: number }[];
}

export interface PushInfo {
  id: number;
  cultures?: { pages?: { titre?: string; corps?: string }[] }[];
}

/** What the user did with an announcement: its id, and whether he wants to see it again. */
export interface PushInfoLue {
  item1: number;
  item2: boolean;
}
