/*
 * Runs AvisService on a storage that is a single variable and on dialogs that merely record what
 * they are told to show. One test feeds stored counters in and looks at when the question is due.
 * The other goes through three submissions, opens the question and presses its buttons to see what
 * they leave in storage.
 */
import { TestBed } from '@angular/core/testing';
import type { AlertButton, AlertOptions } from '@ionic/angular';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { StorageService } from '@app/core/storage/storage.service';
import { AvisService } from './avis.service';

describe('AvisService', () => {
  let stored: string | null;
  let asked: AlertOptions[];
  let storedWhenAsked: string | null;
  let avis: AvisService;

  beforeEach(() => {
    stored = null;
    asked = [];
    const alert = (options: AlertOptions) => {
      // Kept at the moment the alert opens, which shows whether the counter was written before it.
      storedWhenAsked = stored;
      asked.push(options);
      return Promise.resolve(undefined);
    };
    const storage = {
      get: () => Promise.resolve(stored),
      // The assignment runs at once, so the effect of a handler can be read without waiting for
      // it.
      set: (_key: string, value: string) => Promise.resolve(void (stored = value)),
    };
    TestBed.configureTestingModule({
      providers: [
        { provide: StorageService, useValue: storage },
        { provide: DialogService, useValue: { alert, confirm: () => Promise.resolve(false) } },
        { provide: ModalService, useValue: {} },
      ],
    });
    avis = TestBed.inject(AvisService);
  });

  // The last row has no "present": undefined is not false, so even a count of 5 is not due.
  it.each([
    [null, false],
    ['{"count":2,"present":false}', false],
    ['{"count":3,"present":false}', true],
    ['{"count":5,"present":true}', false],
    ['{"count":5}', false],
  ])('with %s the question is due: %s', async (counter, due) => {
    stored = counter;
    expect(avis.isDue(await avis.getAvisRemiseWkf())).toBe(due);
  });

  it('counts as asked before the question shows, and only "not now" starts again', async () => {
    for (let note = 0; note < 3; note++) await avis.incrementeRemiseWkf();
    await avis.presenteAlertHomeAvis();
    expect(storedWhenAsked).toBe('{"count":3,"present":true}');

    const [yes, no, later] = asked[0]!.buttons as AlertButton[];
    // Yes and no go on to further dialogs, but must leave the mark as it is.
    void yes!.handler!(undefined);
    void no!.handler!(undefined);
    expect(stored).toBe('{"count":3,"present":true}');
    void later!.handler!(undefined);
    expect(stored).toBe('{"count":0,"present":false}');
  });
});
