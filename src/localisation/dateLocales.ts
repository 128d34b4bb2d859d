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

/**
 * Returns the id of a locale that both date libraries support. If they don't support its region,
 * returns the id of its language.
 */
function findSupported(locale: string): string | undefined {
  const id = locale.replace('_', '-').toLowerCase();
  const language = id.replace(/-.*/, '');
  return [id, language].find((candidate) => SUPPORTED_LOCALES.includes(candidate));
}

/**
 * Returns the id that a date library uses for a locale such as "fr_FR". Returns that of English if the
 * locale isn't supported.
 */
export function getLibLocale(locale: string, library: keyof typeof libraries): string {
  const { ids, fallback } = libraries[library];
  return ids[findSupported(locale) ?? ''] ?? fallback;
}
export const getTokenLibLocale = (locale = getLocale()) => getLibLocale(locale, 'token');
/**
 * Returns the id that date-fns uses for a locale.
 * @public For calls to date-fns that pass a locale.
 */
export const getPatternLibLocale = (locale = getLocale()) => getLibLocale(locale, 'pattern');

interface TokenLibLocale extends ILocale {
  meridiem?: (hour: number, minute: number, isLowercase: boolean) => string;
}

/** The date-fns data of the current locale. */
export let patternLibLocaleObject: Locale | undefined;
/**
 * The dayjs data of the locale that was loaded last. Not changed by "en_US", because dayjs contains
 * English.
 * @public For the names of months and weekdays.
 */
export let tokenLibLocaleObject: TokenLibLocale | undefined;

/**
 * Makes noon an afternoon hour. The dayjs data of some languages, such as Arabic and Khmer, counts noon
 * as a morning hour.
 */
function correctNoon(data: TokenLibLocale) {
  const { meridiem } = data;
  if (!meridiem || meridiem(12, 0, false) !== meridiem(0, 0, false)) return;
  data.meridiem = (hour, ...rest) => meridiem(hour === 12 ? 13 : hour, ...rest);
}

let latestId: string | undefined;

/**
 * Formats all dates in the language of this locale from now on. If several locales are requested at the
 * same time, the latest one is applied.
 */
export async function loadLocale(locale: string): Promise<void> {
  const id = findSupported(locale);
  latestId = id;
  if (id === 'en-us') {
    patternLibLocaleObject = enUS;
  } else if (id) {
    const { dateLocaleData } = await import('./dateLocaleData');
    const [token, pattern] = await dateLocaleData[id as keyof typeof dateLocaleData]();
    if (latestId !== id) return;
    correctNoon(token.default);
    tokenLibLocaleObject = token.default;
    [patternLibLocaleObject] = Object.values(pattern);
  }
  setDefaultOptions({ locale: patternLibLocaleObject });
  dayjs.locale(getTokenLibLocale(locale));
}
