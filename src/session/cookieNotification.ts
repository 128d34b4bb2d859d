import { $realm } from '../foundation/realm/service';
import { $storage, type Storage } from '../foundation/storage';
import { getState, getStore } from '../lib/store/core/holder';
import { TextActions } from '../lib/store/text/actions';
import { TextSelector } from '../lib/store/text/selectors';
import { Platform } from '../platform/Platform';

const AGREED = 'cookiePolicyAgreed';
const BANNER_TEXT = 'cookieBannerText';

/** Whether the viewer agreed to the cookie policy, and the text that asks for it. */
export class CookieNotificationService {
  cookiePolicyAgreed = false;
  cookieBannerText: string | undefined;

  constructor(
    private readonly storageService: Pick<Storage, 'get' | 'set'>,
    private readonly realmService: Pick<typeof $realm, 'data'>,
  ) {}

  /** Loads the text of a banner, for a realm that shows one. */
  readonly init = async () => {
    const { withCookieBanner } = this.realmService.data.settings;
    this.cookiePolicyAgreed = await this.getAgreed();
    const store = getStore();
    store?.dispatch(TextActions.fetchRequest([BANNER_TEXT]));
    if (withCookieBanner) store?.subscribe(this.handleStoreChange);
  };

  readonly handleStoreChange = () => {
    this.cookieBannerText ||=
      TextSelector.getTextByKey(getState(), Platform.locale(), BANNER_TEXT) || undefined;
  };

  readonly showCookieNotification = () => {
    if (this.cookieBannerText && !this.cookiePolicyAgreed) this.agreePolicy();
  };

  readonly getAgreed = async () => (await this.storageService.get(AGREED)) === 'true';

  readonly setAgreed = async (isAgreed: boolean) => {
    this.cookiePolicyAgreed = isAgreed;
    try {
      await this.storageService.set(AGREED, String(isAgreed));
    } catch (error) {
      console.warn('What was agreed to holds for this run alone', error);
    }
  };

  agreePolicy() {
    void this.setAgreed(true);
  }
}

export const $cookieNotification = new CookieNotificationService($storage, $realm);
