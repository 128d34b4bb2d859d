/*
 * Checks the order in which `changeLanguage` stores the language in the account, changes the texts
 * and restarts the client, and what it undoes on a failure. Each test pretends that the viewer is
 * logged in and reads the requests that a demo service has logged. Faults on the preferences path
 * delay or refuse the storing.
 */
import { expect, test, vi } from 'vitest';
import { createClientStore } from '../../../test/clientStore';
import { reloadApp } from '../../foundation/reloadApp';
import { AccountActions } from '../../lib/store/account/actions';
import { AccountSelectors } from '../../lib/store/account/selectors';
import { getState } from '../../lib/store/core/holder';
import { serviceForTest } from '../../lib/store/testing';
import { $authentication } from '../../session/authentication';
import { changeLanguage } from './changeLanguage';

vi.mock('../../foundation/reloadApp');

const path = '/api/v2/user/preferences';

// Subtitles in French switch to German together with the interface. The value `false` means that
// they are off, and the request then leaves them out.
test.each([
  ['another language', 'fr-FR', { subTitleLanguage: 'de-DE' }],
  ['no language, which stay off', 'false', {}],
])(
  'the client restarts after the language was stored in the account; subtitles in %s',
  async (...given) => {
    const [, subTitleLanguage, subtitles] = given;
    vi.spyOn($authentication, 'isLoggedIn', 'get').mockReturnValue(true);
    const { demo } = await serviceForTest();
    demo.world.faults.add({ path, delay: 200 });
    createClientStore().dispatch(AccountActions.fetchUserPreferencesSuccess({ subTitleLanguage }));
    const account = () => AccountSelectors.getUserPreferencesState(getState());

    const steps: unknown[] = [];
    // Record whether the preferences are still being stored at the moment of the restart. The
    // delay above would expose a restart that doesn't wait: the last step would be `true`.
    vi.mocked(reloadApp).mockImplementation(() => void steps.push(account().isFetching));
    await changeLanguage('de_DE', (locale) => steps.push(locale));
    expect(steps).toEqual(['de_DE', false]);
    expect(demo.world.log.requestsTo(path, 'PUT')[0]?.body).toEqual({
      language: 'de-DE',
      ...subtitles,
    });
  },
);

test('the language does not change if it cannot be stored in the account', async () => {
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  vi.spyOn($authentication, 'isLoggedIn', 'get').mockReturnValue(true);
  const { demo } = await serviceForTest();
  demo.world.faults.add({ path, status: 500 });
  createClientStore();
  const changeLocale = vi.fn();
  await expect(changeLanguage('de_DE', changeLocale)).rejects.toThrow('could not be stored');
  // The storing comes first, so its failure leaves the texts untouched.
  expect(changeLocale).not.toHaveBeenCalled();
});

test.each([
  ['a language', { language: 'en-US', subTitleLanguage: 'fr-FR' }],
  ['none', { language: '', subTitleLanguage: '' }],
])(
  'if the texts cannot be loaded, an account with %s gets its previous language back',
  async (_, before) => {
    vi.spyOn($authentication, 'isLoggedIn', 'get').mockReturnValue(true);
    const { demo } = await serviceForTest();
    createClientStore().dispatch(AccountActions.fetchUserPreferencesSuccess(before));
    const refuse = () => Promise.reject(new Error('There are no texts'));
    await expect(changeLanguage('de_DE', refuse)).rejects.toThrow('There are no texts');
    const stored = () => demo.world.log.requestsTo(path, 'PUT').map(({ body }) => body);
    // The first request stores the new language, the second restores the old preferences.
    // `changeLanguage` can reject before the second is logged, so wait for it.
    await vi.waitFor(() => expect(stored()).toHaveLength(2));
    expect(stored()[1]).toEqual(before);
  },
);
