import { Injectable, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { BehaviorSubject, Subject, map } from 'rxjs';
import type { Devise } from '@app/core/records';
import type { User } from '@app/core/session/user';
import { StorageService } from '@app/core/storage/storage.service';

export interface ContextState {
  user?: User;
  devises?: Devise[];
  isAuth: boolean;
  isLoaded: boolean;
}

/** What every screen needs to know about the session, in memory only. */
@Injectable({ providedIn: 'root' })
export class ContextService {
  private readonly storage = inject(StorageService);

  readonly state$ = new BehaviorSubject<ContextState>({ isAuth: false, isLoaded: false });
  /** Tells that another person signed in or is worked for, and nothing else; the value says nothing, ask getUser(). */
  readonly userChange$ = new BehaviorSubject<unknown>(undefined);
  /** A lost session was opened again, and the page in view stays: what it asked for meanwhile has failed. */
  readonly restored$ = new Subject<void>();
  /** The connected user, for templates. */
  readonly user = toSignal(this.state$.pipe(map((state) => state.user)));

  get state(): ContextState {
    return this.state$.value;
  }

  getUser(): User | undefined {
    return this.state.user;
  }

  /** Who is signed in, and for whom he works; empty as long as nobody is known. */
  people(): string {
    const { userLog, userUsed } = this.getUser() ?? {};
    return userLog || userUsed ? `${userLog?.id} ${userUsed?.id}` : '';
  }

  async setUser(user: User): Promise<void> {
    const before = this.people();
    this.set({ user });
    if (before !== this.people()) this.userChange$.next(user);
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
}
