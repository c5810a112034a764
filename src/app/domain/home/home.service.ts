import { Injectable, inject } from '@angular/core';
import { Observable, Subject, finalize, merge, share } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { ApiService } from '@app/core/http/api.service';
import { whole } from '@app/core/http/whole';
import { parseStored } from '@app/core/storage/json';
import { StorageService } from '@app/core/storage/storage.service';

/** What waits for the user, and what he may do. */
export interface HomeModel {
  nom: string;
  prenom: string;
  notesAController: number;
  missionsAController: number;
  nbAvances: number;
  nbJustificatifs: number;
  nbFraisCarte: number;
  nbCartes: number;
  notesActives: number;
  /** The note in entry, when there is exactly one. */
  uneNoteActive: number;
  droits: { expVisa: boolean; traVisa: boolean; expSaisie: boolean; traSaisie: boolean };
}

const NO_RIGHTS = { expVisa: false, traVisa: false, expSaisie: false, traSaisie: false };
const LAST = 'last-user';

@Injectable({ providedIn: 'root' })
export class HomeService {
  private readonly api = inject(ApiService);
  private readonly context = inject(ContextService);
  private readonly storage = inject(StorageService);
  private readonly refreshes = new Subject<void>();
  private running?: { idUser?: number; answer: Observable<HomeModel> };

  /** Tells, at once and from then on, when the counters have to be asked for. */
  readonly due$: Observable<unknown> = merge(this.context.userChange$, this.context.restored$, this.refreshes);

  /** Has the page and its navigation bar ask again. */
  refresh(): void {
    this.refreshes.next();
  }

  /** A page and its navigation bar ask at the same moment: one request answers both. */
  getHome(): Observable<HomeModel> {
    const idUser = this.context.getUser()?.userUsed?.id;
    if (!this.running || this.running.idUser !== idUser) {
      const running = {
        idUser,
        answer: this.api.get('expense/home').pipe(
          whole<HomeModel>({ droits: NO_RIGHTS }),
          finalize(() => {
            if (this.running === running) this.running = undefined;
          }),
          share(),
        ),
      };
      this.running = running;
    }
    return this.running.answer;
  }

  /** What the home page showed last on this device, since the log-in. */
  async last(): Promise<HomeModel | null> {
    return parseStored<HomeModel | null>(await this.storage.get(LAST), null);
  }

  keep(model: HomeModel): Promise<void> {
    return this.storage.set(LAST, JSON.stringify(model));
  }
}
