/*
 * Checks the permission rules at two levels. The first table runs PermissionsService against a
 * made-up phone and looks at its answer and at whether the user is sent a message. The second runs
 * the real PhonePermissionsService against a replaced `navigator.permissions`.
 */
import { TestBed } from '@angular/core/testing';
import { PermissionsService, TypePermission } from './permissions.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TranslateService } from '@app/core/texts/translate.service';
import { DeviceService } from '@app/phone/device.service';
import { type PermissionAnswer, PhonePermissionsService } from '@app/phone/permissions.service';

const { camera, photos, file } = TypePermission;

describe('permissions on a phone', () => {
  // On Android 13 photos go on despite `denied`, as the phone is not asked, while the camera still
  // is. `prompt-with-rationale` stops the feature without a message, because the user can be asked
  // again. `limited` is not `granted`, so the phone is asked, and the same answer then lets the
  // feature go on.
  it.each<[string, number, TypePermission, PermissionAnswer, PermissionAnswer | Error, boolean, boolean]>([
    // platform, version, feature, state, answer; may go on, is told about the settings
    ['android', 13, photos, 'denied', 'denied', true, false],
    ['android', 14, file, 'prompt', 'denied', true, false],
    ['android', 13, camera, 'prompt', 'denied', false, true],
    ['android', 12, photos, 'granted', 'denied', true, false],
    ['android', 12, photos, 'prompt', 'prompt-with-rationale', false, false],
    ['android', 12, file, 'prompt', 'granted', true, false],
    ['ios', 17, photos, 'limited', 'limited', true, false],
    ['ios', 17, photos, 'prompt', 'denied', false, true],
    ['ios', 17, camera, 'prompt', new Error('no camera'), false, false],
  ])('%s %i, feature %i, %s then %s', async (platform, version, feature, state, answer, goesOn, told) => {
    // Answering `cancel` keeps the service from opening the phone's settings.
    const alert = vi.fn(() => Promise.resolve('cancel'));
    const ask = () => (answer instanceof Error ? Promise.reject(answer) : Promise.resolve(answer));
    TestBed.configureTestingModule({
      providers: [
        { provide: DeviceService, useValue: { platform, osVersion: () => Promise.resolve(version) } },
        { provide: PhonePermissionsService, useValue: { state: () => Promise.resolve(state), ask } },
        { provide: DialogService, useValue: { alert } },
        { provide: TranslateService, useValue: { translate: (key: string) => key } },
      ],
    });
    expect(await TestBed.inject(PermissionsService).check(feature, 'droitStockage')).toBe(goesOn);
    // check() does not wait for the message, but calls the dialog before it returns, so the count
    // is already final here.
    expect(alert).toHaveBeenCalledTimes(told ? 1 : 0);
  });
});

describe('permissions in a browser', () => {
  // Without a query the property itself is undefined, as in a browser that lacks it. It must stay
  // configurable, or the next case could not define it again.
  const browser = (query?: () => Promise<{ state: string }>) =>
    Object.defineProperty(navigator, 'permissions', { value: query && { query }, configurable: true });
  afterEach(() => browser());

  // Only a clear `denied` holds the camera back; an open question, a failing query or none at all
  // counts as `granted`, so that the browser can ask by itself.
  it.each([
    ['undecided', () => Promise.resolve({ state: 'prompt' }), 'granted'],
    ['barred', () => Promise.resolve({ state: 'denied' }), 'denied'],
    ['unknown to the browser', () => Promise.reject(new TypeError('camera')), 'granted'],
    ['without a way to tell', undefined, 'granted'],
  ])('lets the browser ask for a camera that is %s', async (_, query, expected) => {
    browser(query);
    const phone = TestBed.inject(PhonePermissionsService);
    expect(await phone.state('camera')).toBe(expected);
    expect(await phone.ask('camera')).toBe(expected);
    // Files are granted even in the case where the camera is barred.
    expect(await phone.ask('files')).toBe('granted');
  });
});
