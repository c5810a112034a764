import type { TextKey } from '@app/core/texts/text-key';
import type { TranslateService } from '@app/core/texts/translate.service';

/** For keys that the back-end names: nothing stands for one that has no text. */
export function knownText(translate: TranslateService, key: TextKey = ''): string {
  const text = translate.translate(key);
  return text === key ? '' : text;
}
