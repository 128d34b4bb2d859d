import { expect, test, vi } from 'vitest';
import { createClientStore } from '../../test/clientStore';
import { $realm } from '../foundation/realm/service';
import { getStore } from '../lib/store/core/holder';
import { TextActions } from '../lib/store/text/actions';
import { CookieNotificationService } from './cookieNotification';

function createClient(withCookieBanner: boolean) {
  createClientStore();
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const stored = new Map<string, string>();
  const storage = {
    get: async (key: string) => stored.get(key),
    set: async (key: string, value: string) => void stored.set(key, value),
  };
  const { data } = $realm;
  const settings = { ...data.settings, withCookieBanner };
  const cookies = new CookieNotificationService(storage, { data: { ...data, settings } });
  return { cookies, stored };
}

test.each([
  [true, 'We use cookies', 'true'],
  [false, undefined, undefined],
])(
  'with the banner enabled: %s, its text is %s, and displaying it counts as agreement',
  async (has, text, agreed) => {
    const { cookies, stored } = createClient(has);
    await cookies.init();
    const translations = { en_US: { cookieBannerText: 'We use cookies' } };
    getStore()?.dispatch(TextActions.fetchSuccess({ translations }));
    expect(cookies.cookieBannerText).toBe(text);
    cookies.showCookieNotification();
    await vi.waitFor(() => expect(stored.get('cookiePolicyAgreed')).toBe(agreed));
    expect(await cookies.getAgreed()).toBe(has);
  },
);
