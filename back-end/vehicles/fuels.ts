import english from '../../src/assets/texts/en.json' with { type: 'json' };
import french from '../../src/assets/texts/fr.json' with { type: 'json' };

/** The texts of the fuels in the order of their numbers, of which there is no 1. */
const KEYS = (
  '1873 - 1874 1875 1876 1954 2264 2265 2485 3154 3155 3156 3157 3158 3159 3160 3161 3162 3163 3164 3165 ' +
  '3699 3700 3701 6564 6565 6566 6567 6568 6569 6570 6571 6572 6573 6574 6575'
).split(' ');

export function fuelName(id: number, language: string): string {
  const texts: Record<string, string | undefined> = language.startsWith('fr') ? french : english;
  return texts[KEYS[id] ?? ''] ?? '';
}
