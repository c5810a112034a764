import type { Screens } from './core/overlays/screens';

/** Where the shared modal screens are. */
export const screens: Screens = {
  avisNegatif: async () =>
    (await import('./home/vous-naimez-pas-pelorin/vous-naimez-pas-pelorin.page')).VousNAimezPasPelorinPage,
  codeSecu: async () => (await import('./login/code-secu/code-secu.component')).CodeSecuComponent,
  contact: async () => (await import('./pickers/contact/contact.component')).ContactComponent,
  editPsNonRef: async () => (await import('./pickers/edit-ps-non-ref/edit-ps-non-ref.component')).EditPsNonRefComponent,
  imageModification: async () =>
    (await import('./receipts/image-modification/image-modification-modale.component'))
      .ImageModificationModaleComponent,
  importError: async () => (await import('./receipts/import-error/import-error.component')).ImportErrorComponent,
  incoherencesJustificatif: async () =>
    (await import('./receipts/incoherences-justificatif/incoherences-justificatif.component'))
      .IncoherencesJustificatifComponent,
  pickInvite: async () => (await import('./pickers/pick-invite/pick-invite.component')).PickInviteComponent,
  pickLimitedLibraryPhoto: async () =>
    (await import('./pickers/pick-limited-library-photo/pick-limited-library-photo.component'))
      .PickLimitedLibraryPhotoComponent,
  pickNature: async () => (await import('./pickers/pick-nature/pick-nature.component')).PickNatureComponent,
  pickNaturesOcr: async () =>
    (await import('./pickers/pick-natures-ocr/pick-natures-ocr.component')).PickNaturesOcrComponent,
  pickNote: async () => (await import('./pickers/pick-note/pick-note.component')).PickNoteComponent,
  picker: async () => (await import('./pickers/picker/picker.component')).PickerComponent,
  previewMemo: async () => (await import('./receipts/preview-memo/preview-memo.component')).PreviewMemoComponent,
  previewRafale: async () =>
    (await import('./receipts/preview-rafale/preview-rafale.component')).PreviewRafaleComponent,
  saisieFraisIndemKilo: async () =>
    (await import('./pickers/saisie-frais-indem-kilo/saisie-frais-indem-kilo.component')).SaisieFraisIndemKiloComponent,
  pushInfo: async () => (await import('./home/pushinfo/pushinfo.component')).PushinfoComponent,
  searchPicker: async () => (await import('./pickers/search-picker/search-picker.component')).SearchPickerComponent,
  zoomJustif: async () => (await import('./receipts/zoom-justif/zoom-justif.component')).ZoomJustifComponent,
};
