import { television } from '../../config/build';
import { isAndroid, isFiretv, isPlatformAndroidtv, isPlatformTvos } from './detection';
import { AmazonFireModels, device } from './device';

export interface RealmLocale {
  language: string;
  region: string;
}

/** Sets that report a language alone get the region where most people speak it. */
function localeOf(tag: string): string {
  const { language, region } = new Intl.Locale(tag).maximize();
  return `${language}_${region}`;
}

const lowPowered = new Set<string>([
  AmazonFireModels.STICK_GEN_1,
  AmazonFireModels.STICK_GEN_2,
  AmazonFireModels.STICK_LITE_GEN_1,
]);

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
  /** The entry for the current language; a set may speak it as in a region that is not there. */
  findCurrent<Locale extends RealmLocale>(locales: Locale[]): Locale | undefined {
    const { languageCode, region } = Platform.formattedLocale;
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
