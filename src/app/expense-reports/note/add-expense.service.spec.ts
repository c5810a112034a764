/*
 * Runs AddExpenseService with fakes around it and compares everything it set off, as a list of
 * short texts in order. A scene names just what differs from the good case, in which permission,
 * photo, upload, choice and acceptance all succeed. An empty list therefore means that the way
 * stopped without opening anything.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { of } from 'rxjs';
import { MixpanelService } from '@app/core/analytics/mixpanel.service';
import { ActionService } from '@app/core/overlays/action.service';
import { PreloadSaisieFraisService } from '@app/domain/expense-form/preload-saisie-frais.service';
import { PickerService } from '@app/domain/picking/picker.service';
import { CameraService } from '@app/domain/receipts/camera.service';
import { HubArchiverService } from '@app/domain/receipts/hub-archiver.service';
import { JustifsService } from '@app/domain/receipts/justifs.service';
import { RafaleService } from '@app/domain/receipts/rafale.service';
import { OnBoardService } from '@app/ui-kit/onboarding/on-board.service';
import { AddExpenseService } from './add-expense.service';
import type { NewFrais } from './details-note-actions.component';

/**
 * Defaults fill in for undefined alone. A null photo or a null picked therefore survives the
 * destructuring and stands for a user who backed out.
 */
interface Scene {
  isPermitted?: boolean;
  photo?: string | null;
  isStored?: boolean;
  /** Null when the user picks none. */
  picked?: { gedDocId: number; idHacienda: number } | null;
  isAccepted?: boolean;
  nbCartes?: number;
}

/**
 * The 3 is there to tell the two receipt ways apart: a picked receipt keeps it and gives 7/3,
 * while a photo has it replaced and gives 7/0.
 */
const RECEIPT = { gedDocId: 7, idHacienda: 3 };

describe('a new expense of a note', () => {
  /** Everything that the choice led to, in order. */
  async function add(from: NewFrais, scene: Scene = {}): Promise<string[]> {
    const { isPermitted = true, photo = 'data:photo', isStored = true, picked = RECEIPT, isAccepted = true } = scene;
    const did: string[] = [];
    // Notes the text and resolves to undefined. Used directly as navigateForward or trackUser, it
    // receives their first argument, which is why the path and the event name appear in the lists.
    const done = (what: string) => Promise.resolve(void did.push(what));
    const provide = (token: unknown, useValue: object) => ({ provide: token, useValue });
    TestBed.configureTestingModule({
      providers: [
        provide(ActionService, { run: (work: () => unknown) => Promise.resolve(work()) }),
        provide(CameraService, { takePhoto: () => Promise.resolve(photo) }),
        provide(HubArchiverService, { accepts: () => Promise.resolve(isAccepted) }),
        provide(JustifsService, {
          // Permission and photo are separate fakes, so a refusal is seen to stop the way even
          // though a photo would be there.
          checkPermissions: () => Promise.resolve(isPermitted),
          getJustifByDateDescAndNote: () => of([]),
        }),
        provide(MixpanelService, { trackUser: done }),
        provide(NavController, { navigateForward: done }),
        provide(OnBoardService, { displayOnboardFraisCarteModal: () => void did.push('explained') }),
        provide(PickerService, { pickSaisieJustifGed: () => Promise.resolve({ data: picked && { justif: picked } }) }),
        provide(PreloadSaisieFraisService, {
          // These three write the note's number into the text, so a wrong argument order would
          // show up as a different number.
          preloadNew: (note: number) => done(`empty form in ${note}`),
          preloadIndemKilo: (note: number) => done(`mileage in ${note}`),
          preloadFromGedJustif: (id: number, hacienda: number, _receipt: unknown, note: number) =>
            done(`receipt ${id}/${hacienda} in ${note}`),
        }),
        provide(RafaleService, { justifCroppedToGed: () => Promise.resolve(isStored ? RECEIPT : undefined) }),
      ],
    });
    // Note 12 is used throughout. The number of cards is 0 unless a scene sets it, so the plain
    // fraisCarte case expects nothing to happen.
    await TestBed.inject(AddExpenseService).add(from, 12, scene.nbCartes ?? 0);
    return did;
  }

  // In the card case the order matters too: the click is tracked, the page opens, and the
  // explanation comes last.
  it.each<[from: NewFrais, scene: Scene, did: string[]]>([
    ['photo', {}, ['receipt 7/0 in 12']],
    ['photo', { isPermitted: false }, []],
    ['photo', { photo: null }, []],
    ['photo', { isStored: false }, []],
    ['justificatif', {}, ['receipt 7/3 in 12']],
    ['justificatif', { picked: null }, []],
    ['justificatif', { isAccepted: false }, []],
    ['fraisCarte', { nbCartes: 1 }, ['btn_add_frais_carte_note', '/expense-saisie/frais-carte/12', 'explained']],
    ['fraisCarte', {}, []],
    ['refuses', {}, ['/expense-saisie/frais-refuses/12']],
    ['perdiem', {}, ['/expense-saisie/saisie-perdiem/12/0/0']],
    ['trajets', {}, ['/expense-saisie/saisie-trajets/12']],
    ['indemKilo', {}, ['mileage in 12']],
    ['empty', {}, ['empty form in 12']],
  ])('from "%s" with %o leads to %o', async (from, scene, did) => {
    // toEqual compares the whole list, so an extra step fails the test just as a lacking one does.
    expect(await add(from, scene)).toEqual(did);
  });
});
