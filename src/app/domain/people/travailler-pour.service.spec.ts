import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/nav-controller';
import { ContextService } from '@app/core/context/context.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { ToastService } from '@app/core/overlays/toast.service';
import type { User } from '@app/core/session/user';
import { TravaillerPourService } from './travailler-pour.service';

const settled = () => new Promise((resolve) => setTimeout(resolve));

const opened: string[] = [];
const errors: string[] = [];

beforeEach(() => {
  opened.length = errors.length = 0;
  TestBed.configureTestingModule({
    providers: [
      provideHttpClient(),
      provideHttpClientTesting(),
      { provide: DialogService, useValue: { during: (work: () => Promise<unknown>) => work() } },
      { provide: ModalService, useValue: {} },
      { provide: NavController, useValue: { navigateRoot: (path: string) => opened.push(path) } },
      { provide: ToastService, useValue: { clearErrors: () => undefined, error: (text: string) => errors.push(text) } },
    ],
  });
});

it('tells why he may not work for somebody, and leaves the page as it is', async () => {
  const switching = TestBed.inject(TravaillerPourService).switchToTravaillerpour(3);
  TestBed.inject(HttpTestingController)
    .expectOne('/api/app/switchto/3')
    .flush({ success: false, data: 'Somebody else is working on this record.' });
  expect(await switching).toBe(false);
  expect(errors).toEqual(['Somebody else is working on this record.']);
  expect(opened).toEqual([]);
});

it.each([
  ['himself', 1, 0],
  ['a colleague', 4, 4],
])('goes back to working for %s when the new user cannot be read', async (_case, idUsed, goesBackTo) => {
  const http = TestBed.inject(HttpTestingController);
  const context = TestBed.inject(ContextService);
  const user = { userLog: { id: 1 }, userUsed: { id: idUsed } } as User;
  context.set({ user });

  const switching = TestBed.inject(TravaillerPourService).switchToTravaillerpour(3);
  http.expectOne('/api/app/switchto/3').flush({ success: true });
  await settled();
  http.expectOne('/api/users/me').flush(null, { status: 500, statusText: 'failed' });
  await settled();
  http.expectOne(`/api/app/switchto/${goesBackTo}`).flush({ success: true });
  await switching;

  expect(context.getUser()).toBe(user);
  expect(errors).toEqual(['errHappen']);
  expect(opened).toEqual([]);
});
