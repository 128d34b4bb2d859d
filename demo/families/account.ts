import { validateFields } from '../core/body';
import { HttpError } from '../core/http';
import { forViewer } from '../core/routes';
import { accountOf, createSessionToken, deleteAccount } from '../people/accounts';
import { changePreferences, preferencesOf } from '../people/preferences';

export const accountRoutes = [
  forViewer.get('/api/v2/user/profile', (call) => {
    const { email, firstName, fullName, createdAt } = accountOf(call);
    return {
      // The API uses the email address as the id here. The id of the account is in the session token.
      id: email,
      contactEmail: email,
      createdDate: createdAt,
      name: { firstName, fullName },
      preferredLocale: preferencesOf(call).language.replace('-', '_'),
    };
  }),

  forViewer.get('/api/v2/user/preferences', preferencesOf),

  forViewer.put('/api/v2/user/preferences', (call) => {
    changePreferences(call);
    return preferencesOf(call);
  }),

  forViewer.delete('/api/v4/user', (call) => deleteAccount(call, accountOf(call))),

  /**
   * Turns parental control on or off. Returns a new session token, because it contains this setting.
   */
  forViewer.post('/api/v1/parental-control', (call) => {
    const { pin, status } = validateFields(call.body, { pin: 'text', status: 'text' });
    if (!/^\d{4}$/.test(pin)) throw new HttpError(400, 'zidudPinMustBeValid');
    if (!['RESTRICTED', 'NON_RESTRICTED'].includes(status)) {
      throw new HttpError(400, '"status" must be RESTRICTED or NON_RESTRICTED');
    }
    const account = accountOf(call);
    if (account.isRestricted && account.parentalPin && account.parentalPin !== pin) {
      throw new HttpError(403, 'zidudPinMustBeValid');
    }
    account.isRestricted = status === 'RESTRICTED';
    account.parentalPin = pin;
    return { authToken: createSessionToken(call) };
  }),

  /**
   * Lets the viewer set a new PIN on the website. No email is sent: the client displays the website's
   * address.
   */
  forViewer.post('/api/v1/parental-control/pin', (call) => {
    accountOf(call).forgottenPin = 'parentalPin';
  }),
];
