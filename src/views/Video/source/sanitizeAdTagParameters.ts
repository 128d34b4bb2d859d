import {
  DEFAULT_NORMALIZE_OPTIONS,
  IU_NORMALIZE_OPTIONS,
} from '../../../libraries/ConsentManager/vocabulary';
import type { AdTagParameters } from '../../../platform/player/contract';

type NormalizeOptions = Partial<Record<keyof typeof IU_NORMALIZE_OPTIONS, boolean>>;

const steps: [keyof NormalizeOptions, (text: string) => string][] = [
  ['toLowerCase', (text) => text.toLowerCase()],
  ['removeAccents', (text) => text.normalize('NFD').replace(/[\u0300-\u036f]/g, '')],
  ['removeWhitespace', (text) => text.replace(/\s/g, '')],
  ['removeNonEnglishCharacters', (text) => text.replace(/[^a-z]/gi, '')],
];

export const normalizeString = (text: string, options: NormalizeOptions): string =>
  steps.reduce((result, [name, step]) => (options[name] ? step(result) : result), text);

const clean = (text: string) => normalizeString(text, DEFAULT_NORMALIZE_OPTIONS);

/** The fifth level of "/network/product/vod/androidtv/neighbourhood" takes letters alone. */
const NEIGHBOURHOOD = 5;

export const sanitizeInventoryUnit = (unit: string): string =>
  clean(unit)
    .split('/')
    .map((level, place) =>
      place === NEIGHBOURHOOD ? normalizeString(level, IU_NORMALIZE_OPTIONS) : level,
    )
    .join('/')
    .replace(/\/+$/, '');

/** The keys are the advertising side's own and stay as they are. */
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

/** Writes the parameters as the advertising service wants them. */
export const sanitizeAdTagParameters = (parameters: AdTagParameters): AdTagParameters =>
  Object.fromEntries(
    Object.entries(parameters).map(([name, text]) => [name, (cleaners[name] ?? clean)(text)]),
  ) as Record<keyof AdTagParameters, string>;
