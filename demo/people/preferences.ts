import { validateFields } from '../core/body';
import { HttpError } from '../core/http';
import type { ViewerCall } from '../core/routes';
import { memoizePerViewer } from '../core/world';
import { accountsOf } from './accounts';

const firstPreferences = {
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

type Preferences = typeof firstPreferences;

/** Guests have preferences too: they last as long as their session. */
const commonOf = memoizePerViewer(() => ({ ...firstPreferences }));

const languages = ['audioLanguage', 'language', 'subTitleLanguage'];
/** What each profile has for itself. */
const personal = [...languages, 'autoAdvance', 'subTitles'];

/** Accounts write "en-US", and "false" for a language that is switched off; profiles "en_US" and false. */
const asAccount = (name: string, value: unknown) =>
  languages.includes(name) ? String(value).replace('_', '-') : value;
function asProfile(value: unknown) {
  if (value === 'false') return false;
  return typeof value === 'string' ? value.replace('-', '_') : value;
}

function preferencesIn(body: unknown): Partial<Preferences> {
  const changes: Record<string, unknown> = validateFields(body, {});
  for (const [name, value] of Object.entries(changes)) {
    const kind = typeof firstPreferences[name as keyof Preferences];
    if (typeof value !== kind) throw new HttpError(400, `"${name}" is no preference of this kind`);
  }
  return changes;
}

type Caller = Pick<ViewerCall, 'world' | 'viewer'>;

const profileInUse = (call: Caller) =>
  accountsOf(call)
    .get(call.viewer.sub)
    ?.profiles.find(({ profileId }) => profileId === call.viewer.pro?.id);

/** The preferences of the account, and over them those of the profile in use. */
export function preferencesOf(call: Caller): Preferences & { parentalLocked: boolean } {
  const own = Object.entries(profileInUse(call)?.preferences ?? {});
  return {
    ...commonOf(call),
    ...Object.fromEntries(own.map(([name, value]) => [name, asAccount(name, value)])),
    parentalLocked: accountsOf(call).get(call.viewer.sub)?.isRestricted ?? false,
  };
}

export function changePreferences(call: Caller & Pick<ViewerCall, 'body'>) {
  const profile = profileInUse(call);
  for (const [name, value] of Object.entries(preferencesIn(call.body))) {
    if (profile && personal.includes(name)) profile.preferences[name] = asProfile(value);
    else Object.assign(commonOf(call), { [name]: value });
  }
}
