/*
 * Holds the names that the licence code compares and sends: the states and kinds of a plan, the
 * payment providers, and the service's paths. The plan rules read the strategy and status names,
 * the billing code picks a provider by platform, and the receipt functions post to the paths. The
 * values are matched against service data, so renaming one breaks the comparison without an error
 * at run time.
 */
import { stringEnum } from '../../../foundation/stringEnum';

export const PurchaseStrategyType = stringEnum(
  'SUBSCRIPTION',
  'FIXED_DATE',
  'PPV',
  'EXTERNALLY_ACQUIRED',
);
export type PurchaseStrategyType = keyof typeof PurchaseStrategyType;
/**
 * Of the statuses below, `ACTIVE` and `TRIAL_ACTIVE` let the viewer watch.
 */
export const LicenceType = stringEnum('STANDARD', 'FREE');
export const LicenceStatus = stringEnum('ACTIVE', 'INACTIVE', 'TRIAL_ACTIVE', 'EXPIRED');
/**
 * The constants from here to `DiscountSource` list values in the service's data about plans. The client
 * doesn't use them.
 */
export const SubscriptionPendingAction = stringEnum(
  'REFRESH_PAYMENT_DETAILS',
  'CONFIRMED_PAYMENT_REQUIRED',
);
export const AutoRenewingStatus = stringEnum('UNKNOWN_RENEWING', 'AUTO_RENEWING', 'NON_RENEWING');
export const PauseState = stringEnum(
  'ALLOWED',
  'NOT_ALLOWED',
  'PAUSED',
  'PAUSE_REQUESTED',
  'RESUME_REQUESTED',
);
export const LicenceStyleSize = stringEnum('SMALLER', 'NORMAL', 'LARGER');
export const RevokeEntitlementType = stringEnum('ALLOW', 'DISALLOW');
export const ActivationStrategyType = stringEnum('CONFIRM_PAYMENT');
export const PriceMigrationType = stringEnum('OPT_OUT', 'OPT_IN');
export const PriceMigrationStatus = stringEnum('LEAVE', 'CONTINUE');
export const DiscountState = stringEnum('ACTIVE', 'UPCOMING', 'EXPIRED');
export const DiscountType = stringEnum('PERCENTAGE', 'AMOUNT');
export const AppliedDiscountStatus = stringEnum('DISCOUNT_ALREADY_APPLIED', 'CAN_APPLY_DISCOUNT');
export const DiscountSource = stringEnum('CANCELLATION_DISCOUNT', 'PROMOTIONAL_DISCOUNT');

export const PaymentProviders = stringEnum(
  'APPLE_IAP',
  'GOOGLE_IAP',
  'AMAZON_IAP',
  'ROKU_IAP',
  'MICROSOFT_IAP',
  'PAYCELL',
  'PAYPAL',
  'ADYEN',
  'ZERO_BALANCE',
  'STRIPE',
);

/**
 * `APPLE` is 0 and therefore falsy, so compare with `undefined` instead of testing for truth.
 */
export const AppStore = { APPLE: 0, AMAZON: 1, GOOGLE: 2, UNKNOWN: 3 } as const;
export type AppStore = (typeof AppStore)[keyof typeof AppStore];

/**
 * `as const` keeps each path as a literal type and makes the object read-only.
 */
export const END_POINTS = {
  licences: '/licence',
  receiptApple: '/appleStore/receipt',
  receiptGoogle: '/googlePlay/receipt',
  receiptAmazon: '/amazoniap/receipt',
} as const;
