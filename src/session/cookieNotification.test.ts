import { expect, test, vi } from 'vitest';
import { createClientStore } from '../../test/clientStore';
import { $realm } from '../foundation/realm/service';
import { getStore } from '../lib/store/core/holder';
import { TextActions } from '../lib/store/text/actions';
import { CookieNotificationService } from './cookieNotification';

function client(withCookieBanner: boolean) {
  createClientStore();
  vi.spyOn(console, 'debug').mockImplementation(() => {});
  const kept = new Map<string, string>();
  const storage = {
    get: async (key: string) => kept.get(key),
    set: async (key: string, value: string) => void kept.set(key, value),
  };
  const { data } = $realm;
  const settings = { ...data.settings, withCookieBanner };
  const cookies = new CookieNotificationService(storage, { data: { ...data, settings } });
  return { cookies, kept };
}

test.each([
  [true, 'We use cookies', 'true'],
  [false, undefined, undefined],
])(
  'with a banner %s the text is %s, and showing it counts as agreeing',
  async (has, text, agreed) => {
    const { cookies, kept } = client(has);
    await cookies.init();
    const translations = { en_US: { cookieBannerText: 'We use cookies' } };
    getStore()?.dispatch(TextActions.fetchSuccess({ translations }));
    expect(cookies.cookieBannerText).toBe(text);
    cookies.showCookieNotification();
    await vi.waitFor(() => expect(kept.get('cookiePolicyAgreed')).toBe(agreed));
    expect(await cookies.getAgreed()).toBe(has);
  },
);
