import { configuration } from '../../config/build';
import { AmazonFireModels, device } from './device';

export interface RealmLocale {
  language: string;
  region: string;
}

const families: Record<string, string> = {
  androidtv: 'ANDROID_TV',
  firetv: 'FIRE_TV',
  tvos: 'APPLE_TV',
  tizen: 'SAMSUNG_TV',
  webos: 'LG_TV',
  xbox: 'XBOX',
};

/** Regions for sets that report a language alone. */
const usualRegions: Record<string, string> = { en: 'US', ar: 'AE', ja: 'JP', pt: 'BR', zh: 'CN' };

function localeOf(language: string): string {
  const [code = 'en', ...rest] = language.split(/[-_]/);
  const region = rest.find((part) => /^[A-Z]{2}$/i.test(part));
  return `${code.toLowerCase()}_${(region ?? usualRegions[code] ?? code).toUpperCase()}`;
}

const lowPowered = new Set<string>([
  AmazonFireModels.STICK_GEN_1,
  AmazonFireModels.STICK_GEN_2,
  AmazonFireModels.STICK_LITE_GEN_1,
]);

const { PLATFORM } = configuration;
let current = 'en_US';

/** Which television this is, and which locale is current. The entry calls `setup` first of all. */
export const Platform = {
  setup() {
    current = localeOf(device.language);
  },

  /** Language and region, joined by "_". */
  locale: () => current,
  setLocale(locale: string) {
    current = locale;
  },
  get lang() {
    return Platform.formattedLocale.languageCode;
  },
  get formattedLocale() {
    const [languageCode = '', region = ''] = current.split('_');
    return { languageCode, region };
  },

  realmLocales: [] as RealmLocale[],
  setRealmLocales(locales: RealmLocale[]) {
    Platform.realmLocales = locales;
  },
  defaultRealmLocale: { language: 'en', region: 'US' } as RealmLocale,
  setDefaultRealmLocale(locale: RealmLocale) {
    Platform.defaultRealmLocale = locale;
  },

  isAndroid: PLATFORM === 'androidtv' || PLATFORM === 'firetv',
  isAndroidTV: PLATFORM === 'androidtv',
  isFireTV: PLATFORM === 'firetv',
  isTVOS: PLATFORM === 'tvos',
  isIOS: PLATFORM === 'tvos',

  deviceModel: device.model,
  referrerDevice: families[PLATFORM] ?? 'WEB',
  modelYear: device.modelYear,
  isLowEndFireTv: PLATFORM === 'firetv' && lowPowered.has(device.model),
};
