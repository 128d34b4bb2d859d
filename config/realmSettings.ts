/*
 * Describes the service's settings document and builds a complete one for the demo tenant from a
 * realm, an image root and up to three account keys. corvaneSettings joins fixed values with the
 * parts that depend on its arguments: the settings map with its picture URLs, the payment
 * providers, the marketing entry and the fields for other clients. The realm ends up in several of
 * these parts, so it is passed down and not written out in any of them. Results share the one
 * appSettings object, so changing it in one result changes it in the others.
 */
import type { EnvironmentName } from './environment';

/**
 * These are strings, not booleans: 'DISABLED' is truthy, so compare with the value and don't test
 * the field itself.
 */
type Availability = 'ENABLED' | 'DISABLED';

export interface RealmLanguage {
  language: string;
  region: string;
  primaryFontUrl?: string;
  secondaryFontUrl?: string;
  tertiaryFontUrl?: string;
}

/**
 * The same list means opposite things depending on restrictionType. The sign-in provider below has
 * a BLACKLIST without elements, which shuts out no device, while the captcha has a WHITELIST that
 * names only WEB.
 */
export interface DeviceRestriction {
  restrictionType: 'BLACKLIST' | 'WHITELIST';
  elements: string[];
}

export interface AuthenticationField {
  fieldName: string;
  fieldType: string;
  fieldLabel: string;
  fieldSize: string;
  invalidMessageLabel: string;
  isRequiredMessageLabel: string;
  required: boolean;
  order: number;
}

export interface AuthenticationProvider {
  name: string;
  order: number;
  signUpUrl?: string;
  fields?: AuthenticationField[];
  deviceRestriction?: DeviceRestriction;
}

export interface PaymentProvider {
  /**
   * The id and the type each appear under two names. paymentProvider writes the same value to
   * both, so readers of either name agree.
   */
  providerId?: number;
  paymentProviderId?: number;
  name: string;
  providerType: string;
  paymentProviderType: string;
  paymentProviderGroupType?: string;
  /**
   * The target name and the test mode are the same for the built-in providers and are filled in by
   * the helpers below. The key and the allowed methods are given only where a provider needs them.
   */
  details: {
    targetName?: string;
    testMode?: boolean;
    publishableKey?: string;
    allowedPaymentMethods?: string[];
  };
  hasVouchers: boolean;
  targetPaymentProvider?: string;
  paymentMethodType?: string;
  paymentMethodLifecycleType?: string;
  lastFourDigitsType?: string;
}

export interface MarketingProvider {
  provider: string;
  id: number;
  deviceType: string;
  /**
   * Switches in here are strings as well, such as enabled: 'true'.
   */
  settings?: Record<string, string>;
}

export interface AppSettings {
  id?: string;
  appleId?: string;
  displayName?: string;
  /** The oldest version of the client that may still be used. */
  supportedVersion?: string;
  /**
   * Lets an app carry unlisted fields such as deepLinkUrlPrefix, as long as they are strings. The
   * undefined is needed because the optional fields above must also fit this signature.
   */
  [name: string]: string | undefined;
}

export interface ProfileConfiguration {
  status: 'ALL' | 'NONE' | 'ADULT_ONLY';
  maxAvailable?: number;
  avatars?: string[];
  defaultAvatar?: string;
}

/**
 * A tenant's settings in the format of the service. The service also sends fields that aren't listed
 * here.
 */
export interface RealmSettingsDocument {
  realm: string;
  realmFullName?: string;
  env: EnvironmentName;
  /** Colours, images, fonts and switches, by upper-case names. */
  settings: Record<string, string>;
  appSettings?: Record<string, AppSettings>;
  webSettings?: Record<string, string>;
  iosSettings?: Record<string, string>;
  androidSettings?: Record<string, string>;

  realmLanguages: RealmLanguage[];
  /**
   * A whole language entry, not an index into realmLanguages. The built-in settings repeat en/US
   * in both places, so change them together.
   */
  defaultRealmLanguage: RealmLanguage;
  audioLanguages?: string[];
  subtitleLanguages?: string[];
  /**
   * Leads from an audio language to a subtitle language. The built-in codes have three letters, so
   * JPN gives ENG, unlike the two-letter codes in realmLanguages.
   */
  audioSubtitleLanguages?: { audioToSubtitleLanguages: Record<string, string> };

  authenticationProviders?: AuthenticationProvider[];
  fullGuestAccess?: 'ALLOWED' | 'DISALLOWED';
  allowGuestSchedule?: boolean;
  guestsAllowed?: boolean;
  /**
   * Spelled with a small "r". The fields for other clients contain allowSelfRegistration, a
   * different key, and the result carries both.
   */
  allowSelfregistration?: boolean;
  pinLoginEnabled?: boolean;
  showWelcomeScreen?: boolean;
  signupWithConsent?: boolean;
  signUpConsentType?: 'POPUP' | 'INLINE' | 'NONE';
  signupWithCredentials?: boolean;
  showLicencesOnSignup?: boolean;
  requiresConfirmation?: boolean;
  compulsoryTrial?: boolean;
  checkoutFirstStep?: 'CREATE_ACCOUNT' | 'SELECT_LICENCE';

  paymentProviders: PaymentProvider[];
  marketingProviders?: MarketingProvider[];
  consentManagerProviders?: unknown[];
  /**
   * Not to be confused with the list above, which the built-in settings send empty. This field
   * they leave out altogether, so that no consent banner appears.
   */
  consentManagementProvider?: { type: 'ONETRUST'; [name: string]: unknown };

  profileConfiguration?: ProfileConfiguration;
  partitionSettings?: {
    status: 'PARTITIONED' | 'NOT_PARTITIONED';
    partitions: Record<string, unknown>;
    partitionNames: string[];
    partitionSearchFacets: string[];
    requestedPartitions: Record<string, unknown>;
  };
  optionalPartitionsStatus?: Availability;
  parentalControlStatus?: Availability;
  parentalRestrictionFacets?: string[];

  geoRestriction?: { geoRestrictionType: 'BLACKLIST' | 'WHITELIST'; countries: string[] };
  geoBlockedContentDisplayMode?: string;
  vpnAllowed?: boolean;
  /**
   * Host names without a scheme. The host in the label pinLoginUrl must be one of them, which the
   * test of the labels checks.
   */
  domains?: string[];
  preferredDomain?: string;
  dynamicLinks?: Record<string, unknown>;

  hasVod?: boolean;
  hasLive?: boolean;
  hasDvr?: boolean;
  hasVouchers?: boolean;
  hasPromoNotification?: boolean;
  watchlistsEnabled?: boolean;
  epgDvrHoursLive?: number;
  epgPlaybackContentStatus?: Availability;
  epgMatrix?: Availability;
  scheduleSection?: Availability;
  currentProgramPlaybackStatus?: 'DISABLED' | 'RESTART' | 'SKIP_TO_LIVE';
  vcidInjection?: Availability;
  socialSharingStatus?: Availability;
  hideSpoilers?: Availability;
  adsConfigurationStatus?: Availability;
  contentTitles?: string;
  customizations?: { fonts?: { cardTitle?: { scale?: number; weight?: string } } };
  showSponsorship?: boolean;
  sponsorLogo?: string;
}

/** Settings of the tenant that depend on the build or the host. */
export interface TenantKeys {
  realm: string;
  /** The base URL of images and fonts. */
  images: string;
  /**
   * These three keys default to empty strings in corvaneSettings. The entries that hold them stay
   * in the document even then, so an entry's presence doesn't show that its key is set.
   */
  tagManagerId?: string;
  cardPaymentKey?: string;
  captchaKey?: string;
}

const NAME = 'Corvane';
const WEBSITE = 'www.corvane.example';
const APP_PACKAGE = 'com.corvane.tv';
/**
 * Part of each picture's URL. A new value changes those URLs, so caches that go by the URL load
 * the pictures again. Font URLs don't contain it.
 */
const PICTURES_CHANGED_AT = 1_735_689_600_000;

/**
 * Each name serves both as a key of the settings map and as a file name: LOGO becomes
 * settings/LOGO.svg below the tenant's folder. A name added here therefore needs a file of that
 * name on the image host.
 */
const pictures = [
  'ANDROID_BANNER',
  'ANDROID_ICON',
  'ANDROID_ICON_BACKGROUND',
  'ANDROID_ICON_FOREGROUND',
  'ANDROID_ICON_NOTIFICATION',
  'ANDROID_ICON_ROUND',
  'APPLETV_ICON_BACK',
  'APPLETV_ICON_FRONT',
  'APPLETV_ICON_MIDDLE',
  'APPLETV_LANDING_BACKGROUND',
  'APPLETV_TOPSHELF',
  'APPLETV_TOPSHELF_3840',
  'APPLETV_TOPSHELF_WIDE',
  'APPLETV_TOPSHELF_WIDE_2X',
  'APP_ICON',
  'CARD_THUMBNAIL',
  'CHROMECAST_BACKGROUND_IMAGE',
  'CHROMECAST_LOGO',
  'CHROMECAST_LOGO_MINI',
  'EPG_MATRIX_HEADER_IMAGE',
  'GIFT_BACKGROUND_IMAGE',
  'LANDING_BG',
  'LANDING_BG_WEB',
  'LOADER',
  'LOGIN_BACKGROUND_WEB',
  'LOGIN_BACKGROUND_WEB_MOBILE',
  'LOGIN_BACKGROUND_WEB_RTL',
  'LOGO',
  'LOGO_LONG_FORM',
  'LOGO_WEB',
  'PLAYLIST_THUMBNAIL',
  'POSTER_THUMBNAIL',
  'SECTION_THUMBNAIL',
  'SPLASH_SCREEN',
  'TITLE_DEFAULT_IMAGE',
];

/**
 * Builds the flat map of strings that the service uses for appearance and switches. Numbers and
 * booleans are written as text, such as '2.5' and 'false', and readers have to convert them.
 */
function settingsMap(realm: string, images: string): Record<string, string> {
  // With the images at /images and the realm ktx.corvane, this is
  // /images/prod/original/ktx.corvane. The image root must not end in a slash, or the path would
  // contain two in a row.
  const store = `${images}/prod/original/${realm}`;
  // Has no file extension, unlike the pictures. The primary, secondary and tertiary fonts share
  // this one URL.
  const font = `${store}/fonts/LibreFranklin-SemiBold`;
  // The pictures are spread in last, so a picture named like one of the keys written out here
  // would replace its value.
  return {
    realm,
    MAIN_TITLE: NAME,
    PRIMARY_COLOR: '#00adef',
    SECONDARY_COLOR: '#ffffff',
    TERTIARY_COLOR: '#000000',
    PRIMARY_FONT_URL: font,
    SECONDARY_FONT_URL: font,
    TERTIARY_FONT_URL: font,
    NAVBAR_POSITION: 'TOP',
    WATERMARK_POSITION: 'TOP_LEFT',
    LOGO_SCALE: '2.5',
    ENHANCED_METADATA_VIEWS: 'ENABLED',
    INTERSTITIAL_VIDEO_PAGE: 'ENABLED',
    // The service misspells this key.
    REDICRECT_ON_SPLASH_SCREEN_URL: `https://${WEBSITE}`,
    DISABLE_AD_BLOCK: 'false',
    HAS_DASHBOARD: 'true',
    HAS_DASHBOARD_MODULES: 'REVENUE,SUBSCRIPTIONS,PACKAGE_PURCHASES,TOP_CONTENT',
    HAS_DASHBOARD_NAVIGATION: 'true',
    HEADER_SCRIPT: `https://${WEBSITE}/header.js`,
    SHOW_WELCOME_SCREEN: 'true',
    ...Object.fromEntries(
      pictures.map((key) => [key, `${store}/settings/${key}.svg?ts=${PICTURES_CHANGED_AT}`]),
    ),
  };
}

/**
 * Common to the phone apps. IOS and ANDROID each spread it into an object of their own and then
 * add their push and store ids.
 */
const mobileApp = {
  displayName: NAME,
  id: APP_PACKAGE,
  deepLinkUrlPrefix: `https://${WEBSITE}`,
  chromecast: 'ENABLED',
  pictureInPicture: 'ENABLED',
  pushNotifications: 'ENABLED',
};

/**
 * No entry has a supportedVersion. These settings apply before the service has answered, and a
 * minimum version among them could lock out the very client that contains them.
 */
const appSettings = {
  ANDROID_TV: { id: APP_PACKAGE },
  FIRE_TV: { id: APP_PACKAGE },
  FIRE_TABLET: { id: APP_PACKAGE },
  IOS: { ...mobileApp, appleId: '', pushServiceId: '' },
  ANDROID: { ...mobileApp, pushServiceId: '' },
  CHROMECAST: { appId: '', progressColor: '#FFFFFF', backgroundColor: '#000000' },
  WEB: { enableChromecast: 'ENABLED' },
};

type PaymentDetails = PaymentProvider['details'];

/**
 * Expands five values into a full provider. The type also serves as name and target provider, so
 * GOOGLE_IAP appears in each of those fields.
 */
function paymentProvider(
  id: number,
  type: string,
  group: string,
  method: string,
  details: PaymentDetails = {},
): PaymentProvider {
  // The given details come after testMode and can therefore override it. Vouchers are tied to the
  // type STRIPE, so another provider that takes them needs a change here.
  return {
    providerId: id,
    paymentProviderId: id,
    name: type,
    providerType: type,
    paymentProviderType: type,
    paymentProviderGroupType: group,
    details: { testMode: false, ...details },
    hasVouchers: type === 'STRIPE',
    targetPaymentProvider: type,
    paymentMethodType: method,
    paymentMethodLifecycleType: 'RECURRING',
  };
}

/**
 * Creates the list anew on each call and adds the target name to each provider's details. For the
 * realm a.tenant and the key "card", the STRIPE entry gets targetName a.tenant, testMode false,
 * publishableKey "card" and the allowed method CARD. Details that brought their own targetName
 * would keep it, since they are spread in afterwards.
 */
const paymentProviders = (targetName: string, cardPaymentKey: string) =>
  [
    paymentProvider(121, 'GOOGLE_IAP', 'WALLET', 'CARD'),
    paymentProvider(122, 'AMAZON_IAP', 'WALLET', 'CARD'),
    paymentProvider(15, 'IMPORT_PLACEHOLDER', 'WALLET', 'CARD'),
    paymentProvider(102, 'ZERO_BALANCE', 'WALLET', 'ZERO_BALANCE'),
    paymentProvider(104, 'STRIPE', 'CREDIT_CARD', 'CARD', {
      publishableKey: cardPaymentKey,
      allowedPaymentMethods: ['CARD'],
    }),
    paymentProvider(108, 'ROKU_IAP', 'WALLET', 'CARD'),
    paymentProvider(106, 'APPLE_IAP', 'WALLET', 'CARD'),
    paymentProvider(107, 'PAYPAL', 'PAYPAL', 'PAYPAL', { publishableKey: 'placeholder' }),
  ].map((provider) => ({ ...provider, details: { targetName, ...provider.details } }));

/** Settings for the tenant's website, phones and administrators. This client doesn't read them. */
const forOthers = (captchaKey: string) => ({
  enabled: true,
  displayMode: 'DEFAULT',
  allowSelfRegistration: true,
  magicLinkLoginEnabled: false,
  signupModeByDeviceType: {},
  canAdminObtainPasswordResetTokens: false,
  fullGdprDeleteAllUserStatus: 'DISABLED',
  flagAtRegisterBasketIfNoFreeTrial: false,
  flagAtPayBasketIfNoFreeTrial: false,
  subscriptionPauseFlowDisplay: 'ALL',
  gifting: 'DISABLED',
  giftPurchaseInAnotherRegion: 'DISABLED',
  multiViewAllowed: false,
  hasEventSchedule: true,
  epgLiveProgramStatus: 'DISABLED',
  displayContentTitleStatus: 'ENABLED',
  contentDownloadPermission: 'DISALLOWED',
  accountPageMarketingPreferenceMode: 'HIDE',
  hostingProviderBlock: 'DISABLED',
  segmentCreationSettings: {},
  profileScreen: {},
  preferencesScreen: {},
  advertisingIdMode: 'DISABLED',
  missingInfoNrTimesViewedUntilMandatory: 0,
  mfaConfigurations: [
    {
      type: 'CAPTCHA',
      action: 'LOGIN',
      status: 'ENABLED',
      deviceRestriction: { restrictionType: 'WHITELIST', elements: ['WEB'] },
      vendor: 'RECAPTCHA',
      projectKey: captchaKey,
      timeout: 10_000,
      minimumAllowedScore: 0.5,
      recaptchaUri: '',
    },
  ],
});

/** Returns the complete settings of the demo tenant, "Corvane". */
export function corvaneSettings({
  realm,
  images,
  tagManagerId = '',
  cardPaymentKey = '',
  captchaKey = '',
}: TenantKeys): RealmSettingsDocument {
  // The fields for other clients come first, so that a field of the same name written out below
  // wins. Spreading them also lets them into the result although RealmSettingsDocument doesn't
  // list them: TypeScript reports unknown properties only if they are written out directly in the
  // literal.
  return {
    ...forOthers(captchaKey),
    realm,
    realmFullName: NAME,
    env: 'production',
    settings: settingsMap(realm, images),
    appSettings,
    webSettings: {},
    iosSettings: {},
    androidSettings: { useDashLive: 'true', useDashVod: 'true' },

    realmLanguages: [
      { language: 'en', region: 'US' },
      { language: 'de', region: 'DE' },
      { language: 'fr', region: 'FR' },
      { language: 'ar', region: 'AE' },
      { language: 'ja', region: 'JP' },
    ],
    defaultRealmLanguage: { language: 'en', region: 'US' },
    audioLanguages: [],
    subtitleLanguages: [],
    audioSubtitleLanguages: { audioToSubtitleLanguages: { JPN: 'ENG', UND: 'ENG' } },

    authenticationProviders: [
      {
        name: 'ID',
        fields: [],
        order: 0,
        deviceRestriction: { restrictionType: 'BLACKLIST', elements: [] },
      },
    ],
    fullGuestAccess: 'ALLOWED',
    allowGuestSchedule: true,
    guestsAllowed: true,
    allowSelfregistration: true,
    pinLoginEnabled: true,
    showWelcomeScreen: true,
    signupWithConsent: true,
    signUpConsentType: 'INLINE',
    signupWithCredentials: false,
    showLicencesOnSignup: true,
    requiresConfirmation: false,
    compulsoryTrial: true,
    checkoutFirstStep: 'CREATE_ACCOUNT',

    paymentProviders: paymentProviders(realm, cardPaymentKey),
    marketingProviders: [
      {
        provider: 'GOOGLE',
        id: 0,
        deviceType: 'WEB',
        settings: { enabled: 'true', gtmId: tagManagerId, type: 'gtag', ga4: 'enabled' },
      },
    ],
    consentManagerProviders: [],

    partitionSettings: {
      status: 'NOT_PARTITIONED',
      partitions: {},
      partitionNames: [],
      partitionSearchFacets: [],
      requestedPartitions: {},
    },
    optionalPartitionsStatus: 'DISABLED',
    parentalControlStatus: 'ENABLED',
    parentalRestrictionFacets: ['ratings.US:-TV-MA'],

    geoRestriction: {
      geoRestrictionType: 'WHITELIST',
      countries: ['AS', 'AU', 'CA', 'GU', 'IE', 'NZ', 'MP', 'PR', 'VI', 'GB', 'US'],
    },
    geoBlockedContentDisplayMode: 'SHOW',
    vpnAllowed: true,
    domains: [WEBSITE, 'corvane.example', 'tv.corvane.example', 'app.corvane.example'],
    preferredDomain: WEBSITE,

    hasVod: false,
    hasLive: true,
    hasDvr: true,
    hasVouchers: true,
    hasPromoNotification: true,
    watchlistsEnabled: true,
    epgDvrHoursLive: 12,
    epgPlaybackContentStatus: 'DISABLED',
    epgMatrix: 'DISABLED',
    scheduleSection: 'DISABLED',
    currentProgramPlaybackStatus: 'DISABLED',
    vcidInjection: 'DISABLED',
    socialSharingStatus: 'DISABLED',
    hideSpoilers: 'DISABLED',
    adsConfigurationStatus: 'ENABLED',
    contentTitles: 'HIDE',
  };
}
