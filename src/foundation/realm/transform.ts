/*
 * Turns the document that the service sends into the nested object that the client reads. The
 * function transform puts it together from a helper for each larger part and takes the fonts from
 * getLanguageFont. Colours and fonts fall back to the theme and app settings to empty objects,
 * while other optional values that are missing stay undefined. The copy is shallow: lists and
 * objects taken over from the document are shared with it, so a change to one shows in the other.
 */
import type { AppSettings, RealmSettingsDocument } from '../../../config/realmSettings';
import type { RealmTheme } from './defaultTheme';
import { getLanguageFont } from './fonts';

/**
 * Converts a setting that tenants write as a text, such as "true" or "TRUE", to a boolean.
 * @public For tenants with such settings.
 */
export const parseBooleanString = (text: string): boolean => text.toLowerCase() === 'true';

/** The tenant's settings in the form that the client uses. */
export type RealmData = ReturnType<typeof transform>;

/**
 * Gives each device an object, even if the tenant has configured nothing for it, so that callers
 * can read a field without checking first. Keys that aren't read below are dropped: if ANDROID has
 * the id phone and ANDROID_TV the id tv, android_tv gets phone.
 */
function appSettingsOf(given: Record<string, AppSettings> = {}) {
  // Both undefined and null give an empty object here, whereas the default of the parameter above
  // covers undefined only.
  const of = (namespace: string): AppSettings => given[namespace] ?? {};
  return {
    android: of('ANDROID'),
    // Android TV uses the settings for Android phones, like Apple TV uses those for iPhones.
    android_tv: of('ANDROID'),
    fire_tablet: of('FIRE_TABLET'),
    fire_tv: of('FIRE_TV'),
    chromecast: of('CHROMECAST'),
    ios: of('IOS'),
    tvos: of('IOS'),
    samsung_tv: of('SAMSUNG_TV'),
    lg_tv: of('LG_TV'),
    xbox: of('XBOX'),
  };
}

/**
 * Merges two sources into one flat object: fields of the document itself and entries of its
 * settings map, whose keys are in capitals. Several names change on the way, such as
 * allowSelfregistration to allowSelfRegistration or CSAI_LIVE_VAST_URL to vastLiveURL, so search
 * for both when you follow a setting.
 */
const settingsOf = (document: RealmSettingsDocument) => {
  const { settings: map } = document;
  // Typed as unknown because it may arrive as a boolean or as a text. The text 'false' would count
  // as true in a condition, so a text is compared with 'true' exactly: 'true' gives true, 'TRUE'
  // and 'false' give false. A boolean or undefined passes through unchanged.
  const withCookieBanner: unknown = map.WITH_COOKIE_BANNER;
  return {
    adsConfigurationStatus: document.adsConfigurationStatus,
    allowGuestSchedule: document.allowGuestSchedule,
    allowSelfRegistration: document.allowSelfregistration,
    android: document.androidSettings,
    audioSubtitleLanguages: document.audioSubtitleLanguages,
    checkoutFirstStep: document.checkoutFirstStep,
    compulsoryTrial: document.compulsoryTrial,
    contentTitles: document.contentTitles,
    currentProgramPlaybackStatus: document.currentProgramPlaybackStatus,
    customizations: document.customizations,
    epgDvrHoursLive: document.epgDvrHoursLive,
    epgMatrix: document.epgMatrix,
    epgPlaybackContentStatus: document.epgPlaybackContentStatus,
    fullGuestAccess: document.fullGuestAccess,
    guestsAllowed: document.guestsAllowed,
    hasDvr: document.hasDvr,
    hasLive: document.hasLive,
    hasPromoNotification: document.hasPromoNotification,
    hasVod: document.hasVod,
    hasVouchers: document.hasVouchers,
    hideSpoilers: document.hideSpoilers,
    ios: document.iosSettings,
    optionalPartitionsStatus: document.optionalPartitionsStatus,
    parentalControlStatus: document.parentalControlStatus,
    parentalRestrictionFacets: document.parentalRestrictionFacets,
    partitionSettings: document.partitionSettings,
    pinLoginEnabled: document.pinLoginEnabled,
    requiresConfirmation: document.requiresConfirmation,
    scheduleSection: document.scheduleSection,
    showLicencesOnSignUp: document.showLicencesOnSignup,
    showSponsorship: document.showSponsorship,
    showWelcomeScreen: document.showWelcomeScreen,
    signUpConsentType: document.signUpConsentType,
    signUpWithConsent: document.signupWithConsent,
    signUpWithCredentials: document.signupWithCredentials,
    socialSharingStatus: document.socialSharingStatus,
    sponsorLogo: document.sponsorLogo,
    vcidInjection: document.vcidInjection,
    vpnAllowed: document.vpnAllowed,
    web: document.webSettings,

    animateSplashScreen: map.ANIMATE_SPLASH_SCREEN,
    animateSplashScreenConfig: map.ANIMATE_SPLASH_SCREEN_CONFIG,
    apsTestMode: map.APS_TEST_MODE,
    convivaCustomerKey: map.CONVIVA_CUSTOMER_KEY,
    enhancedMetadataViews: map.ENHANCED_METADATA_VIEWS,
    epgMatrixHeaderImage: map.EPG_MATRIX_HEADER_IMAGE,
    gamNetworkId: map.GAM_NETWORK_ID,
    gamProductName: map.GAM_PRODUCT_NAME,
    interstitialVideoPage: map.INTERSTITIAL_VIDEO_PAGE,
    persistClosedCaptions: map.PERSIST_CLOSED_CAPTIONS,
    redirectOnSplashScreenUrl: map.REDICRECT_ON_SPLASH_SCREEN_URL,
    seasonalCalendar: map.SEASONAL_CALENDAR,
    textTransformation: map.TEXT_TRANSFORMATION,
    vastLiveURL: map.CSAI_LIVE_VAST_URL,
    vastVodURL: map.CSAI_VOD_VAST_URL,
    videoAnalyticsKey: map.VIDEO_ANALYTICS_KEY,
    watermarkPosition: map.WATERMARK_POSITION,
    watermarkUrl: map.WATERMARK_URL,
    withCookieBanner:
      typeof withCookieBanner === 'string' ? withCookieBanner === 'true' : withCookieBanner,
  };
};

/**
 * Adds the "#" that some tenants leave out of a colour. Without it, the browser would ignore the
 * colour.
 */
const addHash = (value?: string) => value?.replace(/^(?=[\da-f]{3,8}$)/i, '#');

/**
 * Uses || instead of ??, so that an empty text also gives the theme's colour: an empty
 * PRIMARY_COLOR leads to #0076C0 with defaultTheme. A missing colour goes the same way, since
 * addHash passes undefined on. Of the two names for the splash colour, SPLASH_BACKGROUND_COLOR
 * wins if both are filled.
 */
const colorsOf = (map: RealmSettingsDocument['settings'], { colors }: RealmTheme) => ({
  primary: addHash(map.PRIMARY_COLOR) || colors.primary,
  secondary: addHash(map.SECONDARY_COLOR) || colors.secondary,
  tertiary: addHash(map.TERTIARY_COLOR) || colors.tertiary,
  background: addHash(map.BG_COLOR) || colors.background,
  splashBackground:
    addHash(map.SPLASH_BACKGROUND_COLOR || map.SPLASH_BG_COLOR) || colors.splashBackground,
  epg: addHash(map.EPG_COLOR) || colors.epg,
});

/**
 * Images have no defaults, so whoever shows one must expect undefined. The keys can't be derived
 * from the names in the result: longLogoForm comes from LOGO_LONG_FORM, landingBackground from
 * LANDING_BG.
 */
const imagesOf = (map: RealmSettingsDocument['settings']) => ({
  androidBanner: map.ANDROID_BANNER,
  androidIcon: map.ANDROID_ICON,
  androidIconBackground: map.ANDROID_ICON_BACKGROUND,
  androidIconForeground: map.ANDROID_ICON_FOREGROUND,
  androidIconNotification: map.ANDROID_ICON_NOTIFICATION,
  androidIconRound: map.ANDROID_ICON_ROUND,
  appIcon: map.APP_ICON,
  appleTVIconBack: map.APPLETV_ICON_BACK,
  appleTVIconFront: map.APPLETV_ICON_FRONT,
  appleTVIconMiddle: map.APPLETV_ICON_MIDDLE,
  appleTVTopshelf: map.APPLETV_TOPSHELF,
  appleTVTopshelf3840: map.APPLETV_TOPSHELF_3840,
  appleTVTopshelfWide: map.APPLETV_TOPSHELF_WIDE,
  appleTVTopshelfWide2x: map.APPLETV_TOPSHELF_WIDE_2X,
  cardThumbnail: map.CARD_THUMBNAIL,
  chromecastBackgroundImage: map.CHROMECAST_BACKGROUND_IMAGE,
  chromecastLogo: map.CHROMECAST_LOGO,
  chromecastLogoMini: map.CHROMECAST_LOGO_MINI,
  landingBackground: map.LANDING_BG,
  landingBackgroundWeb: map.LANDING_BG_WEB,
  largeLogo: map.LARGE_LOGO,
  loader: map.LOADER,
  logo: map.LOGO,
  longLogoForm: map.LOGO_LONG_FORM,
  playlistThumbnail: map.PLAYLIST_THUMBNAIL,
  posterThumbnail: map.POSTER_THUMBNAIL,
  sectionThumbnail: map.SECTION_THUMBNAIL,
  splashScreen: map.SPLASH_SCREEN,
});

/**
 * Converts the tenant's settings from the service's form to the form that the client uses. The locale,
 * such as "en_US", selects the fonts.
 */
export function transform(document: RealmSettingsDocument, theme: RealmTheme, locale: string) {
  // The text en_US gives en and US, which getLanguageFont compares with the language and the
  // region of the realm's entries. The separator must be an underscore: en-US would stay whole,
  // with an empty region, and wouldn't match an entry for en and US, so its fonts wouldn't be
  // used.
  const [languageCode = '', languageRegion = ''] = locale.split('_');
  return {
    name: document.realm,
    appSettings: appSettingsOf(document.appSettings),
    authenticationProviders: document.authenticationProviders,
    consentManagerProviders: document.consentManagerProviders,
    consentManagementProvider: document.consentManagementProvider,
    domains: document.domains,
    preferredDomain: document.preferredDomain,
    geoBlockedContentDisplayMode: document.geoBlockedContentDisplayMode,
    geoRestriction: document.geoRestriction,
    languages: document.realmLanguages,
    audioLanguages: document.audioLanguages,
    subtitleLanguages: document.subtitleLanguages,
    marketingProviders: document.marketingProviders,
    // Sort the original list, because other code reads it as well and needs the same order.
    paymentProviders: document.paymentProviders.sort(
      (one, other) => (one.providerId ?? Number.NaN) - (other.providerId ?? Number.NaN) || 0,
    ),
    profileConfiguration: document.profileConfiguration,
    settings: settingsOf(document),
    theme: {
      colors: colorsOf(document.settings, theme),
      fonts: getLanguageFont({ realmDataRaw: document, languageCode, languageRegion, theme }),
      images: imagesOf(document.settings),
      positions: { navbar: document.settings.NAVBAR_POSITION },
    },
    dynamicLinks: document.dynamicLinks,
  };
}
