/*
 * Checks what becomes of a file picked through the action sheet: accepted, made smaller or refused
 * with a toast, and which buttons the sheet offers. The sheet is a stub that taps the button whose
 * role the test has set, and the file window is a mock that answers with a prepared file.
 * Compression is replaced too, so only the decision to compress is tested.
 */
import { TestBed } from '@angular/core/testing';
import { ActionSheetController } from '@ionic/angular/action-sheet-controller';
import type { ActionSheetButton } from '@ionic/angular';
import { ContextService } from '@app/core/context/context.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { User } from '@app/core/session/user';
import { FilesService } from '@app/phone/files.service';
import { DocJointService } from './doc-joint.service';
import { FileHelper } from './file-helper';
import { JustifsService } from './justifs.service';

const KO = 1024;
const EXTENSIONS = ['.pdf', '.jpg', '.jpeg', '.png'];
const TYPES = ['application/pdf', 'image/jpeg', 'image/png'];

const file = (name: string, type: string, ko: number) => new File([new Uint8Array(ko * KO)], name, { type });

describe('choice of an attachment', () => {
  const pick = vi.fn();
  const create = vi.fn();
  const error = vi.fn();
  let compress: ReturnType<typeof vi.spyOn>;
  let user: Partial<User>;
  let role: string;

  beforeEach(() => {
    // Resetting also drops the late rejection that the sheet of the test before left on pick.
    for (const mock of [pick, create, error]) mock.mockReset();
    // Keeps the name it is given, which shows below whether a name was changed before the
    // compression.
    compress = vi
      .spyOn(FileHelper, 'compressImage')
      .mockImplementation((original) => Promise.resolve(new File(['small'], original.name, { type: 'image/jpeg' })));
    // Presenting the sheet runs the handler of the chosen button at once, as a tap would.
    create.mockImplementation(({ buttons }: { buttons: ActionSheetButton[] }) => {
      const present = () => void buttons.find((button) => button.role === role)?.handler?.();
      // From the next timer on, pick rejects. The service must therefore open the file window
      // inside the button's handler and not after the sheet has closed.
      const onDidDismiss = async () => {
        await new Promise((resolve) => setTimeout(resolve));
        // The tap is over: a phone's browser opens no file window any more.
        pick.mockRejectedValue(new Error('too late'));
        return { role };
      };
      return { present, onDidDismiss };
    });
    user = { configGED: { poidsImageKo: 2048 }, appSettings: { activatePdf: true } };
    role = 'pdf';
    TestBed.configureTestingModule({
      providers: [
        { provide: ActionSheetController, useValue: { create } },
        { provide: FilesService, useValue: { pick } },
        { provide: JustifsService, useValue: { checkPermissions: () => Promise.resolve(true) } },
        { provide: ModalService, useValue: {} },
        { provide: ToastService, useValue: { error } },
      ],
    });
  });
  afterEach(() => vi.restoreAllMocks());

  const choose = (extensions = EXTENSIONS, types = TYPES) => {
    // The user is set only here, so a test can change the settings before it chooses.
    TestBed.inject(ContextService).set({ user: user as User });
    return TestBed.inject(DocJointService).openDocJointActionSheet(extensions, types, 3072, 'ajouterUnePieceJointe');
  };

  // Both limits are inclusive: a PDF of 3072 KB passes, and a picture is compressed from 2049 KB
  // on, not at 2048. Names come back in lower case, except for the compressed picture.
  it.each([
    ['a small document', file('Bill.PDF', 'application/pdf', 3072), 'bill.pdf', false],
    ['a picture within the company’s limit', file('A.jpg', 'image/jpeg', 2048), 'a.jpg', false],
    ['a larger picture, made smaller', file('A.jpg', 'image/jpeg', 2049), 'A.jpg', true],
  ])('gives %s', async (_, picked, name, isCompressed) => {
    pick.mockResolvedValue(picked);
    expect(await choose()).toMatchObject({ name, type: picked.type });
    expect(compress).toHaveBeenCalledTimes(isCompressed ? 1 : 0);
  });

  // Each file breaks one rule: 3073 KB is one above the limit, and the file named pdf has the
  // right type but no extension.
  it.each([
    ['a document above 3 MB', file('bill.pdf', 'application/pdf', 3073)],
    ['another kind of file', file('note.txt', 'text/plain', 1)],
    ['a name without a dot', file('pdf', 'application/pdf', 1)],
    ['an empty file', file('bill.pdf', 'application/pdf', 0)],
  ])('refuses %s and says so', async (_, picked) => {
    pick.mockResolvedValue(picked);
    expect(await choose()).toBeUndefined();
    expect(error).toHaveBeenCalledOnce();
  });

  it('offers no PDF where the company accepts none', async () => {
    user.appSettings = { activatePdf: false };
    pick.mockResolvedValue(null);
    await choose();
    // The PDF type is taken out of the list before the file window opens.
    expect(pick).toHaveBeenCalledWith(['image/jpeg', 'image/png']);

    // Reads the latest sheet, so the same call serves both choices of this test.
    const roles = () => (create.mock.lastCall as [{ buttons: { role: string }[] }])[0].buttons.map((b) => b.role);
    expect(roles()).toContain('pdf');
    role = 'cancel';
    expect(await choose(['.pdf'], ['application/pdf'])).toBeUndefined();
    // With PDF as the only accepted kind and the company refusing it, the button for documents
    // goes as well.
    expect(roles()).toEqual(['cancel', 'photo', 'gallery']);
    // The list of types belongs to the caller, so leaving out PDF must not alter it.
    expect(TYPES).toContain('application/pdf');
  });
});
