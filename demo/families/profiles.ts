import { randomUUID } from 'node:crypto';
import { validateFields } from '../core/body';
import { HttpError, requireFound } from '../core/http';
import { forViewer, type ViewerCall } from '../core/routes';
import { accountOf, createSessionToken } from '../people/accounts';
import { type Profile, validateProfile } from '../people/profiles';
import { isChild } from '../records/access';
import { realmDocument } from '../records/realmDocument';

/**
 * Returns the tenant's settings for profiles. Profiles refer to an avatar by its number, beginning with
 * 1.
 */
function profileSettingsOf(call: ViewerCall) {
  const { avatars = [], maxAvailable = 1 } = realmDocument(call).profileConfiguration ?? {};
  return { avatars, maxAvailable };
}

const profileOf = (call: ViewerCall<{ id: string }>) =>
  requireFound(
    accountOf(call).profiles.find(({ profileId }) => profileId === call.params.id),
    'profile',
  );

const recordOf = (profile: Profile, call: ViewerCall) => ({
  ...profile,
  accountId: call.viewer.sub,
  avatar: profileSettingsOf(call).avatars[profile.avatar - 1],
});

/** Endpoints for the profiles of an account, and for the PIN that protects the profiles of adults. */
export const profilesRoutes = [
  forViewer.get('/api/v1/profile', (call) => {
    const { profiles, profilePin, isNew } = accountOf(call);
    return {
      items: profiles.map((profile) => recordOf(profile, call)),
      flow: isNew ? 'CREATE_PROFILE' : 'NONE',
      pinProtection: profilePin ? 'PROTECTED' : 'UNPROTECTED',
    };
  }),

  forViewer.get('/api/v1/profile/:id', (call) => recordOf(profileOf(call), call)),

  forViewer.post('/api/v1/profile', (call) => {
    const { profiles } = accountOf(call);
    const { avatars, maxAvailable } = profileSettingsOf(call);
    const fields = validateProfile(call.body, avatars);
    if (profiles.length >= maxAvailable) {
      throw new HttpError(409, 'The account has the maximum number of profiles');
    }
    const id = randomUUID();
    profiles.push({ ...fields, profileId: id, category: 'SECONDARY' });
    return { id };
  }),

  forViewer.put('/api/v1/profile/:id', (call) => {
    const profile = profileOf(call);
    const fields = validateProfile(call.body, profileSettingsOf(call).avatars);
    if (profile.category === 'MAIN' && fields.type !== profile.type) {
      throw new HttpError(403, 'The type of the main profile cannot be changed');
    }
    Object.assign(profile, fields);
    if (profile.category === 'MAIN') accountOf(call).isNew = false;
  }),

  forViewer.delete('/api/v1/profile/:id', (call) => {
    const profile = profileOf(call);
    if (profile.category === 'MAIN') throw new HttpError(403, 'The main profile cannot be deleted');
    const account = accountOf(call);
    account.profiles = account.profiles.filter((other) => other !== profile);
  }),

  /** Selects a profile and returns a session token for it. Profiles of children don't need the PIN. */
  forViewer.post('/api/v1/profile/:id', (call) => {
    const { 'profile-id': id, pin } = validateFields(call.body, {
      'profile-id': 'text',
      pin: 'text?',
    });
    if (id !== call.params.id) throw new HttpError(400, '"profile-id" names another profile');
    const account = accountOf(call);
    const profile = profileOf(call);
    if (profile.type === 'ADULT' && account.profilePin && account.profilePin !== pin) {
      throw new HttpError(403, 'zidudPinMustBeValid');
    }
    account.profileBySession.set(call.viewer.sid, profile);
    return { authToken: createSessionToken(call) };
  }),

  /** Sets the profile PIN, or removes it if the request has none. */
  forViewer.put('/api/v1/profile/pin', (call) => {
    const { pin } = validateFields(call.body, { pin: 'text?' });
    if (pin !== undefined && !/^\d{4}$/.test(pin)) throw new HttpError(400, 'zidudPinMustBeValid');
    const account = accountOf(call);
    if (account.profilePin && isChild(call.viewer)) {
      throw new HttpError(403, 'Only an adult may change the PIN');
    }
    account.profilePin = pin;
  }),

  /**
   * Lets the viewer set a new PIN on the website. No email is sent: the client displays the website's
   * address. Children may request this as well, since the website asks for the password of the account.
   */
  forViewer.post('/api/v1/profile/pin', (call) => {
    accountOf(call).forgottenPin = 'profilePin';
  }),
];
