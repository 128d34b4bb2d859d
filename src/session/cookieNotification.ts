import { $realm } from '../foundation/realm/service';
import { $storage, type Storage } from '../foundation/storage';
import { getState, getStore } from '../lib/store/core/holder';
import { TextActions } from '../lib/store/text/actions';
import { TextSelector } from '../lib/store/text/selectors';
import { Platform } from '../platform/Platform';

const AGREED_KEY = 'cookiePolicyAgreed';
const BANNER_TEXT_KEY = 'cookieBannerText';

/**
 * Stores whether the viewer has agreed to the cookie policy, and provides the text of the cookie
 * banner.
 */
export class CookieNotificationService {
  cookiePolicyAgreed = false;
  cookieBannerText: string | undefined;

  constructor(
    private readonly storageService: Pick<Storage, 'get' | 'set'>,
    private readonly realmService: Pick<typeof $realm, 'data'>,
  ) {}

  /**
   * Reads whether the viewer has agreed to the cookie policy, and requests the text of the cookie
   * banner. The text is only used if the realm has a banner.
   */
  readonly init = async () => {
    const { withCookieBanner } = this.realmService.data.settings;
    this.cookiePolicyAgreed = await this.getAgreed();
    const store = getStore();
    store?.dispatch(TextActions.fetchRequest([BANNER_TEXT_KEY]));
    if (withCookieBanner) store?.subscribe(this.handleStoreChange);
  };

  readonly handleStoreChange = () => {
    this.cookieBannerText ||=
      TextSelector.getTextByKey(getState(), Platform.locale(), BANNER_TEXT_KEY) || undefined;
  };

  readonly showCookieNotification = () => {
    if (this.cookieBannerText && !this.cookiePolicyAgreed) this.agreePolicy();
  };

  readonly getAgreed = async () => (await this.storageService.get(AGREED_KEY)) === 'true';

  readonly setAgreed = async (isAgreed: boolean) => {
    this.cookiePolicyAgreed = isAgreed;
    try {
      await this.storageService.set(AGREED_KEY, String(isAgreed));
    } catch (error) {
      console.warn("The agreement to cookies can't be stored", error);
    }
  };

  agreePolicy() {
    void this.setAgreed(true);
  }
}

export const $cookieNotification = new CookieNotificationService($storage, $realm);
