import { Injectable, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { BehaviorSubject, map } from 'rxjs';
import type { Devise } from '@app/core/records';
import type { User } from '@app/core/session/user';
import { StorageService } from '@app/core/storage/storage.service';

/** Where an approver left a list, so that he finds it again on his way back. */
export interface ListeSessionEnCours<F = unknown, R = unknown> {
  filtres: F;
  sort: { active: string; direction: string };
  heure: number;
  pointDeSortie: R & { position: number; page: number };
}

export interface ContextState {
  user?: User;
  devises?: Devise[];
  isAuth: boolean;
  isLoaded: boolean;
  notesAuControleSessionEnCours: ListeSessionEnCours | null;
  historiqueNotesAuControleSessionEnCours: ListeSessionEnCours | null;
  historiqueAvancesControleSessionEnCours: ListeSessionEnCours | null;
}

/** What every screen needs to know about the session, in memory only. */
@Injectable({ providedIn: 'root' })
export class ContextService {
  private readonly storage = inject(StorageService);

  readonly state$ = new BehaviorSubject<ContextState>({
    isAuth: false,
    isLoaded: false,
    notesAuControleSessionEnCours: null,
    historiqueNotesAuControleSessionEnCours: null,
    historiqueAvancesControleSessionEnCours: null,
  });
  /** Tells that another person signed in or is worked for; the value says nothing, ask getUser(). */
  readonly userChange$ = new BehaviorSubject<unknown>(undefined);
  /** The connected user, for templates. */
  readonly user = toSignal(this.state$.pipe(map((state) => state.user)));

  get state(): ContextState {
    return this.state$.value;
  }

  getUser(): User | undefined {
    return this.state.user;
  }

  async setUser(user: User): Promise<void> {
    const before = this.getUser();
    this.set({ user });
    if (before?.userLog?.id !== user.userLog?.id || before?.userUsed?.id !== user.userUsed?.id) {
      this.switchUserEvent$(user);
    }
    await Promise.all([
      this.storage.set('idUserLog', String(user.userLog?.id ?? '')),
      this.storage.set('idUserUsed', String(user.userUsed?.id ?? '')),
    ]);
  }

  set(change: Partial<ContextState>): void {
    this.state$.next({ ...this.state, ...change });
  }

  /** The user works as himself, not for somebody else. */
  userLogIsUserUsed(): boolean {
    const user = this.user();
    return user?.userLog?.id === user?.userUsed?.id;
  }

  switchUserEvent$(user: User): void {
    this.userChange$.next(user);
  }
}
