import {
  DEFAULT_NORMALIZE_OPTIONS,
  IU_NORMALIZE_OPTIONS,
} from '../../../libraries/ConsentManager/vocabulary';
import type { AdTagParameters } from '../../../platform/player/contract';

type NormalizeOptions = Partial<Record<keyof typeof IU_NORMALIZE_OPTIONS, boolean>>;

const normalizers: [keyof NormalizeOptions, (text: string) => string][] = [
  ['toLowerCase', (text) => text.toLowerCase()],
  ['removeAccents', (text) => text.normalize('NFD').replace(/[\u0300-\u036f]/g, '')],
  ['removeWhitespace', (text) => text.replace(/\s/g, '')],
  ['removeNonEnglishCharacters', (text) => text.replace(/[^a-z]/gi, '')],
];

export const normalizeString = (text: string, options: NormalizeOptions): string =>
  normalizers.reduce(
    (result, [name, normalize]) => (options[name] ? normalize(result) : result),
    text,
  );

const clean = (text: string) => normalizeString(text, DEFAULT_NORMALIZE_OPTIONS);

/**
 * Index of the neighbourhood ("primetime") in an ad unit such as "/21/corvane/vod/androidtv/primetime",
 * split at its slashes. The neighbourhood may only contain letters.
 */
const NEIGHBOURHOOD_INDEX = 5;

export const sanitizeInventoryUnit = (unit: string): string =>
  clean(unit)
    .split('/')
    .map((level, index) =>
      index === NEIGHBOURHOOD_INDEX ? normalizeString(level, IU_NORMALIZE_OPTIONS) : level,
    )
    .join('/')
    .replace(/\/+$/, '');

/**
 * Converts the values of "key=value" pairs to lower case, and removes accents and spaces from them. The
 * keys must not change: the advertising service defines them.
 */
const sanitizePairs = (pairs: string): string =>
  pairs
    .split('&')
    .map((pair) => {
      const [key, value = ''] = pair.split('=');
      return `${key}=${clean(value)}`;
    })
    .join('&');

const cleaners: Partial<Record<string, (text: string) => string>> = {
  iu: sanitizeInventoryUnit,
  cust_params: sanitizePairs,
};

/**
 * Converts the values of the parameters to lower case and removes accents and spaces, as the
 * advertising service requires.
 */
export const sanitizeAdTagParameters = (parameters: AdTagParameters): AdTagParameters =>
  Object.fromEntries(
    Object.entries(parameters).map(([name, text]) => [name, (cleaners[name] ?? clean)(text)]),
  ) as Record<keyof AdTagParameters, string>;
