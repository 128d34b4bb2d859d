/** The words that a realm's settings are written in. */

import { sameNames } from '../sameNames';

export const GuestAccessType = sameNames('ALLOWED', 'DISALLOWED');
export const NavbarPositions = sameNames('RIGHT', 'LEFT', 'TOP', 'BOTTOM', 'HAMBURGER', 'TOP_LEFT');
export const DeviceTypes = sameNames(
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
export const MarketingProviderTypes = {
  ...sameNames('ADOBE', 'MIXPANEL', 'GOOGLE'),
  CATCH_MEDIA: 'CATCHMEDIA',
} as const;
export const PaymentProviderGroupTypes = {
  ...sameNames('CREDIT_CARD', 'PAYPAL', 'WALLET'),
  MOBILE: 'MOBILE_BILLING',
} as const;
export const PaymentProviderTypes = sameNames(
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
export const CheckoutStepKey = sameNames('CREATE_ACCOUNT', 'SELECT_LICENCE');
export const PaymentMethodType = {
  ...sameNames(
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
export const IAutoLogin = sameNames('AUTO_LOGIN', 'NONE');
export const AuthenticationProviderNames = {
  ...sameNames('ADOBE', 'ADOBE_DCR', 'FACEBOOK', 'GOOGLE', 'ID', 'Halvo', 'Pelso', 'TURKCELL'),
  ...sameNames('GENERIC_OAUTH'),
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
export const FieldTypes = sameNames('ADDRESS', 'DATE', 'EMAIL', 'GENDER', 'PASSWORD', 'TEXT');
export const APP_SETTINGS_NAMESPACE = sameNames(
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
export const ProfileFlow = sameNames('DEFAULT_PROFILE', 'CREATE_PROFILE');
export const ProfileStatus = sameNames('ALL', 'NONE', 'ADULT_ONLY');
export const SubscriptionPauseFlowDisplay = sameNames(
  'ALL',
  'ON_CANCELLATION_ATTEMPT',
  'ON_ACCOUNT_PAGE',
);
export const SignUpConsentType = sameNames('POPUP', 'INLINE', 'NONE');
export const CurrentProgrammePlaybackStatus = sameNames('DISABLED', 'RESTART', 'SKIP_TO_LIVE');
export const PlayerStyles = sameNames('V1', 'V2');
export const IPartitionStatus = sameNames('PARTITIONED', 'NOT_PARTITIONED');
export const AvailabilityState = sameNames('ENABLED', 'DISABLED');
export const TextTransformation = sameNames('AUTO', 'NONE');
export const SDKAvailabilityState = sameNames('DISABLED', 'ENABLED', 'ENABLED_BUILD_ONLY');
export const SDKModeState = sameNames('INCLUDED', 'EXCLUDED');
export const LanguageBadgeStyles = sameNames('FLAG', 'CODE', 'ALL');
export const ConsentManagementProviderType = sameNames('ONETRUST');
