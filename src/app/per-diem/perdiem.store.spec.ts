/*
 * Tests the store of the per diem against a faked service, with toasts, texts and the covering of
 * the page replaced as well. setUp gives a store whose service returns one saved per diem and one
 * fixed answer to every change, together with the spies. The id passed to load decides the path: 0
 * shows the saved per diem as it came, 7 has it computed on the way.
 */
import { TestBed } from '@angular/core/testing';
import { of } from 'rxjs';
import { ActionService } from '@app/core/overlays/action.service';
import { ToastService } from '@app/core/overlays/toast.service';
import { TranslateService } from '@app/core/texts/translate.service';
import {
  type ReponsePerdiem,
  ReglePerdiemAT,
  type SaisiePerdiem,
  TypeDeplacementPerdiem,
  TypePerDiem,
} from '@app/domain/per-diem/per-diem.records';
import { PerdiemService } from '@app/domain/per-diem/perdiem.service';
import { PerdiemStore } from './perdiem.store';
import { sampleTrip, zone } from './rules/sample-perdiem';

const ATLANTIS = zone('Atlantis', 40, 20);
/**
 * The total tells where a per diem comes from: 0 or 48 was saved, 51 was computed by the back-end.
 */
const austrian = (totalPerdiem: number): SaisiePerdiem => ({
  ...sampleTrip(['2026-03-02T08:00', '2026-03-03T18:00'], [{}, {}], { to: ATLANTIS, type: TypePerDiem.Autrichien }),
  regle: ReglePerdiemAT.JoursCalendaires,
  totalPerdiem,
});

function setUp(saved: SaisiePerdiem, answer: ReponsePerdiem) {
  const errors = vi.fn();
  const uncovering = vi.fn();
  const change = vi.fn(() => of(answer));
  TestBed.configureTestingModule({
    providers: [
      PerdiemStore,
      {
        provide: ActionService,
        useValue: {
          // Calls uncovering when the work is done but before run resolves, which is when a user
          // could touch the page again.
          run: async (work: () => Promise<unknown>) => {
            const result = await work();
            uncovering();
            return result;
          },
        },
      },
      { provide: PerdiemService, useValue: { getPerdiem: () => of({ success: true, data: saved }), change } },
      { provide: ToastService, useValue: { errors } },
      {
        provide: TranslateService,
        useValue: { translate: (key: string, ...args: string[]) => (key === 'known' ? `Known: ${args.join()}` : key) },
      },
    ],
  });
  return { change, errors, store: TestBed.inject(PerdiemStore), uncovering };
}

describe('a per diem in entry', () => {
  it('is computed as soon as it is opened again, but not while it is new', async () => {
    const { change, store } = setUp(austrian(0), { success: true, data: austrian(51) });
    await store.load(1, 0);
    expect([store.perdiem()!.totalPerdiem, store.isComputed(), change.mock.calls.length]).toEqual([0, false, 0]);
    await store.load(1, 7);
    expect([store.perdiem()!.totalPerdiem, store.isComputed()]).toEqual([51, true]);
  });

  it('opens all the same when it can no longer be computed', async () => {
    // The refusal makes accepted throw inside computedAnew, which falls back to the saved per
    // diem: hence 48, no mark as computed and no toast.
    const { errors, store } = setUp(austrian(48), { success: false, data: [{ description: 'Known', datas: [] }] });
    await store.load(1, 7);
    expect([store.perdiem()!.totalPerdiem, store.isComputed()]).toEqual([48, false]);
    expect(errors).not.toHaveBeenCalled();
  });

  it('keeps what is changed while the veil goes', async () => {
    const { store, uncovering } = setUp(austrian(0), { success: true, data: austrian(51) });
    await store.load(1, 0);
    // Has to follow load, which overwrites the remark with that of the loaded per diem.
    store.remark.set('Fair');
    // This edit comes after send has put the answer into the store, so it lands on the new per
    // diem and takes back isComputed. If the answer were written only after run had returned, it
    // would wipe the edit out.
    uncovering.mockImplementation(() => store.editDay(1, { deductionMidi: true }));
    await store.compute();
    expect(store.perdiem()!.lignesJourPerdiem[1]!.deductionMidi).toBe(true);
    expect(store.isComputed()).toBe(false);
  });

  it('stays as it is when a change is refused, and says why', async () => {
    // The first description becomes the key 'known' once its first letter is lowered, and takes
    // the datas as arguments. The second has no translation, so it is shown as it came, with its
    // capital letter.
    const reasons = [
      { description: 'Known', datas: ['3 March'] },
      { description: 'The month is closed.', datas: [] },
    ];
    const { errors, store } = setUp(austrian(48), { success: false, data: reasons });
    await store.load(1, 0);
    await store.setType(TypeDeplacementPerdiem.MultiTrip);
    expect(store.perdiem()!.typeDeplacementField.value).toBe(TypeDeplacementPerdiem.RoundTrip);
    expect(errors).toHaveBeenCalledWith(['Known: 3 March', 'The month is closed.'], expect.any(Number));
  });
});
