/*
 * Builds the addresses of stored receipts and of their pictures, and sends the requests that read,
 * change or delete them. Queries hand back Observables for the caller to subscribe to, while
 * deleteJustif and download turn theirs into promises. A PDF goes from onPDFDownload through
 * downloadApp, which makes up its name, to downloadDoc, which fetches the content, encodes it and
 * gives it to the phone. The service itself keeps nothing between calls.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom } from 'rxjs';
import { PermissionsService, type TypePermission } from '@app/core/documents/permissions.service';
import { ApiService } from '@app/core/http/api.service';
import { url } from '@app/core/http/url';
import { type None, whole } from '@app/core/http/whole';
import { ActionService } from '@app/core/overlays/action.service';
import { DeviceService } from '@app/phone/device.service';
import { FileOpenerService } from '@app/phone/file-opener.service';
import { PhoneSettingsService } from '@app/phone/phone-settings.service';
import type { FiltreJustifs, JustifsParDate, JustifStocke, Justificatif } from './documents.records';
import { safeFileName, typeOfFile } from '@app/core/documents/file-name';
import { Html5Service } from '@app/core/documents/html5.service';

/** By which date the receipts are grouped: that of their storage, or that printed on them. */
export type DateJustifs = 0 | 1;
/** "1" is the small picture of lists, "2" the large one. */
export type TailleImage = '1' | '2';

const PDF = 'application/pdf';
/**
 * Handed to whole by both grouped queries: one date group whose list of receipts is empty.
 */
const PAR_DATE: None<JustifsParDate> = { justifsByDate: [{ justifs: [] }] };

/** The document store: the user's receipts, their pictures and what was read on them. */
@Injectable({ providedIn: 'root' })
export class JustifsService {
  private readonly actions = inject(ActionService);
  private readonly api = inject(ApiService);
  private readonly device = inject(DeviceService);
  private readonly html5 = inject(Html5Service);
  private readonly opener = inject(FileOpenerService);
  private readonly permissions = inject(PermissionsService);
  private readonly settings = inject(PhoneSettingsService);

  getJustifsNumber(idNote: number): Observable<number> {
    return this.api.get(url`ged/justifs/date-desc/${idNote}/count`);
  }

  /**
   * Differs from getJustifsUnused only in the segment after "filter", 1 here and 0 there. Without
   * an argument the path ends in "1/0".
   */
  getJustifsByDate(date: DateJustifs = 0): Observable<JustifsParDate> {
    return this.api.get(url`ged/justifs/filter/1/${date}`).pipe(whole(PAR_DATE));
  }

  getJustifsUnused(date: DateJustifs = 0): Observable<JustifsParDate> {
    return this.api.get(url`ged/justifs/filter/0/${date}`).pipe(whole(PAR_DATE));
  }

  getJustifByDateDescAndNote(idNote: number): Observable<JustifStocke[]> {
    return this.api.get(url`ged/justifs/date-desc/${idNote}`).pipe(whole([]));
  }

  searchJustif(filtre: FiltreJustifs): Observable<JustifStocke[]> {
    return this.api.post('ged/justifs/recherche/filtre', filtre).pipe(whole([]));
  }

  getJustif(gedDocId: number): Observable<JustifStocke> {
    return this.api.get(url`ged/justifs/${gedDocId}`);
  }

  getJustifHomologacion(idHacienda: number): Observable<JustifStocke> {
    return this.api.get(url`ged/justifsHomologacion/${idHacienda}`);
  }

  /**
   * firstValueFrom subscribes at once, so the call itself starts the deletion. The promise rejects
   * when the request fails or completes without a value.
   */
  deleteJustif(gedDocId: number): Promise<unknown> {
    return firstValueFrom(this.api.delete(url`ged/delete/${gedDocId}`));
  }

  deleteJustifHomologacion(idsHacienda: number[]): Observable<unknown> {
    return this.api.post('homologacion/delete', idsHacienda);
  }

  updateMemo(id: number, memo: string): Observable<unknown> {
    // The body's key is "Memo" with a capital, unlike the field "memo" of a receipt.
    return this.api.post(url`ged/update-memo/${id}`, { Memo: memo });
  }

  activationPdfLigne(): Observable<boolean> {
    return this.api.get('ged/activation-pdf-ligne');
  }

  activationPdfLigneHomologacion(): Observable<boolean> {
    return this.api.get('ged/activation-pdf-ligne-homologacion');
  }

  /** The receipt alone, without what the lists add to it. */
  mapToGedJustif(justif: Justificatif): Justificatif {
    // Fields are copied by name, so one that is added to Justificatif gets lost here until it is
    // listed too. "city", "data" and "time" are left out; RafaleService.mapOCRToJustif puts them
    // back after this call.
    return {
      id: justif.id,
      idHacienda: justif.idHacienda,
      idPersonne: justif.idPersonne,
      idNote: justif.idNote,
      gedDocId: justif.gedDocId,
      ocrId: justif.ocrId,
      ocrMontant: justif.ocrMontant,
      ocrDateFrais: justif.ocrDateFrais,
      ocrDevise: justif.ocrDevise,
      ocrGroupeNature: justif.ocrGroupeNature,
      ocrPays: justif.ocrPays,
      ocrTVA: justif.ocrTVA,
      dateStockage: justif.dateStockage,
      mimeType: justif.mimeType,
      crc: justif.crc,
      qelIcon: justif.qelIcon,
      memo: justif.memo,
      token: justif.token,
      ocrSeller: justif.ocrSeller,
    };
  }

  /** False for the date of a receipt on which none could be read. */
  isOCRDateValid(date: string | null | undefined): boolean {
    // Only the beginning is compared, so "0001-01-01T00:00:00" is refused as well. Null, undefined
    // and the empty text give false; any other text passes, since nothing is parsed.
    return !!date && !date.startsWith('0001-01-01');
  }

  getImageUrl(gedDocId: number, token: string, size: TailleImage): string {
    return this.api.address(url`ged/image/${gedDocId}/${token}/${size}`);
  }

  getImageHomologacion(idHacienda: number | string, token: string, size: TailleImage): string {
    // The certification store wants its identifier without the plus sign that it sends, escaped or not.
    const id = String(idHacienda).replace('%2B', '+').replace('+', '');
    // Only token and size go through the url tag, which escapes them; the identifier is put in as
    // it stands after the replacements above. 12, "t" and "2" give "homologacion/image/12/t/2".
    return this.api.address(`homologacion/image/${id}/${url`${token}/${size}`}`);
  }

  getUrl(gedDocId: number, mimeType: string | null | undefined, token: string): string {
    // A PDF gets a fixed icon from the assets and needs no picture from the store. Any other type,
    // a missing one included, gets the small picture.
    return mimeType === PDF ? 'assets/icon/pdf.svg' : this.getImageUrl(gedDocId, token, '1');
  }

  download(gedDocId: number, token: string): Promise<Blob> {
    return firstValueFrom(this.api.download(url`ged/download/${gedDocId}/${token}`));
  }

  onPDFDownload(gedDocId: number, token: string): void {
    // Outside the installed application nothing is fetched; the console says so and the caller
    // gets no sign of it.
    if (!this.device.isInstalledApp) {
      console.warn('PWA mode unavaible, test on app only');
      return;
    }
    // Nobody waits for the result, so a failure has to be dealt with inside the action.
    void this.actions.run(() => this.downloadApp(gedDocId, token));
  }

  /** The shell knows the file by its name when the phone hands it back. */
  downloadApp(gedDocId: number, token: string): Promise<void> {
    const now = new Date();
    // getMonth counts from 0, hence the 1 that is added. Numbers are not padded: 7 March 2024 at
    // 9:05 gives "qel_2024-3-7_9-5.pdf". The time is local, and two downloads within the same
    // minute get the same name.
    const day = `${now.getFullYear()}-${now.getMonth() + 1}-${now.getDate()}`;
    return this.downloadDoc(gedDocId, token, `qel_${day}_${now.getHours()}-${now.getMinutes()}.pdf`);
  }

  /** Opens an attachment under the name that somebody gave it; to be run as an action. */
  async downloadDoc(gedDocId: number, token: string, fileName: string): Promise<void> {
    // The whole content is in memory as base64 before the opener is called; if the download or the
    // encoding fails, nothing is opened and the promise rejects.
    const content = await this.html5.getBase64(await this.download(gedDocId, token));
    // The given name may contain folders: "../../shared_prefs/contract.PDF" becomes
    // "contract.PDF". The type is then read from this name and not from the blob, so the ending
    // decides how the phone opens the file.
    const name = safeFileName(fileName);
    await this.opener.open(name, content, typeOfFile(name));
  }

  /**
   * Only tells whether the storage right is there. A caller who wants the user to hear of a
   * refusal calls alertPermissions, which names the same right.
   */
  checkPermissions(type: TypePermission): Promise<boolean> {
    return this.permissions.check(type, 'droitStockage');
  }

  alertPermissions(): Promise<void> {
    return this.permissions.alert('droitStockage');
  }

  openParameters(): Promise<void> {
    return this.settings.openApplicationPage();
  }
}
