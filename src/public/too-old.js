// Written for browsers of any age. Says what helps when the application has not started after a while.
(function () {
  // The keys are the two-letter language codes that the lookup below cuts from the browser's
  // language.
  var texts = {
    de: 'Der Browser dieses Geräts ist zu alt. Aktualisieren Sie „Android System WebView“ und Chrome, und starten Sie dann neu.',
    en: 'The browser of this device is too old. Update “Android System WebView” and Chrome, then start again.',
    es: 'El navegador de este dispositivo es demasiado antiguo. Actualice «Android System WebView» y Chrome, y vuelva a empezar.',
    fr: 'Le navigateur de cet appareil est trop ancien. Mettez à jour « Android System WebView » et Chrome, puis relancez.',
    it: 'Il browser di questo dispositivo è troppo vecchio. Aggiorni “Android System WebView” e Chrome, poi riavvii.',
    ja: 'この端末のブラウザーは古すぎます。「Android System WebView」と Chrome を更新してから、もう一度起動してください。',
    nl: 'De browser van dit apparaat is te oud. Werk ‘Android System WebView’ en Chrome bij en start opnieuw.',
    pl: 'Przeglądarka tego urządzenia jest zbyt stara. Zaktualizuj „Android System WebView” i Chrome, a potem uruchom ponownie.',
    pt: 'O navegador deste dispositivo é demasiado antigo. Atualize o “Android System WebView” e o Chrome e reinicie.',
    ru: 'Браузер этого устройства устарел. Обновите «Android System WebView» и Chrome, затем запустите приложение снова.',
    tr: 'Bu cihazın tarayıcısı çok eski. “Android System WebView” ve Chrome’u güncelleyip yeniden başlatın.',
    zh: '此设备的浏览器版本过旧。请更新“Android System WebView”和 Chrome，然后重新启动。',
  };
  // Eight seconds, counted from when this script runs. Plain `var` and `function` matter here:
  // syntax that an old browser cannot parse would keep the whole script from running.
  setTimeout(function () {
    var waiting = document.querySelector('.launch span');
    // The start screen is gone, so the application has taken its place and there is nothing to
    // say.
    if (!waiting) return;
    // `de-AT` is cut to `de`; a language without a text, such as `sv`, gets the English one.
    waiting.textContent = texts[navigator.language.slice(0, 2)] || texts.en;
    waiting.setAttribute('style', 'max-width: 320px; text-align: center');
    // The phone's own start picture lies over the page until it is told to go.
    if (window.Capacitor && window.Capacitor.nativePromise) window.Capacitor.nativePromise('SplashScreen', 'hide', {});
  }, 8000);
})();
