/*
 * Defines fixed sets of words for settings, payments, sign-in and playback. A set lists its words
 * for stringEnum; where a key differs from its word, the pair is written out, and "as const" keeps
 * the word's exact type instead of string. The sets don't depend on one another.
 */
import { stringEnum } from '../stringEnum';

export const GuestAccessType = stringEnum('ALLOWED', 'DISALLOWED');
export const NavbarPositions = stringEnum(
  'RIGHT',
  'LEFT',
  'TOP',
  'BOTTOM',
  'HAMBURGER',
  'TOP_LEFT',
);
export const DeviceTypes = stringEnum(
  'IOS',
  'APPLE_TV',
  'ANDROID',
  'ANDROID_TV',
  'FIRE_TABLET',
  'FIRE_TV',
  'WEB',
  'LG_TV',
  'SAMSUNG_TV',
  'EMBEDDED_PLAYER',
);
/**
 * The key CATCH_MEDIA has an underscore and its word hasn't, so compare with the value and not
 * with the key's name.
 */
export const MarketingProviderTypes = {
  ...stringEnum('ADOBE', 'MIXPANEL', 'GOOGLE'),
  CATCH_MEDIA: 'CATCHMEDIA',
} as const;
export const PaymentProviderGroupTypes = {
  ...stringEnum('CREDIT_CARD', 'PAYPAL', 'WALLET'),
  MOBILE: 'MOBILE_BILLING',
} as const;
export const PaymentProviderTypes = stringEnum(
  'STRIPE',
  'GOOGLE_IAP',
  'APPLE_IAP',
  'AMAZON_IAP',
  'ROKU_IAP',
  'PAYCELL',
  'PAYPAL',
  'ADYEN',
  'MICROSOFT_IAP',
  'ZERO_BALANCE',
  'ZIDUD',
  'INCOMM',
  'BLACKHOLE',
  'PICPAY',
  'M1',
  'BANK_OF_GEORGIA',
);
export const CheckoutStepKey = stringEnum('CREATE_ACCOUNT', 'SELECT_LICENCE');
/**
 * Shares words such as PAYPAL, ZERO_BALANCE and MOBILE_BILLING with the sets for providers and
 * their groups, so a word alone doesn't tell which set it belongs to.
 */
export const PaymentMethodType = {
  ...stringEnum(
    'CARD',
    'BANCONTACT',
    'RECURRING_BANCONTACT',
    'PAYPAL',
    'IDEAL',
    'RECURRING_IDEAL',
    'ALIPAY',
    'WEPAY',
    'ZERO_BALANCE',
    'GIFT_CARD',
    'GCASH',
    'PICPAY_ONECLICK',
    'PIX',
  ),
  MOBILE: 'MOBILE_BILLING',
} as const;
export const IAutoLogin = stringEnum('AUTO_LOGIN', 'NONE');
/**
 * Two of the words are in mixed case, and comparing texts is case-sensitive, so don't convert a
 * name to capitals first.
 */
export const AuthenticationProviderNames = {
  ...stringEnum('ADOBE', 'ADOBE_DCR', 'FACEBOOK', 'GOOGLE', 'ID', 'Halvo', 'Pelso', 'TURKCELL'),
  ...stringEnum('GENERIC_OAUTH'),
  APPLE: 'APPLE_ID',
  OPEN_ID: 'OPENID_CONNECT',
} as const;
export const FieldNames = {
  ADDRESS: 'address',
  BIRTH_DATE: 'birthDate',
  DATE: 'date',
  EMAIL: 'email',
  FIRST_NAME: 'firstName',
  FULL_NAME: 'fullName',
  GENDER: 'gender',
  LAST_NAME: 'lastName',
  PHONE_NUMBER: 'phoneNumber',
  PREFERRED_NAME: 'preferredName',
} as const;
export const FieldTypes = stringEnum('ADDRESS', 'DATE', 'EMAIL', 'GENDER', 'PASSWORD', 'TEXT');
/**
 * Not every word here is read by appSettingsOf in transform.ts: it uses IOS for Apple TV and
 * ANDROID for Android TV, and doesn't read TVOS, ANDROID_TV or WEB.
 */
export const APP_SETTINGS_NAMESPACE = stringEnum(
  'IOS',
  'TVOS',
  'ANDROID',
  'ANDROID_TV',
  'FIRE_TABLET',
  'FIRE_TV',
  'CHROMECAST',
  'WEB',
  'LG_TV',
  'SAMSUNG_TV',
  'XBOX',
);
export const ProfileFlow = stringEnum('DEFAULT_PROFILE', 'CREATE_PROFILE');
export const ProfileStatus = stringEnum('ALL', 'NONE', 'ADULT_ONLY');
export const SubscriptionPauseFlowDisplay = stringEnum(
  'ALL',
  'ON_CANCELLATION_ATTEMPT',
  'ON_ACCOUNT_PAGE',
);
export const SignUpConsentType = stringEnum('POPUP', 'INLINE', 'NONE');
export const CurrentProgrammePlaybackStatus = stringEnum('DISABLED', 'RESTART', 'SKIP_TO_LIVE');
export const PlayerStyles = stringEnum('V1', 'V2');
export const IPartitionStatus = stringEnum('PARTITIONED', 'NOT_PARTITIONED');
export const AvailabilityState = stringEnum('ENABLED', 'DISABLED');
export const TextTransformation = stringEnum('AUTO', 'NONE');
/**
 * Has a third state, unlike AvailabilityState, so a value other than DISABLED needn't be ENABLED.
 */
export const SDKAvailabilityState = stringEnum('DISABLED', 'ENABLED', 'ENABLED_BUILD_ONLY');
export const SDKModeState = stringEnum('INCLUDED', 'EXCLUDED');
export const LanguageBadgeStyles = stringEnum('FLAG', 'CODE', 'ALL');
export const ConsentManagementProviderType = stringEnum('ONETRUST');
