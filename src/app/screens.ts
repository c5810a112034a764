/*
 * Maps each modal key to a function that resolves to the class of its component. The modules of
 * keys are imported as types, so nothing of them remains at run time, and they serve to check the
 * table below. Nearly every entry loads its component with a dynamic import, which keeps that code
 * out of the bundle of whoever imports the table until the entry is called. Later calls get the
 * module that is loaded already.
 */
import type * as announcements from './core/announcements/announcements.modals';
import type * as help from './core/help/help.modals';
import type { ScreensOf } from './core/overlays/modal-key';
import type * as network from './core/network/network.modals';
import type * as approval from './domain/approval/approval.modals';
import type * as expenseForm from './domain/expense-form/expense-form.modals';
import type * as notes from './domain/notes/notes.modals';
import type * as people from './domain/people/people.modals';
import type * as picking from './domain/picking/picking.modals';
import type * as receipts from './domain/receipts/receipts.modals';
import type * as reference from './domain/reference/reference.modals';
import type * as travel from './domain/travel/travel.modals';
import { InformationOfflinePage } from './login/offline/information-offline.page';

/**
 * The intersection has the exports of all these modules as its properties, and the table is typed
 * from it. A new module of keys has to be added here and to the spread in the spec, or its screens
 * are not checked.
 */
type Keys = typeof announcements &
  typeof approval &
  typeof expenseForm &
  typeof help &
  typeof network &
  typeof notes &
  typeof people &
  typeof picking &
  typeof receipts &
  typeof reference &
  typeof travel;

/** Where the component of each modal key is. */
export const screens: ScreensOf<Keys> = {
  // The import resolves to the whole module, so the class is picked from it by name. When loading
  // fails, the promise rejects and the caller has to deal with it. The path is a literal because
  // the bundler has to find it at build time.
  avisNegatif: async () =>
    (await import('./home/vous-naimez-pas-pelorin/vous-naimez-pas-pelorin.page')).VousNAimezPasPelorinPage,
  contact: async () => (await import('./pickers/contact/contact.component')).ContactComponent,
  detailsLimiteCumul: async () =>
    (await import('./submission/limit-detail/details-limite-cumul.component')).DetailsLimiteCumulComponent,
  documentsVoyage: async () => (await import('./travel/documents/documents.component')).DocumentsComponent,
  editPsNonRef: async () => (await import('./pickers/edit-ps-non-ref/edit-ps-non-ref.component')).EditPsNonRefComponent,
  imageModification: async () =>
    (await import('./receipts/image-modification/image-modification-modale.component'))
      .ImageModificationModaleComponent,
  importError: async () => (await import('./receipts/import-error/import-error.component')).ImportErrorComponent,
  incoherencesJustificatif: async () =>
    (await import('./receipts/incoherences-justificatif/incoherences-justificatif.component'))
      .IncoherencesJustificatifComponent,
  // Nothing can be fetched any more when it is needed.
  informationOffline: () => Promise.resolve(InformationOfflinePage),
  menuNote: async () => (await import('./ui-kit/notes/menu-note.component')).MenuNoteComponent,
  pickInvite: async () => (await import('./pickers/pick-invite/pick-invite.component')).PickInviteComponent,
  pickLimitedLibraryPhoto: async () =>
    (await import('./pickers/pick-limited-library-photo/pick-limited-library-photo.component'))
      .PickLimitedLibraryPhotoComponent,
  pickNature: async () => (await import('./pickers/pick-nature/pick-nature.component')).PickNatureComponent,
  pickNaturesOcr: async () =>
    (await import('./pickers/pick-natures-ocr/pick-natures-ocr.component')).PickNaturesOcrComponent,
  pickNote: async () => (await import('./pickers/pick-note/pick-note.component')).PickNoteComponent,
  picker: async () => (await import('./pickers/picker/picker.component')).PickerComponent,
  // The key has to match the name of an export; folder, file and class are free to be called
  // otherwise, as here.
  piecesJointes: async () =>
    (await import('./travel/attachments/liste-pieces-jointes.component')).ListePiecesJointesComponent,
  previewMemo: async () => (await import('./receipts/preview-memo/preview-memo.component')).PreviewMemoComponent,
  previewRafale: async () =>
    (await import('./receipts/preview-rafale/preview-rafale.component')).PreviewRafaleComponent,
  saisieFraisIndemKilo: async () =>
    (await import('./pickers/saisie-frais-indem-kilo/saisie-frais-indem-kilo.component')).SaisieFraisIndemKiloComponent,
  pushInfo: async () => (await import('./home/pushinfo/pushinfo.component')).PushinfoComponent,
  searchPicker: async () => (await import('./pickers/search-picker/search-picker.component')).SearchPickerComponent,
  // This screen closes with "approuve" or "refus" when an approver decides in it, so whoever opens
  // it has to act on that answer.
  workflowControle: async () =>
    (await import('./submission/approval-history/workflow-control.component')).WorkflowControlComponent,
  zoomJustif: async () => (await import('./receipts/zoom-justif/zoom-justif.component')).ZoomJustifComponent,
};
