import builtIn from '../../config/labels';
import { fallbackTexts } from '../../src/localisation/fallbackTexts';

/**
 * Labels that this tenant words differently from the texts in the client, and labels that the client
 * doesn't contain.
 */
const tenantLabels = {
  annotations: 'Key Moments',
  decision: 'Decision',
  // Clients display this text with all errors that have no text of their own. The built-in text
  // mentions only a wrong PIN.
  errorOccurredPleaseTryAgain: 'An error occurred, please try again',
  // Clients join the texts of a price into one sentence: "Free for 7 days then $5.99 per month".
  freeForDay: 'for {{nb}} day',
  freeForDays: 'for {{nb}} days',
  perDay: 'per day',
  perMonth: 'per month',
  perSixMonths: 'per six months',
  perWeek: 'per week',
  perYear: 'per year',
  separatorThen: 'then',
  // The demo service can't send emails, so the text contains the address of a web page.
  forgotPinEmailSent: 'Set a new PIN at {{address}}',
  newPinSet: 'Your new PIN is set',
  freeTrialDenied: 'You have used your free trial',
  iosPolicyPart2:
    'Your subscription renews automatically until you cancel it in the settings of your store account.',
  other: 'Other',
  partitions: 'My Teams',
  restorePurchase: 'Restore Purchases',
  // This text is displayed on the button that opens the list of plans, and on the plans themselves.
  selectAPlan: 'Choose Plan',
  subtitle: 'Subtitles',
  // Clients append where the subscription was bought, for example on a website.
  toManageYourSubscriptions: 'You can manage your subscription where you bought it',
  upcomingEvents: 'Upcoming Events',
  // Don't speak of an upgrade, as the built-in text does: most viewers of locked titles have no plan
  // yet.
  upgradeYourPlanToWatch: 'Choose a plan to watch this video',
  videoCount: '{{vodCount}} Video',
  videoCountPlural: '{{vodCount}} Videos',
  watchFromBeginning: 'Watch from Beginning',
  // On the sign-in screen, "Sign In" follows in the same line.
  welcomeBack: 'Welcome –',
};

/** All English labels of the demo tenant, by their keys. */
export const english = { ...builtIn.translations.en_US, ...fallbackTexts, ...tenantLabels };

export type Labels = Record<keyof typeof english, string>;
