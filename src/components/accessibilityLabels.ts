const names = [
  'PARTICIPANT_IMAGE',
  'EPG_TAB',
  'EPG_CARD',
  'EPG_SCHEDULE',
  'EMAIL',
  'PASSWORD',
  'SIGNIN',
  'FORGOT_PASSWORD',
  'FORGOT_PASSWORD_PAGE_TITLE',
  'FORGOT_PASSWORD_EMAIL',
  'FORGOT_PASSWORD_SUBMIT_BUTTON',
  'FORGOT_PASSWORD_BACK_BUTTON',
  'HERO_BUTTON',
  'SECONDARY_HERO_BUTTON',
  'TABBAR_BUTTON_ACCOUNT',
  'TABBAR_BUTTON_LIVE',
  'TABBAR_BUTTON',
  'BUCKET_NAME',
  'ACCOUNT_TITLE',
  'ACCOUNT_EMAIL',
  'LOGOUT',
  'RESTORE_PURCHASE',
  'HISTORY_TITLE',
  'SEARCH_INPUT',
  'VIDEO_DESCRIPTION_PAGE_TITLE',
  'VIDEO_DESCRIPTION_TEXT',
  'VIDEO_PLAY_FROM_BEGINNING',
  'RESUME',
  'ADD_TO_FAVOURITES',
  'ADDED_TO_FAVOURITES',
  'ADD_TO_WATCHLISTS',
  'ADDED_TO_WATCHLISTS',
  'VIDEO_PLAY_BUTTON',
  'UPCOMING_PAGE_TITLE',
  'UPCOMING_TEXT',
  'UPCOMING_PAGE_LOCATION',
  'UPCOMING_PAGE_DATE',
  'UPCOMING_PAGE_TIME',
  'PAUSED_VIDEO_TITLE',
  'PAUSED_VIDEO_TEXT',
  'LIVE_EVENTS_COUNT',
  'LICENSE_TITLE',
  'LICENSE_PRICE',
  'LICENSE_IS_ACTIVE',
  'LICENSE_SELECT_A_PLAN',
  'APP_VERSION',
  'HERO_SLIDER_THUMBNAIL',
  'SECTION_CARD',
] as const;
type Name = (typeof names)[number];

/**
 * Labels that can't be derived from their key, as "EPG Tab" can from `EPG_TAB`. Keep them unchanged,
 * including the spelling mistakes: external tools, such as automated tests, find controls by them.
 */
const exceptions: Partial<Record<Name, string>> = {
  PARTICIPANT_IMAGE: 'Participant image',
  EPG_SCHEDULE: 'EPG Schedule Indicator',
  SIGNIN: 'Sign In',
  SECONDARY_HERO_BUTTON: 'Secondary hero Button',
  TABBAR_BUTTON_ACCOUNT: 'TabBar Button Account',
  TABBAR_BUTTON_LIVE: 'TabBar Button Live',
  TABBAR_BUTTON: 'TabBar Button',
  VIDEO_DESCRIPTION_TEXT: 'Video Descritpion Text',
  PAUSED_VIDEO_TITLE: 'Paused_Video_Title',
  LICENSE_TITLE: 'Licence Title Annual',
  LICENSE_PRICE: 'License Price $45',
  LICENSE_SELECT_A_PLAN: 'License Select A plan',
  SECTION_CARD: 'Section Card Title',
};

const formatWord = (part: string) =>
  part === 'EPG' ? part : part.charAt(0) + part.slice(1).toLowerCase();

/**
 * Accessibility labels of controls and texts. Most are created from their names: `EPG_TAB` becomes "EPG
 * Tab".
 */
export const AccessibilityLabels = Object.fromEntries(
  names.map((name) => [name, exceptions[name] ?? name.split('_').map(formatWord).join(' ')]),
) as Record<Name, string>;
