import { modalKey } from '@app/core/overlays/modal-key';
import type { Nature } from '@app/domain/reference/reference.records';
import type { GalleryPhoto } from '@app/phone/photo-library.service';
import type { Justificatif, NaturesOcrChoix } from './documents.records';
import type { RetourPreviewRafale } from './preview.records';

/** Camera and cropping, to be opened with the class "image-modif-modal". Answers with a data URL. */
export const imageModification = modalKey<object, string>('imageModification');

export interface ErreurImport {
  photo: GalleryPhoto;
  /** The store's code, or what the upload failed with. */
  error: unknown;
}

/** The photos of a batch that were not stored. */
export const importError = modalKey<{ errList: ErreurImport[] }>('importError');

/** How an expense and its receipt differ. */
export const incoherencesJustificatif = modalKey<{ idFrais: number; idJustif: number; idNote: number }>(
  'incoherencesJustificatif',
);

/** Photos, where the phone shows the application only some of them. Several come as "photos". */
export const pickLimitedLibraryPhoto = modalKey<
  { multipleSelection: boolean; limit?: number },
  GalleryPhoto | { photos: GalleryPhoto[] }
>('pickLimitedLibraryPhoto');

/** The natures that suit a receipt, then all others. */
export const pickNaturesOcr = modalKey<{ model: NaturesOcrChoix }, Nature>('pickNaturesOcr');

/** The memo of a receipt, to read. */
export const previewMemo = modalKey<{ memo: string | null }>('previewMemo');

/** A receipt with all that was read on it; "saisie" when an expense form, whose note is known, opens it. */
export const previewRafale = modalKey<{ justif: Justificatif; saisie: boolean }, RetourPreviewRafale>('previewRafale');

/** The picture of a receipt, to look into; "encadrementOCR" marks what was read on it. */
export const zoomJustif = modalKey<{
  justificatif: Pick<Justificatif, 'id' | 'token' | 'data'>;
  encadrementOCR?: boolean;
}>('zoomJustif');
