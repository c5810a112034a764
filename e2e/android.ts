/*
 * Makes a browser page pass for the Android application by putting Capacitor's bridge on window
 * before the scripts of the page run. For that, becomeAndroid has to be called before the page is
 * opened. The application reaches the plugins through nativePromise and registers listeners
 * through nativeCallback, while a test reaches the same state through window.phone, as openWith
 * does. Listeners and files start anew with each document, whereas the secure storage lies in
 * localStorage and outlives a reload.
 */
import type { Page } from '@playwright/test';

interface Phone {
  /** Tells the application something, also when it only listens later. */
  tell: (event: string, data: object) => void;
  files: Record<string, string>;
  /** The addresses of those that the user chooses from his library. */
  photos: string[];
  statusBar: Record<string, unknown>;
}

declare global {
  interface Window {
    phone: Phone;
  }
}

/** What the shell around the pages does when another application opens it with an address, running already or not. */
export const openWith = (page: Page, url: string, content?: Buffer) =>
  page.evaluate(
    ([address, file]) => {
      window.phone.tell('appStateChange', { isActive: false });
      // The file is stored before the address is told, because a listener may read it at once. It
      // travels as base64 text, since a Buffer does not reach the page as such.
      window.phone.files[address] = file;
      window.phone.tell('appUrlOpen', { url: address });
      window.phone.tell('appStateChange', { isActive: true });
    },
    [url, content?.toString('base64') ?? ''] as const,
  );

/** Turns the browser into an Android phone. What is not here works as in a browser. A link may start the application. */
export const becomeAndroid = (page: Page, link?: string) =>
  page.addInitScript((opened) => {
    const listeners: Record<string, (data: object) => void> = {};
    const files: Phone['files'] = {};
    const photos: Phone['photos'] = [];
    const statusBar: Phone['statusBar'] = {};
    window.phone = { files, photos, statusBar, tell: (event, data) => listeners[event]?.(data) };

    /** Small enough for the box, as the phone does it. */
    async function fitInto(photo: string, width: number, height: number) {
      const image = await createImageBitmap(await (await fetch(photo)).blob());
      // The 1 keeps small photos from being enlarged. A photo of 4000 by 3000 in a box of 1000 by
      // 1000 gets the smaller of 0.25 and 0.33 and becomes 1000 by 750.
      const scale = Math.min(1, width / image.width, height / image.height);
      const canvas = new OffscreenCanvas(image.width * scale, image.height * scale);
      canvas.getContext('2d')!.drawImage(image, 0, 0, canvas.width, canvas.height);
      const blob = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.75 });
      return { webPath: URL.createObjectURL(blob), format: 'jpeg' };
    }

    type Options = Record<string, string>;
    const remember = (options: Options) => void Object.assign(statusBar, options);
    const nothing = () => undefined;
    const pickImages = async ({ width, height }: Options) => ({
      photos: await Promise.all(photos.map((photo) => fitInto(photo, Number(width), Number(height)))),
    });
    // Both the announced PluginHeaders and the calls of nativePromise are served from this table,
    // so a new method needs no second entry.
    const plugins: Record<string, Record<string, (options: Options) => unknown>> = {
      Camera: { pickImages },
      Filesystem: { readFile: ({ path = '' }) => ({ data: files[path] }) },
      Keyboard: { hide: nothing, addListener: nothing },
      PushNotifications: { checkPermissions: () => ({ receive: 'denied' }) },
      SecureStorage: {
        internalGetItem: ({ prefixedKey = '' }) => ({ data: localStorage.getItem(prefixedKey) }),
        internalSetItem: ({ prefixedKey = '', data = '' }) => localStorage.setItem(prefixedKey, data),
        internalRemoveItem: ({ prefixedKey = '' }) => localStorage.removeItem(prefixedKey),
        internalGetPrefixedKeys: () => ({ keys: Object.keys(localStorage) }),
      },
      SplashScreen: { show: nothing, hide: nothing },
      SystemBars: { setStyle: remember },
    };
    Object.assign(window, {
      CapacitorCustomPlatform: { name: 'android' },
      Capacitor: {
        PluginHeaders: [
          { name: 'App', methods: [{ name: 'addListener' }] },
          ...Object.entries(plugins).map(([name, methods]) => ({
            name,
            methods: [
              ...Object.keys(methods).map((method) => ({ name: method, rtype: 'promise' })),
              ...(name === 'PushNotifications' ? [{ name: 'addListener' }] : []),
            ],
          })),
        ],
        nativePromise: (plugin: string, method: string, options: Options) =>
          Promise.resolve(plugins[plugin]![method]!(options)),
        nativeCallback: (
          _plugin: string,
          _method: string,
          { eventName }: { eventName: string },
          listener: (data: object) => void,
        ) => {
          // One listener is kept for each event; registering again under the same name replaces
          // it.
          listeners[eventName] = listener;
          // The timer lets the registering code finish before the link is told.
          if (opened && eventName === 'appUrlOpen') setTimeout(() => listener({ url: opened }));
        },
      },
    });
  }, link);
