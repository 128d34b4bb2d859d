import type { Locale } from '../catalogue/texts';
import { arabic } from './arabic';
import { english, type Labels } from './english';
import { french } from './french';
import { german } from './german';
import { japanese } from './japanese';

/** The labels of each language. Labels without a translation are in English. */
export const labels: Record<Locale, Labels> = {
  en_US: english,
  de_DE: { ...english, ...german },
  fr_FR: { ...english, ...french },
  ar_AE: { ...english, ...arabic },
  ja_JP: { ...english, ...japanese },
};
