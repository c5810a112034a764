/*
 * Tests how screens are opened, queued and closed, with one fake controller in place of both of
 * the toolkit's. The fake displays nothing: it records each screen it creates in shown, with the
 * means to answer it, while standing decides when a screen counts as risen. Because modals and
 * popovers report into the same list, the tests can follow the order between them.
 */
import { Component, type Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ModalController } from '@ionic/angular/modal-controller';
import { PopoverController } from '@ionic/angular/popover-controller';
import { modalKey } from './modal-key';
import { ModalService } from './modal.service';
import { OpenOverlaysService } from './open-overlays.service';
import { OwnWindow } from './own-window';
import { PopoverService } from './popover.service';
import { SCREENS } from './screens';

@Component({ template: '' })
class Screen {}

const key = modalKey<{ id: number }, string>('key');

/** The screens on their way or shown, and the way to close each. */
let standing: Promise<void>;
let shown: { id?: number; close: (data: string) => void; own: OwnWindow }[];

const controller = {
  create: ({ componentProps, injector }: { componentProps: { id?: number }; injector: Injector }) => {
    let close!: (data: string) => void;
    const closing = new Promise((resolve) => (close = (data) => resolve({ data, role: 'select' })));
    const dismiss = (data: string) => Promise.resolve(close(data));
    // The opener sets the overlay of own only after create has resolved, so the object itself is
    // kept here: its overlay is still undefined.
    shown.push({ id: componentProps.id, close, own: injector.get(OwnWindow) });
    return Promise.resolve({ dismiss, present: () => standing, onDidDismiss: () => closing });
  },
};

// The queue lives at module level in the opener and outlasts a test, so standing must settle in
// the end, or the screens of the following tests would wait.
beforeEach(() => {
  shown = [];
  standing = Promise.resolve();
  TestBed.configureTestingModule({
    providers: [
      { provide: ModalController, useValue: controller },
      { provide: PopoverController, useValue: controller },
      { provide: SCREENS, useValue: { key: () => Promise.resolve(Screen) } },
    ],
  });
});

it.each([ModalService, PopoverService])('opens one screen for two quick taps, whatever opens it', async (service) => {
  const screens = TestBed.inject<ModalService | PopoverService>(service);
  const named = [screens.open(key, { id: 1 }), screens.open(key, { id: 1 })];
  // A key is told by its name and a component by its class, so the two pairs do not block each
  // other and two screens remain.
  const own = [screens.show(Screen), screens.show(Screen)];
  expect([await named[1], await own[1]]).toEqual([{ role: 'cancel' }, { role: 'cancel' }]);
  await vi.waitFor(() => expect(shown).toHaveLength(2));
  for (const { close } of shown) close('chosen');
  expect([await named[0], await own[0]]).toEqual(Array(2).fill({ data: 'chosen', role: 'select' }));

  // Once it is there, the next tap counts.
  void screens.open(key, { id: 2 });
  await vi.waitFor(() => expect(shown).toHaveLength(3));
});

it('shows each of several that come together, with its own answer', async () => {
  const modals = TestBed.inject(ModalService);
  const closing = [1, 2].map((id) => modals.open(key, { id }, { several: true }));
  await vi.waitFor(() => expect(shown).toHaveLength(2));
  // Closed last to first, so that answers matched by the order of closing would come out swapped.
  for (const { id, close } of [...shown].reverse()) close(`answer ${id}`);
  expect((await Promise.all(closing)).map(({ data }) => data)).toEqual(['answer 1', 'answer 2']);
});

it('lets one rise after the other, whatever opens them, and goes on after one that fails', async () => {
  let stand!: () => void;
  standing = new Promise((resolve) => (stand = resolve));
  const [modals, popovers] = [TestBed.inject(ModalService), TestBed.inject(PopoverService)];
  void modals.open(key, { id: 1 });
  popovers.open(key, { id: 2 }).catch(() => undefined);
  // A turn of the event loop gives the second screen time to rise too early, if nothing held it
  // back.
  await new Promise((resolve) => setTimeout(resolve));
  expect(shown.map(({ id }) => id)).toEqual([1]);
  // The first screen already waits on the old promise; the second reads standing when it is
  // presented, and so fails.
  standing = Promise.reject(new Error('gone'));
  standing.catch(() => undefined);
  stand();
  await vi.waitFor(() => expect(shown).toHaveLength(2));
  standing = Promise.resolve();
  void modals.open(key, { id: 3 });
  await vi.waitFor(() => expect(shown.map(({ id }) => id)).toEqual([1, 2, 3]));
});

it.each([
  ['a choice', {}, false],
  ['the lock', { backdropDismiss: false }, true],
  ['an announcement', { several: true }, true],
])('%s still on its way when another page comes: shown there after all: %s', async (_, look, isShown) => {
  const closing = TestBed.inject(ModalService).open(key, { id: 1 }, look);
  // By now open has run up to its first await and noted closings, so this call falls while the
  // screen is still loading.
  TestBed.inject(OpenOverlaysService).closeAll();
  if (isShown) await vi.waitFor(() => expect(shown).toHaveLength(1));
  else expect([await closing, shown]).toEqual([{ role: 'cancel' }, []]);
});

it('lets a screen close itself, whatever lies on top of it', async () => {
  const modals = TestBed.inject(ModalService);
  const lower = modals.open(key, { id: 1 });
  const upper = vi.fn();
  void modals.show(Screen).then(upper);
  await vi.waitFor(() => expect(shown).toHaveLength(2));
  await shown.find(({ id }) => id === 1)!.own.close('done');
  expect((await lower).data).toBe('done');
  expect(upper).not.toHaveBeenCalled();
});
