import { Refusal } from '../core/answer';
import { fieldsOf } from '../core/body';
import { type Asking, forViewer } from '../core/routes';
import { keptForViewers } from '../core/world';
import { accountOf, accountsOf, claimsOf } from '../people/accounts';

const firstPreferences = {
  audioLanguage: '',
  autoAdvance: false,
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

/** Guests have preferences too: they last as long as their session. */
const preferencesOf = keptForViewers(() => ({ ...firstPreferences }));

type Preferences = typeof firstPreferences;

function preferencesIn(body: unknown): Partial<Preferences> {
  const changes: Record<string, unknown> = fieldsOf(body, {});
  for (const [name, value] of Object.entries(changes)) {
    const kind = typeof firstPreferences[name as keyof Preferences];
    if (typeof value !== kind) throw new Refusal(400, `"${name}" is no preference of this kind`);
  }
  return changes;
}

function preferencesRecord(call: Asking) {
  const account = accountsOf(call).get(call.viewer.sub);
  return { ...preferencesOf(call), parentalLocked: account?.isRestricted ?? false };
}

export const accountRoutes = [
  forViewer.get('/api/v2/user/profile', (call) => {
    const { id, email, firstName, fullName, createdAt } = accountOf(call);
    return {
      id,
      contactEmail: email,
      createdDate: createdAt,
      name: { firstName, fullName },
      preferredLocale: preferencesOf(call).language.replace('-', '_'),
    };
  }),

  forViewer.get('/api/v2/user/preferences', preferencesRecord),

  forViewer.put('/api/v2/user/preferences', (call) => {
    Object.assign(preferencesOf(call), preferencesIn(call.body));
    return preferencesRecord(call);
  }),

  forViewer.delete('/api/v4/user', (call) => {
    accountsOf(call).delete(accountOf(call).id);
  }),

  /** Answers with a session token that says what may be watched from now on. */
  forViewer.post('/api/v1/parental-control', (call) => {
    const { pin, status } = fieldsOf(call.body, { pin: 'text', status: 'text' });
    if (!/^\d{4}$/.test(pin)) throw new Refusal(400, 'zidudPinMustBeValid');
    if (!['RESTRICTED', 'NON_RESTRICTED'].includes(status)) {
      throw new Refusal(400, '"status" must be RESTRICTED or NON_RESTRICTED');
    }
    const account = accountOf(call);
    if (account.isRestricted && account.parentalPin && account.parentalPin !== pin) {
      throw new Refusal(403, 'zidudPinMustBeValid');
    }
    account.isRestricted = status === 'RESTRICTED';
    account.parentalPin = pin;
    return { authToken: call.world.tokens.issue(claimsOf(account)).authorisationToken };
  }),

  /** No post leaves this machine, so the forgotten PIN is lifted at once: the next one counts. */
  forViewer.post('/api/v1/parental-control/pin', (call) => {
    accountOf(call).parentalPin = undefined;
  }),
];
