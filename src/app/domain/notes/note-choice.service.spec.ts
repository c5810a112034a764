import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { ExpenseSaisieNotesService } from './expense-saisie-notes.service';
import { NoteChoiceService } from './note-choice.service';

it.each([
  [{ takesOnly: true }, 0],
  [{ takesOnly: false }, 1],
])('with one note in entry and %j, the picker opens %d times', async (options, times) => {
  const note = { idNote: 4 };
  // Answers as if the user had picked that same note, so both rows expect an equal result and only
  // the number of openings tells them apart.
  const open = vi.fn().mockResolvedValue({ data: { note } });
  TestBed.configureTestingModule({
    providers: [
      { provide: DialogService, useValue: { during: (work: () => unknown) => work() } },
      { provide: ExpenseSaisieNotesService, useValue: { notes: () => of({ data: [note], pagination: {} }) } },
      { provide: ModalService, useValue: { open } },
      { provide: ToastService, useValue: { clearErrors: () => undefined } },
    ],
  });
  expect(await TestBed.inject(NoteChoiceService).choose(options)).toEqual(note);
  expect(open).toHaveBeenCalledTimes(times);
});
