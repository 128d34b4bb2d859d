/** Converts "ADD_TO_FAVOURITES" to "addToFavourites". */
type CamelCase<Name extends string> = Name extends `${infer First}_${infer Rest}`
  ? `${Lowercase<First>}${PascalCase<Rest>}`
  : Lowercase<Name>;
type PascalCase<Name extends string> = Name extends `${infer First}_${infer Rest}`
  ? `${Capitalize<Lowercase<First>>}${PascalCase<Rest>}`
  : Capitalize<Lowercase<Name>>;

type LabelKeys<Name extends string, Exceptions> = {
  readonly [Member in Name]: Member extends keyof Exceptions
    ? Exceptions[Member]
    : CamelCase<Member>;
};

const camelCase = (name: string) =>
  name.toLowerCase().replace(/_(.)/g, (_, letter: string) => letter.toUpperCase());

/**
 * Creates an object with a label key for each name. The key is the name in camel case, unless
 * `exceptions` contains another one.
 */
function labelKeys<
  const Name extends string,
  const Exceptions extends { [Member in keyof Exceptions]: Member extends Name ? string : never },
>(names: readonly Name[], exceptions = {} as Exceptions) {
  const entries = names.map((name) => [name, camelCase(name)]);
  return { ...Object.fromEntries(entries), ...exceptions } as LabelKeys<Name, Exceptions>;
}

const captionKeys = {
  BACKGROUND_COLOR: 'closedCaptionBackgroundColour',
  BACKGROUND_OPACITY: 'closedCaptionCharacterBackgroundOpacity',
  CHARACTER_EDGE_STYLE: 'closedCaptionCharacterEdgeStyle',
  CLOSED_CAPTION_PREVIEW: 'closedCaptionPreviewText',
  FONT_COLOR: 'closedCaptionFontColour',
  FONT_OPACITY: 'closedCaptionCharacterFontOpacity',
  FONT_SIZE: 'closedCaptionFontSize',
  FONT_TYPE: 'closedCaptionFontType',
  RESET: 'Reset',
  WINDOW_COLOR: 'closedCaptionWindowColour',
  WINDOW_OPACITY: 'closedCaptionCharacterWindowOpacity',
} as const;

export const BUTTON_LABELS = labelKeys(
  [
    'ADD_TO_FAVOURITES',
    'ALREADY_PURCHASED_SUBSCRIPTION',
    'ANNOTATIONS',
    'AUDIO_AND_SUBTITLES',
    'BACK',
    'BUY',
    'CHOOSE_LANGUAGE',
    'CLOSED_CAPTION_CUSTOMISATION',
    'CONSENT_MANAGEMENT',
    'DESCRIPTION',
    'DEV_MENU',
    'DISABLE_PARENTAL_CONTOL',
    'EMAIL',
    'ENABLE_PARENTAL_CONTROL',
    'EPG_PROGRAMME_START_BEGINNING',
    'EPG_PROGRAMME_START_LIVE',
    'FAST_FORWARD',
    'FAVOURITE',
    'FORGOT_PASSWORD',
    'FTEC_PROMPT_CONFIRMATION',
    'GO_BACK',
    'GO_LIVE',
    'HISTORY',
    'HOME',
    'INFO',
    'LIVE',
    'LIVE_NOW',
    'LOAD_MORE',
    'LOADING',
    'LOGOUT',
    'MY_WATCHLISTS',
    'NEXT',
    'PARTITIONS',
    'PAUSE',
    'PLAY',
    'PLAY_FROM_BEGINNING',
    'PLAYER_EPG_BUTTON',
    'PREFERENCES',
    'PREVIOUS',
    'REFRESH_PIN',
    'REMOVE_FROM_FAVOURITES',
    'RESTART',
    'RESTORE_PURCHASE',
    'RESUME',
    'REWIND',
    'SIGN_IN',
    'SIGN_UP',
    'SIGN_UP_SPLASH_HERO',
    'SIGN_UP_SPLASH_SUB',
    'SKIP_CREDITS',
    'SKIP_INTRO',
    'SUBEVENTS',
    'SUBMIT',
    'SUBSCRIPTION',
    'TOGGLE_PARENTAL_CONTROLS',
    'TRY_AGAIN',
    'TV_PLAYER_EPG',
    'TV_SUB_PROMPT',
    'UP_NEXT',
    'ENABLE_PROFILE_PIN_PROTECTION',
    'DISABLE_PROFILE_PIN_PROTECTION',
    'PIN_PROTECTION',
    'ADD_TO_WATCHLIST',
  ],
  {
    CONSENT_MANAGEMENT: 'consentManagementButton',
    DEV_MENU: 'Dev Menu',
    DISABLE_PARENTAL_CONTOL: 'disableParentalControl',
    LOGOUT: 'logOut',
    PLAYER_EPG_BUTTON: 'playerEPGButton',
    PREVIOUS: 'previousIcon',
    SUBEVENTS: 'fightCardsTab',
    TOGGLE_PARENTAL_CONTROLS: 'toggleParentalControl',
    TV_PLAYER_EPG: 'tvPlayerEPG',
    ENABLE_PROFILE_PIN_PROTECTION: 'enablePinProtection',
    DISABLE_PROFILE_PIN_PROTECTION: 'disablePinProtection',
  },
);

export const TTS_LABELS = labelKeys(
  [
    'AUDIO',
    'BACKGROUND_COLOR',
    'BACKGROUND_OPACITY',
    'CHARACTER_EDGE_STYLE',
    'CLOSED_CAPTION_PREVIEW',
    'CONSENT_MANAGEMENT',
    'CONSENT_MANAGEMENT_DESCRIPTION',
    'END_OF_VIDEO_PAUSE',
    'ENTER_NEW_PIN',
    'ENTER_PIN',
    'EPG_CLOSING',
    'EPG_OPENING',
    'FAST_FORWARD',
    'ZIDUD_PIN_MUST_BE_VALID',
    'FONT_COLOR',
    'FONT_OPACITY',
    'FONT_SIZE',
    'FONT_STYLE',
    'FONT_TYPE',
    'FORGOT_PASSWORD',
    'FORGOT_PIN',
    'FORGOT_PIN_EMAIL_SENT',
    'FORWARD',
    'NOW_PLAYING',
    'PARENTAL_CONTROL',
    'PARENTAL_CONTROLS_DESCRIPTION',
    'PASSWORD_REQUIRED',
    'PAUSED_CURRENT_TIME',
    'PAUSING',
    'PIN_LOGIN_SIGNING_IN',
    'PIN_LOGIN_WAIT',
    'PLAYING',
    'PLAYING_CURRENT_TIME',
    'PLAYING_LIVE',
    'RESET',
    'RESET_PASSWORD_SENT',
    'REWIND',
    'REWINDING',
    'SOMETHING_WENT_WRONG',
    'STOPPED',
    'SUBTITLES',
    'THIS_EVENT_HAS_ENDED',
    'TTS_SELECTED',
    'UPCOMING',
    'VALID_EMAIL_REQUIRED',
    'WINDOW_COLOR',
    'WINDOW_OPACITY',
    'CONFIRM',
  ],
  {
    ...captionKeys,
    ENTER_NEW_PIN: 'enterYourNewParentalPin',
    ENTER_PIN: 'enterYourCurrentParentalPin',
    EPG_CLOSING: 'ttsCloseEPG',
    EPG_OPENING: 'ttsOpenEPG',
    PARENTAL_CONTROLS_DESCRIPTION: 'parentalControlDescription',
    PIN_LOGIN_WAIT: 'pinLoginWaitMessage',
    RESET_PASSWORD_SENT: 'resetPasswordEmailSent',
    SOMETHING_WENT_WRONG: 'sorrySomethingWentWrong',
  },
);

export const VIDEO_PLAYER_LABELS = labelKeys(
  [
    'ADS_COUNTDOWN_AD',
    'ADS_COUNTDOWN_OF',
    'BACKGROUND_COLOR',
    'BACKGROUND_OPACITY',
    'CHARACTER_EDGE_STYLE',
    'CLOSED_CAPTION_PREVIEW',
    'FONT_COLOR',
    'FONT_OPACITY',
    'FONT_SIZE',
    'FONT_TYPE',
    'MORE_EPISODES',
    'OFFLINE_DESCRIPTION',
    'RESET',
    'SUBTITLE',
    'TRYING_TO_LOAD_VIDEO',
    'WATCHLIST',
    'WINDOW_COLOR',
    'WINDOW_OPACITY',
  ],
  captionKeys,
);

export const IAP_LABELS = labelKeys(
  [
    'ACTIVE',
    'BUY',
    'FREE',
    'FREE_PRICE',
    'FTEC_PROMPT_DESCRIPTION',
    'FTEC_PROMPT_TITLE',
    'IOS_POLICY_PART1',
    'IOS_POLICY_PART2',
    'IOS_POLICY_PART3',
    'IOS_PPV_POLICY_PART1',
    'IOS_PPV_POLICY_PART2',
    'LICENCE_DOWNGRADE',
    'LICENCE_UPGRADE',
    'SELECT_A_PLAN',
    'TRIAL_STARTED',
    'UNAVAILABLE',
  ],
  { IOS_PPV_POLICY_PART1: 'iosPPVPolicyPart1', IOS_PPV_POLICY_PART2: 'iosPPVPolicyPart2' },
);

export const TRANSLATION_LABELS = labelKeys(
  [
    'ACCOUNT',
    'ADULT',
    'AMOUNT',
    'AN_ERROR_OCCURED',
    'APP_UPDATE',
    'APP_VERSION_OUTDATED',
    'APP_VERSION_UPDATE',
    'AUDIO_LANGUAGE',
    'AUTOPLAY',
    'AUTOPLAY_EXPLANATION',
    'AVAILABLE_ON',
    'CHILD',
    'CHOOSE_AUDIO_LANGUAGE',
    'CHOOSE_LANGUAGE',
    'CHOOSE_SUBTITLE_LANGUAGE',
    'CLOSE',
    'CONFIRM_PAYMENT_TITLE',
    'CREATE_PROFILE',
    'DEFAULT',
    'DEFAULT_CARD',
    'DELETE_PROFILE',
    'DELETE_PROFILE_DESCRIPTION',
    'DELETE_PROFILE_TITLE',
    'DISPLAY_LANGUAGE',
    'EDIT_PROFILE',
    'EMAIL',
    'ENABLE_PROFILE_PIN_PROTECTION_DESCRIPTION',
    'EPG_GO_BACK',
    'EPG_GO_FORWARD',
    'EPG_TODAY',
    'FAVOURITES',
    'GO_BACK',
    'KIDS',
    'LIVE',
    'MAIN_PROFILE_DESCRIPTION',
    'NO',
    'NO_PROGRAMME_GUIDE',
    'OFF',
    'ON',
    'PASSWORD',
    'PIN_PROTECTION_EXPLANATION',
    'PLAYLISTS',
    'POPULAR_VIDEOS',
    'PROFILE_AVATAR',
    'PROFILE_NAME',
    'PROFILE_TYPE',
    'PROFILE_TYPE_DESCRIPTION',
    'RELOAD',
    'SAVE_PROFILE',
    'SEARCH',
    'SEASON_COUNTER',
    'SEASONS',
    'SELECT_AVATAR',
    'SELECT_LANGUAGE',
    'SELECT_PROFILE',
    'SERIES',
    'SIGN_IN',
    'SUBTITLE_LANGUAGE',
    'SUBTITLES_OFF',
    'TAX',
    'TV_FIGHTER_STATS_CTA',
    'UNAVAILABLE_LICENCE',
    'UPCOMING',
    'UPGRADE_YOUR_PLAN_TO_WATCH',
    'VIDEOS',
    'VIEW_ALL',
    'VISIT_PAGE',
    'WATCH_AGAIN',
    'WATCHING_NOW',
    'WEBOS5_LANGUAGE_WARNING',
    'WELCOME_BACK',
    'WHOS_WATCHING',
    'ADS_COUNTDOWN_AD',
    'ADS_COUNTDOWN_OF',
    'SKIP_AD',
    'SKIP_AD_IN',
    'WTW_NOT_AVAILABLE',
    'YES',
  ],
  {
    ENABLE_PROFILE_PIN_PROTECTION_DESCRIPTION: 'enablePinProtectionModalDescription',
    POPULAR_VIDEOS: 'popularVods',
    PROFILE_AVATAR: 'avatar',
    PROFILE_NAME: 'name',
    SELECT_AVATAR: 'chooseAvatar',
  },
);

export const ALERTS = {
  CANCEL: 'cancel',
  DELETE: 'delete',
  LOGOUT_CONFIRMATION: 'logoutConfirmation',
  OK: 'ok',
  VERIFYING_PURCHASE: 'verifyingPurchase',
  NAME_TOO_SHORT: 'nameTooShortErrorMessage',
  NAME_TOO_LONG: 'nameTooLongErrorMessage',
} as const;

/** Label keys of texts about the state or the result of a purchase. */
export const PURCHASE_LABELS = {
  ADD_CARD_AT: 'addCardAt',
  ASK_ADULT: 'askAdult',
  ASK_ADULT_DESCRIPTION: 'askAdultDescription',
  COMPLETE: 'checkoutSuccessful',
  NOT_CONFIRMED: 'purchaseNotConfirmed',
  NOT_CONFIRMED_DESCRIPTION: 'purchaseNotConfirmedDescription',
  PAYMENT_OPEN: 'paymentOpen',
  PENDING: 'purchasePending',
  PENDING_DESCRIPTION: 'purchasePendingDescription',
  TO_FINISH: 'purchaseToFinish',
  REFUSED: 'purchaseRefused',
  REFUSED_DESCRIPTION: 'purchaseRefusedDescription',
  OF_ANOTHER_ACCOUNT: 'purchaseOfAnotherAccount',
  OF_ANOTHER_ACCOUNT_DESCRIPTION: 'purchaseOfAnotherAccountDescription',
  UNANSWERED_DESCRIPTION: 'purchaseUnansweredDescription',
  UNANSWERED_WAIT: 'purchaseUnansweredWait',
  STORE_AWAY: 'storeAway',
  STORE_SETTINGS: 'storeAccountSettings',
  RESTORED: 'subscriptionAlertRestoreTitleSuccess',
  RESTORED_DESCRIPTION: 'subscriptionAlertRestoreMessageSuccess',
  NOT_PAID: 'paymentError',
  NOT_RESTORED: 'subscriptionAlertRestoreTitleError',
  NOTHING_TO_RESTORE: 'subscriptionAlertErrorRestoreEmpty',
  RESTORE_FAILED: 'subscriptionAlertErrorRestoreFailed',
} as const;

/** Label keys of the terms and conditions for plans. */
export const TERMS_LABELS = {
  TITLE: 'termsAndConditions',
  CONTENT: 'termsContent',
  AGREE: 'consentAgree',
} as const;

export const ERROR_TITLE_LABELS = labelKeys(
  [
    'AUTHENTICATION_ERROR',
    'DEFAULT_ERROR_MESSAGE',
    'ERROR_ACCESSING_VIDEO',
    'EVENT_NOT_AVAILABLE_IN_TERRITORY',
    'FREETRIALDENIED',
    'MANAGE_YOUR_SUBSCRIPTIONS',
    'NO_CONTENT_AVAILABLE',
    'NO_RESULTS',
    'WATCHING_VIDEO_ON_ANOTHER_DEVICE',
  ],
  {
    DEFAULT_ERROR_MESSAGE: 'sorrySomethingWentWrong',
    FREETRIALDENIED: 'freeTrialDenied',
    MANAGE_YOUR_SUBSCRIPTIONS: 'toManageYourSubscriptions',
  },
);

export const ERROR_DESCRIPTION_LABELS = labelKeys(
  [
    'APPLE_TV_ERROR_MESSAGE',
    'CONTENT_NOT_AVAILABLE',
    'DEFAULT_ERROR_MESSAGE',
    'ERROR',
    'NO_CREDITCARDS_IN_USER_ACCOUNT',
    'NO_RESULTS_SUBTITLE',
    'OFFLINE',
    'PLEASE_TRY_AGAIN_VIDEO_ERROR',
    'REFRESH_PAGE_NO_AUTH_CODE',
    'TO_WATCH_HERE_CLOSE_OTHER_SESSIONS',
    'UNIQUE_ERROR_ID',
    'USEWEBORMOBILE',
    'YOU_ARE_NOT_ALLOWED',
  ],
  {
    DEFAULT_ERROR_MESSAGE: 'errorOccurredPleaseTryAgain',
    NO_CREDITCARDS_IN_USER_ACCOUNT: 'noCreditCardsInUserAccount',
    OFFLINE: 'unfortunatelyYouAreOffline',
    USEWEBORMOBILE: 'useWebOrMobile',
    YOU_ARE_NOT_ALLOWED: 'youreNotAllowedVideoForbidden',
  },
);

export const EPG_MENU_LABELS = {
  TODAY: 'today',
  TOMORROW: 'tomorrow',
  LATER: 'later',
  LIVE: 'live',
} as const;

export const EPG_NOW_AND_NEXT_LABELS = { NEXT: 'next', NOW: 'now' } as const;

export const PLAYLIST_LABELS = {
  VIDEO_COUNT: 'videoCount',
  VIDEO_COUNT_PLURAL: 'videoCountPlural',
} as const;

export const SEASON_LABELS = {
  EPISODE_COUNT: 'episodeCount',
  EPISODE_COUNT_PLURAL: 'episodeCountPlural',
} as const;

export const SERIES_LABELS = {
  SEASON_COUNT: 'seasonCount',
  SEASON_COUNT_PLURAL: 'seasonCountPlural',
} as const;

export const WATCHLIST_LABELS = {
  ADDED: 'addToWatchlistSuccess',
  ALREADY_THERE: 'duplicatedItemMessage',
  NOT_EDITABLE: 'sharedWatchlistIsNotEditable',
  REMOVAL: 'deleteItemPrompt',
  DELETED: 'watchlistDoesntExist',
} as const;
