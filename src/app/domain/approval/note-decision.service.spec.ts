/*
 * Exercises `NoteDecisionService` when the request that carries the decision gets no answer. The
 * back-end, dialogs, toasts and texts are replaced, while the error handling and `ActionService`
 * are the real ones, so the outcome is read from the returned status and the toast.
 */
import { HttpErrorResponse } from '@angular/common/http';
import { TestBed } from '@angular/core/testing';
import { of, throwError } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { EtatNote } from '@app/domain/notes/notes.records';
import { ControleResultStatus } from './control.records';
import { ExpenseControleNotesService } from './expense-controle-notes.service';
import { NoteDecisionService } from './note-decision.service';

const { AuControle, RefuseControle, ValideControle } = EtatNote;
const { Success } = ControleResultStatus;
const NOTE = { idNote: 5, numeroPiece: 3105, nomPers: '', prenomPers: '' };

describe('a decision without an answer', () => {
  // A fresh error for each call, with status 0 as Angular reports a request that got no response.
  const lost = () => throwError(() => new HttpErrorResponse({ status: 0 }));
  const state = (etatNote: EtatNote) => of({ status: 'success', sData: { etatNote, numeroPiece: 3105 } });
  const controle = { isWaiting: vi.fn(), refuser: vi.fn(lost), valider: vi.fn(lost), verifierEtatNote: vi.fn() };
  const toast = { clearErrors: vi.fn(), error: vi.fn(), success: vi.fn() };
  let decisions: NoteDecisionService;

  beforeEach(() => {
    // Fake time moves on to the next timer by itself, so waits in the code under test take no real
    // time.
    vi.useFakeTimers().setTimerTickMode('nextTimerAsync');
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    vi.clearAllMocks();
    const dialogs = {
      // A reason that is not empty, without which `refuse` would stop before sending anything.
      askText: () => Promise.resolve('Twice'),
      confirm: () => Promise.resolve(true),
      during: (work: () => Promise<unknown>) => work(),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: ExpenseControleNotesService, useValue: controle },
        { provide: DialogService, useValue: dialogs },
        { provide: ToastService, useValue: toast },
        { provide: TranslateService, useValue: { translate: (key: string) => key } },
      ],
    });
    decisions = TestBed.inject(NoteDecisionService);
  });

  afterEach(() => vi.useRealTimers());

  // Columns after the title: whether the note still waits for this approver, its state, and the
  // status expected. `AuControle` appears twice with opposite results: with `isWaiting` true the
  // approval did not get through, with false it did and the note is with the next approver.
  it.each([
    ['still waits for the approver', true, AuControle, undefined],
    ['is approved', false, ValideControle, Success],
    ['goes on to the next approver', false, AuControle, Success],
    ['was refused by somebody else', false, RefuseControle, undefined],
  ])('approves a note that %s', async (_, isWaiting, etatNote, status) => {
    controle.isWaiting.mockReturnValue(of(isWaiting));
    controle.verifierEtatNote.mockReturnValue(state(etatNote));
    expect(await decisions.approve(NOTE)).toBe(status);
    expect(toast[status ? 'success' : 'error']).toHaveBeenCalledOnce();
  });

  it('is told at the next try when no question had one either', async () => {
    // The first read, made before the reason is asked, succeeds; later ones fail like the refusal
    // itself, so its outcome stays unknown.
    controle.verifierEtatNote.mockImplementation(lost).mockReturnValueOnce(state(AuControle));
    expect(await decisions.refuse(NOTE)).toBeUndefined();
    expect(toast.error).toHaveBeenCalledWith('sansReponse', undefined);

    // The state now shows the refusal that was in doubt, so the second try ends in success.
    controle.verifierEtatNote.mockReturnValue(state(RefuseControle));
    expect(await decisions.refuse(NOTE)).toBe(Success);
    expect(toast.success).toHaveBeenCalledWith('noteRefusee');
    // The one call is that of the first try: the second neither asks for a reason nor sends again.
    expect(controle.refuser).toHaveBeenCalledOnce();
  });
});
