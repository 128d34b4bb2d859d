import builtIn from '../../config/labels';

/** What this tenant words in its own way, and texts that clients do not bring along. */
const ownWords = {
  adsCountdownAd: 'Ad',
  adsCountdownOf: 'of',
  annotations: 'Key Moments',
  audioLanguage: 'Audio Language',
  decision: 'Decision',
  'Dev Menu': 'Developer Menu',
  displayLanguage: 'Display Language',
  // Every failure without a text of its own shows this one, not only a wrong PIN.
  errorOccurredPleaseTryAgain: 'An error occurred, please try again',
  fontStyle: 'Font Style',
  freeTrialDenied: 'You have used your free trial',
  iosPolicyPart2:
    'Your subscription renews automatically until you cancel it in the settings of your store account.',
  kids: 'Kids',
  nameTooShortErrorMessage: 'Name Too Few Characters',
  on: 'ON',
  other: 'Other',
  partitions: 'Regions and Teams',
  refreshPin: 'New Code',
  saveProfile: 'Save Profile',
  seasonCounter: 'Season',
  seasons: 'Seasons',
  selectProfile: 'Select Profile',
  subtitle: 'Subtitles',
  subtitleLanguage: 'Subtitle Language',
  tvPlayerEPG: 'Schedule',
  upcomingEvents: 'Upcoming Events',
  watchAgain: 'Watch Again',
  watchFromBeginning: 'Watch from Beginning',
  watchlist: 'Watchlist',
};

/** The tenant's texts by the keys under which clients look them up. */
export const english = { ...builtIn.translations.en_US, ...ownWords };

export type Labels = Record<keyof typeof english, string>;
