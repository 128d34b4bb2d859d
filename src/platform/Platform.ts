import { television } from '../../config/build';
import { isAndroid, isFiretv, isPlatformAndroidtv, isPlatformTvos } from './detection';
import { AmazonFireModels, device } from './device';

export interface RealmLocale {
  language: string;
  region: string;
}

/**
 * Converts a language tag to a locale, for example "sv" to "sv_SE". A tag without a region gets the
 * region where most people speak the language.
 */
function toLocale(tag: string): string {
  const { language, region } = new Intl.Locale(tag).maximize();
  return `${language}_${region}`;
}

const lowPowered = new Set<string>([
  AmazonFireModels.STICK_GEN_1,
  AmazonFireModels.STICK_GEN_2,
  AmazonFireModels.STICK_LITE_GEN_1,
]);

let current = 'en_US';

/** Facts about the device, and the current locale. Call `setup` at start, before the locale is read. */
export const Platform = {
  setup() {
    current = toLocale(device.language);
  },

  /** Returns the language and the region, for example "en_US". */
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
  /**
   * Returns the entry for a locale, or else the first one in the same language. By default, this is the
   * current locale.
   */
  findCurrent<Locale extends RealmLocale>(
    locales: Locale[],
    wantedLocale = current,
  ): Locale | undefined {
    const [languageCode, region] = wantedLocale.split('_');
    const inLanguage = locales.filter(({ language }) => language === languageCode);
    return inLanguage.find((locale) => locale.region === region) ?? inLanguage[0];
  },

  realmLocales: [] as RealmLocale[],
  setRealmLocales(locales: RealmLocale[]) {
    Platform.realmLocales = locales;
  },
  defaultRealmLocale: { language: 'en', region: 'US' } as RealmLocale,
  setDefaultRealmLocale(locale: RealmLocale) {
    Platform.defaultRealmLocale = locale;
  },

  isAndroid,
  isAndroidTV: isPlatformAndroidtv,
  isFireTV: isFiretv(),
  isTVOS: isPlatformTvos,
  isIOS: isPlatformTvos,

  deviceModel: device.model,
  referrerDevice: television.family,
  modelYear: device.modelYear,
  isLowEndFireTv: isFiretv() && lowPowered.has(device.model),
};
