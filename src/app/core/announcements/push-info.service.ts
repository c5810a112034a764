import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, defer, firstValueFrom, of } from 'rxjs';
import { ContextService } from '@app/core/context/context.service';
import { ApiService } from '@app/core/http/api.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { pushInfo } from './announcements.modals';
import type { PushInfo, PushInfoLue, PushInfosAAfficher } from './push-info.records';

/** In-app announcements of the maker, shown once to each user. */
@Injectable({ providedIn: 'root' })
export class PushInfoService {
  private readonly api = inject(ApiService);
  private readonly context = inject(ContextService);
  private readonly http = inject(HttpClient);
  private readonly modals = inject(ModalService);

  private readonly _firstCallByUser = new Set<number | undefined>();

  /** Asked at each launch and return; only the first time for a user has any effect. */
  async checkPushInfo(): Promise<void> {
    try {
      const answer = await firstValueFrom(this.getInfosAAfficherOnlyOnce(this.context.getUser()?.userUsed?.id));
      if (answer) this.displayPushInfo(answer);
    } catch (error) {
      console.warn('pushinfo info KO', error);
    }
  }

  clearPush(): void {
    this._firstCallByUser.clear();
  }

  getInfosAAfficherOnlyOnce(idUser: number | undefined): Observable<PushInfosAAfficher | null> {
    return defer(() => {
      if (this._firstCallByUser.has(idUser)) return of({ token: '', infos: [] });
      this._firstCallByUser.add(idUser);
      return this.getInfosAAfficher();
    });
  }

  getInfosAAfficher(): Observable<PushInfosAAfficher | null> {
    return this.api.get('pushinfo/aafficher');
  }

  /** The announcements lie on a server of the maker's: it gets its own token, never the session's cookie. */
  getDetailsInfos(id: number, token: string): Observable<PushInfo | null> {
    const address = `${this.context.getUser()?.appSettings?.pushInfoUri ?? ''}infos/detailedpelorin/${encodeURIComponent(id)}`;
    return this.http.get<PushInfo | null>(address, { headers: { Authorization: `Bearer ${token}` } });
  }

  majInfosLues(entries: (PushInfoLue | null)[]): Observable<unknown> {
    return this.api.post('pushinfo/majinfos/', entries);
  }

  /** Shows each announcement as it arrives, and reports once the last one listed has been closed. */
  displayPushInfo({ infos, token }: PushInfosAAfficher): void {
    const read: (PushInfoLue | null)[] = [];
    const show = async (id: number) => {
      const detail = await firstValueFrom(this.getDetailsInfos(id, token));
      if (!detail) return;
      read.push(await this.presentPushInfo(detail));
      if (read.length === infos.length) await firstValueFrom(this.majInfosLues(read));
    };
    for (const { id } of infos) {
      show(id).catch((error: unknown) => console.warn(`announcement ${id}`, error));
    }
  }

  private async presentPushInfo(infosDetaillee: PushInfo): Promise<PushInfoLue | null> {
    // Several may arrive together: none replaces another.
    const look = { cssClass: 'modal-push', several: true };
    const { data } = await this.modals.open(pushInfo, { value: { infosDetaillee } }, look);
    return data ?? null;
  }
}
