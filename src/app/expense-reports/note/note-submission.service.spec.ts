import { TestBed } from '@angular/core/testing';
import { ContextService } from '@app/core/context/context.service';
import { ActionService } from '@app/core/overlays/action.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { WkfContext } from '@app/domain/approval/wkf-context';
import type { Frais } from '@app/domain/notes/frais.records';
import { NoteSubmissionService } from './note-submission.service';

// The second and third cases differ only in the user's setting, which shows that -10 is refused
// because of it. The last one shows that 0 does not count as negative.
it.each([
  { amounts: [], isFraisNegatifsForbidden: false, leadsTo: 'remiseAuCtrlImpSansFrais' },
  { amounts: [20, -10], isFraisNegatifsForbidden: true, leadsTo: 'montantNegatifRemiseWkfNote' },
  { amounts: [20, -10], isFraisNegatifsForbidden: false, leadsTo: 'submission of 12' },
  { amounts: [20, 0], isFraisNegatifsForbidden: true, leadsTo: 'submission of 12' },
])('expenses of $amounts lead to "$leadsTo"', async ({ amounts, isFraisNegatifsForbidden, leadsTo }) => {
  // Collects whatever the doubles are asked to do, in order.
  const did: string[] = [];
  // Takes any object as the double, so each one needs just the method that the service calls.
  const provide = (token: unknown, useValue: object) => ({ provide: token, useValue });
  TestBed.configureTestingModule({
    providers: [
      provide(ActionService, { run: (work: () => unknown) => work() }),
      provide(ContextService, { getUser: () => ({ isFraisNegatifsForbidden }) }),
      provide(DialogService, { alert: ({ message }: { message: string }) => did.push(message) }),
      provide(ToastService, { error: (text: string) => did.push(text) }),
      provide(TranslateService, { translate: (key: string) => key }),
      provide(WkfContext, { soumettreFromNote: (idNote: number) => did.push(`submission of ${idNote}`) }),
    ],
  });
  // The service reads nothing of an expense but this amount, hence the cast from a partial object.
  const frais = amounts.map((montant) => ({ montantRemboursableDevSaisie: { montant } }) as Frais);
  await TestBed.inject(NoteSubmissionService).submit(12, frais);
  // translate() returns its key, so messages can be compared by key. Comparing the whole array
  // also fails on a second effect.
  expect(did).toEqual([leadsTo]);
});
