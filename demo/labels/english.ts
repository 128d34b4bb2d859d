import builtIn from '../../config/labels';
import { fallbackTexts } from '../../src/localisation/fallbackTexts';

/** What this tenant words in its own way, and texts that clients do not bring along. */
const ownWords = {
  annotations: 'Key Moments',
  decision: 'Decision',
  // Every failure without a text of its own shows this one, not only a wrong PIN.
  errorOccurredPleaseTryAgain: 'An error occurred, please try again',
  // What a plan costs is read as one sentence: "Free for 7 days then $5.99 per month".
  freeForDay: 'for {{nb}} day',
  freeForDays: 'for {{nb}} days',
  perDay: 'per day',
  perMonth: 'per month',
  perSixMonths: 'per six months',
  perWeek: 'per week',
  perYear: 'per year',
  separatorThen: 'then',
  // The demo service sends no email.
  forgotPinEmailSent: 'Set a new PIN at {{address}}',
  newPinSet: 'Your new PIN is set',
  freeTrialDenied: 'You have used your free trial',
  iosPolicyPart2:
    'Your subscription renews automatically until you cancel it in the settings of your store account.',
  other: 'Other',
  partitions: 'My Teams',
  restorePurchase: 'Restore Purchases',
  // Stands on each plan, too.
  selectAPlan: 'Choose Plan',
  subtitle: 'Subtitles',
  // Where that was follows in a line of its own: on a website, for instance.
  toManageYourSubscriptions: 'You can manage your subscription where you bought it',
  upcomingEvents: 'Upcoming Events',
  // Most who read this have no plan yet.
  upgradeYourPlanToWatch: 'Choose a plan to watch this video',
  videoCount: '{{vodCount}} Video',
  videoCountPlural: '{{vodCount}} Videos',
  watchFromBeginning: 'Watch from Beginning',
  // "Sign In" follows in the same line.
  welcomeBack: 'Welcome –',
};

/** The tenant's texts by the keys under which clients look them up. */
export const english = { ...builtIn.translations.en_US, ...fallbackTexts, ...ownWords };

export type Labels = Record<keyof typeof english, string>;
