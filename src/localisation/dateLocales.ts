import type { Locale } from 'date-fns';
import { enUS } from 'date-fns/locale/en-US';
import { setDefaultOptions } from 'date-fns/setDefaultOptions';
import { PATTERN_LIB_LOCALES, SUPPORTED_LOCALES, TOKEN_LIB_LOCALES } from './dateLocaleIds';
import { dayjs } from './dayjs';
import { getLocale } from './locales';

const libraries = {
  token: { ids: TOKEN_LIB_LOCALES, fallback: 'en' },
  pattern: { ids: PATTERN_LIB_LOCALES, fallback: 'en-us' },
};

/** The locale itself or, where the libraries don't know its region, its language. */
function findSupported(locale: string): string | undefined {
  const id = locale.replace('_', '-').toLowerCase();
  const language = id.replace(/-.*/, '');
  return [id, language].find((candidate) => SUPPORTED_LOCALES.includes(candidate));
}

/** The name under which a date library knows a locale such as "fr_FR". */
export function getLibLocale(locale: string, library: keyof typeof libraries): string {
  const { ids, fallback } = libraries[library];
  return ids[findSupported(locale) ?? ''] ?? fallback;
}
export const getTokenLibLocale = (locale = getLocale()) => getLibLocale(locale, 'token');
/** @public For calls to the pattern library with a locale of their own. */
export const getPatternLibLocale = (locale = getLocale()) => getLibLocale(locale, 'pattern');

interface TokenLibLocale extends ILocale {
  meridiem?: (hour: number, minute: number, isLowercase: boolean) => string;
}

/** The data that was loaded last. */
export let patternLibLocaleObject: Locale | undefined;
/** @public The same of the other library, for months and weekdays without a date. */
export let tokenLibLocaleObject: TokenLibLocale | undefined;

/** Arabic and Khmer data calls the hour after noon a morning hour. */
function correctNoon(data: TokenLibLocale) {
  const { meridiem } = data;
  if (!meridiem || meridiem(12, 0, false) !== meridiem(0, 0, false)) return;
  data.meridiem = (hour, ...rest) => meridiem(hour === 12 ? 13 : hour, ...rest);
}

let asked: string | undefined;

/** Makes dates read in a locale's language. Of two calls at the same time the newer one decides. */
export async function loadLocale(locale: string): Promise<void> {
  const id = findSupported(locale);
  asked = id;
  if (id === 'en-us') {
    patternLibLocaleObject = enUS;
  } else if (id) {
    const { dateLocaleData } = await import('./dateLocaleData');
    const [token, pattern] = await dateLocaleData[id as keyof typeof dateLocaleData]();
    if (asked !== id) return;
    correctNoon(token.default);
    tokenLibLocaleObject = token.default;
    [patternLibLocaleObject] = Object.values(pattern);
  }
  setDefaultOptions({ locale: patternLibLocaleObject });
  dayjs.locale(getTokenLibLocale(locale));
}
