/*
 * Checks which requests the announcement service sends and when, with the HTTP back-end and the
 * modal service replaced by doubles. The first two tests answer the list, then the details, and
 * then close entries of `shown`, with settled() in between so that the service can go on.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { ContextService } from '@app/core/context/context.service';
import { TO_BACK_END } from '@app/core/http/api.service';
import { ModalService } from '@app/core/overlays/modal.service';
import type { User } from '@app/core/session/user';
import { PushInfoService } from './push-info.service';

const LIST = '/api/pushinfo/aafficher';
const detail = (id: number) => `https://news.example/infos/detailedpelorin/${id}`;
/**
 * The timer fires after the pending promise callbacks, so the service has reached its next request
 * or modal by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

describe('PushInfoService', () => {
  let http: HttpTestingController;
  let push: PushInfoService;
  let idUser: number;
  /** The announcements on screen, with the way to close each. */
  let shown: { id: number; close: (data?: unknown) => void }[];

  beforeEach(() => {
    idUser = 1;
    shown = [];
    // Stays pending until the test calls close; closing without data gives { data: undefined },
    // which the service reports as null.
    const open = (_screen: string, { value }: { value: { infosDetaillee: { id: number } } }) =>
      new Promise((resolve) => {
        shown.push({ id: value.infosDetaillee.id, close: (data) => resolve({ data }) });
      });
    const getUser = () => ({ userUsed: { id: idUser }, appSettings: { pushInfoUri: 'https://news.example/' } }) as User;
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        { provide: ContextService, useValue: { getUser } },
        { provide: ModalService, useValue: { open } },
      ],
    });
    http = TestBed.inject(HttpTestingController);
    push = TestBed.inject(PushInfoService);
  });

  const list = (...ids: number[]) => http.expectOne(LIST).flush({ token: 'key', infos: ids.map((id) => ({ id })) });

  it('shows announcements as they arrive and reports them once all are closed, in that order', async () => {
    void push.checkPushInfo();
    list(1, 2, 3);
    await settled();
    // Details arrive as 3, 1, 2 although the list says 1, 2, 3, so shown[0] is announcement 3 and
    // shown[2] is 2.
    for (const id of [3, 1, 2]) {
      const call = http.expectOne(detail(id));
      expect(call.request.headers.get('Authorization')).toBe('Bearer key');
      expect(call.request.withCredentials).toBe(false);
      expect(call.request.context.get(TO_BACK_END)).toBe(false);
      call.flush({ id });
      await settled();
    }
    expect(shown.map(({ id }) => id)).toEqual([3, 1, 2]);

    // The application comes back from the background meanwhile.
    void push.checkPushInfo();

    shown[2]!.close({ item1: 2, item2: true });
    shown[1]!.close();
    await settled();
    // Two of three are closed: the report waits for as many entries as the list has.
    http.expectNone('/api/pushinfo/majinfos/');
    shown[0]!.close({ item1: 3, item2: false });
    await settled();
    const report = http.expectOne('/api/pushinfo/majinfos/');
    // Entries follow the order of closing: 2, then 1 without data, then 3.
    expect(report.request.body).toEqual([{ item1: 2, item2: true }, null, { item1: 3, item2: false }]);
    http.verify();
  });

  it('reports nothing when one announcement could not be shown', async () => {
    void push.checkPushInfo();
    list(1, 2);
    await settled();
    http.expectOne(detail(1)).flush({ id: 1 });
    // A failed detail adds no entry, so the count stops at 1 of 2 and no report goes out.
    http.expectOne(detail(2)).flush(null, { status: 503, statusText: 'down' });
    await settled();
    shown[0]!.close({ item1: 1, item2: false });
    await settled();
    http.verify();
  });

  it('asks once for each person worked for, and again after a log-out', () => {
    void push.checkPushInfo();
    http.expectOne(LIST).flush(null, { status: 500, statusText: 'failed' });
    void push.checkPushInfo();
    // The user is marked before the answer comes, so even a failed request uses up his one call.
    http.expectNone(LIST);
    idUser = 2;
    void push.checkPushInfo();
    http.expectOne(LIST);
    push.clearPush();
    void push.checkPushInfo();
    http.expectOne(LIST);
  });
});
