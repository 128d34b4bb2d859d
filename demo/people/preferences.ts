import { validateFields } from '../core/body';
import { HttpError } from '../core/http';
import type { ViewerCall } from '../core/routes';
import { memoizePerViewer } from '../core/world';
import { accountsOf } from './accounts';

const defaultPreferences = {
  audioLanguage: '',
  autoAdvance: true,
  hideSpoilers: false,
  language: '',
  newsletterSubscription: true,
  notificationEmail: false,
  notificationLive: false,
  notificationPush: false,
  personalizedAd: false,
  preferredMeasurementUnit: 'imperial',
  subTitleLanguage: '',
  subTitles: false,
  videoSocial: true,
  videoMobileData: false,
};

type Preferences = typeof defaultPreferences;

/**
 * Returns the preferences of an account or a guest. A guest's preferences are lost when the session
 * ends.
 */
const accountPreferencesOf = memoizePerViewer(() => ({ ...defaultPreferences }));

const languages = ['audioLanguage', 'language', 'subTitleLanguage'];
/** Preferences that each profile stores for itself. All others belong to the account. */
const perProfile = [...languages, 'autoAdvance', 'subTitles'];

/**
 * Converts a preference of a profile to the account's format. Languages are "en-US" in accounts and
 * "en_US" in profiles. For a language that is turned off, accounts have the text "false", and profiles
 * the boolean.
 */
const toAccountFormat = (name: string, value: unknown) =>
  languages.includes(name) ? String(value).replace('_', '-') : value;
function toProfileFormat(value: unknown) {
  if (value === 'false') return false;
  return typeof value === 'string' ? value.replace('-', '_') : value;
}

function validatePreferences(body: unknown): Partial<Preferences> {
  const changes: Record<string, unknown> = validateFields(body, {});
  for (const [name, value] of Object.entries(changes)) {
    const kind = typeof defaultPreferences[name as keyof Preferences];
    if (typeof value !== kind) {
      throw new HttpError(400, `"${name}" is no preference, or has the wrong type`);
    }
  }
  return changes;
}

type Caller = Pick<ViewerCall, 'world' | 'viewer'>;

const profileInUse = (call: Caller) =>
  accountsOf(call)
    .get(call.viewer.sub)
    ?.profiles.find(({ profileId }) => profileId === call.viewer.pro?.id);

/** Returns the viewer's preferences. Those of the selected profile override those of the account. */
export function preferencesOf(call: Caller): Preferences & { parentalLocked: boolean } {
  const profileEntries = Object.entries(profileInUse(call)?.preferences ?? {});
  return {
    ...accountPreferencesOf(call),
    ...Object.fromEntries(
      profileEntries.map(([name, value]) => [name, toAccountFormat(name, value)]),
    ),
    parentalLocked: accountsOf(call).get(call.viewer.sub)?.isRestricted ?? false,
  };
}

export function changePreferences(call: Caller & Pick<ViewerCall, 'body'>) {
  const profile = profileInUse(call);
  for (const [name, value] of Object.entries(validatePreferences(call.body))) {
    if (profile && perProfile.includes(name)) profile.preferences[name] = toProfileFormat(value);
    else Object.assign(accountPreferencesOf(call), { [name]: value });
  }
}
