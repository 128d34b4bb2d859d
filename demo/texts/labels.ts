/*
 * Collects the labels of every locale. The `Labels` type makes a translation without one of the
 * English keys a type error.
 */
import type { Locale } from '../catalogue/texts';
import { arabic } from './arabic';
import { english, type Labels } from './english';
import { french } from './french';
import { german } from './german';
import { japanese } from './japanese';

export const labels: Record<Locale, Labels> = {
  en_US: english,
  de_DE: german,
  fr_FR: french,
  ar_AE: arabic,
  ja_JP: japanese,
};
