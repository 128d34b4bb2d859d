import { FLAGS } from '../foundation/flags';
import { $storage, type Storage } from '../foundation/storage';
import { getStore } from '../lib/store/core/holder';
import {
  DeepLinkActions,
  type DeepLinkEvent,
  DeepLinkEvents,
  DeepLinkRoutes,
} from '../lib/store/deepLinks/slice';
import { isOpen, showAbove } from '../navigation/navigator';
import { ROUTE_NAMES, STACK_NAMES } from '../navigation/routes';
import { restartNote } from '../platform/application';
import { isWebBased } from '../platform/detection';
import { launchLink, onLinkOpened } from '../platform/links';
import { $authentication } from '../session/authentication';
import { canSkipProfileChoice } from '../session/profiles';

type Listener = () => void;

/** Content types that have another name in links than in the rest of the client. */
const contentTypes = new Map([
  ['VOD_VIDEO', 'VOD'],
  ['LIVE_EVENT', 'LIVE'],
]);

/**
 * One or more schemes at the start of a link. A link may contain another one:
 * "velmora://https://video/VOD/5".
 */
const SCHEMES = /^(?:[^/?]*:\/\/)+/;
const SCHEME_AND_HOST = /^https?:\/\/[^/]*\/?/;

function parseLink(link: string) {
  const isUniversal = FLAGS.universalLinks && link.startsWith('https');
  const [path = '', query] = link.replace(isUniversal ? SCHEME_AND_HOST : SCHEMES, '').split('?');
  const [route, type, id] = path.split('/');
  return { route, type, id, query };
}

/**
 * Whether the viewer has to choose a profile. This is still true in the moment after the choice, until
 * Home is open.
 */
const isChoosingProfile = () =>
  $authentication.firstStack === STACK_NAMES.Profile ||
  (isOpen(STACK_NAMES.Profile) && !isOpen(STACK_NAMES.Main));

/** Opens the links that start the client or arrive while it runs. */
export class DeepLinkService {
  readonly listeners = new Map<DeepLinkEvent, Listener[]>();
  private setupResult: Promise<void> | undefined;
  /**
   * Number of links that have been received. If the number changes while a link is being opened, a
   * newer link has replaced that link.
   */
  private linkNumber = 0;
  private unsubscribe: (() => void) | undefined;

  constructor(private readonly storageService: Pick<Storage, 'getTokens'>) {}

  getActionParam(query?: string): string | undefined {
    return query?.split('=')[1];
  }

  async handleOpenUrl({ url }: { url?: string | null }): Promise<boolean> {
    return url ? this.handleDeepLink(url) : false;
  }

  /**
   * Starts to open the video of a link. Opens the sign-in screen instead if the viewer has to sign in
   * first, or if the link leads to something other than a video. Returns false if the link is invalid
   * or has to wait until a profile is chosen.
   */
  async handleDeepLink(link: string): Promise<boolean> {
    this.linkNumber += 1;
    const { linkNumber } = this;
    this.cancelPendingLink();
    try {
      const { authToken, refreshToken } = await this.storageService.getTokens();
      const { route, type, id, query } = parseLink(link);
      const { firstStack } = $authentication;
      const canWatch = (authToken || refreshToken) && firstStack !== STACK_NAMES.Guest;
      if (canWatch && route === DeepLinkRoutes.VIDEO) {
        if (!type || !id) throw new Error('The link contains no type or no id of a video');
        // Keep the link for a restart, because the client may restart itself before the video is open.
        restartNote.link = link;
        if (isChoosingProfile()) {
          // If the viewer chooses a profile before the video is open, open the link again afterwards.
          this.openAfterProfileChoice(link);
          const canOpenNow = await canSkipProfileChoice();
          if (linkNumber !== this.linkNumber) return false;
          if (!canOpenNow) {
            await $authentication.showProfileChoiceIfNeeded();
            return false;
          }
        }
        this.goToVideo(contentTypes.get(type) ?? type, id, link, this.getActionParam(query));
      } else {
        const params = { showPinLogin: true };
        showAbove(firstStack, STACK_NAMES.Authentication, { screen: ROUTE_NAMES.Login, params });
      }
      return true;
    } catch (error) {
      console.warn('Failed to open a link', error);
      return false;
    }
  }

  /** Opens the link as soon as the viewer has chosen a profile, unless a newer link replaces it. */
  private openAfterProfileChoice(link: string) {
    this.unsubscribe?.();
    this.unsubscribe = getStore()?.subscribe(() => {
      const { isLoggedIn } = $authentication;
      if (isLoggedIn && isChoosingProfile()) return;
      this.cancelPendingLink();
      if (isLoggedIn) void this.handleDeepLink(link);
    });
  }

  private cancelPendingLink() {
    this.unsubscribe?.();
    restartNote.link = undefined;
  }

  emitEvent(event: DeepLinkEvent) {
    // Copy the list, because a listener may remove itself while it is called.
    for (const listener of [...(this.listeners.get(event) ?? [])]) listener();
  }

  goToVideo(type: string, id: string, url: string, actionParam?: string) {
    const store = getStore();
    if (!store) throw new Error('The link cannot be opened before the store has been created');
    const below = $authentication.firstStack;
    const { linkNumber } = this;
    const callback = (isDone: boolean) => {
      if (linkNumber !== this.linkNumber) return;
      // If the viewer has to choose a profile now, open the link afterwards. This can happen because
      // the service has renewed the session with another profile.
      if (!isDone && isChoosingProfile()) this.openAfterProfileChoice(url);
      else this.cancelPendingLink();
    };
    store.dispatch(
      DeepLinkActions.handleVodDeepLink({
        id: Number(id),
        type,
        url,
        actionParam,
        below,
        callback,
      }),
    );
  }

  addEventListener(event: DeepLinkEvent, listener: Listener) {
    this.listeners.set(event, [...(this.listeners.get(event) ?? []), listener]);
  }

  removeEventListener(event: DeepLinkEvent, listener: Listener) {
    const remaining = [...(this.listeners.get(event) ?? [])];
    const index = remaining.indexOf(listener);
    if (index >= 0) remaining.splice(index, 1);
    if (remaining.length > 0) this.listeners.set(event, remaining);
    else this.listeners.delete(event);
  }

  /**
   * Opens the link that started the client, and from now on all further links. Without a link that can
   * be opened, emits the default event, which opens the first screen.
   */
  setup(): Promise<void> {
    this.setupResult ??= this.openFirstLink();
    return this.setupResult;
  }

  private async openFirstLink() {
    let opening: Promise<boolean> | undefined;
    const { link: pendingLink } = restartNote;
    restartNote.link = undefined;
    onLinkOpened((url) => {
      opening = this.handleOpenUrl({ url });
    });
    const url = (isWebBased ? null : launchLink()) ?? pendingLink;
    // Ignore the link that started the client if a newer one has arrived meanwhile.
    opening ??= this.handleOpenUrl({ url });
    if (!(await opening)) this.emitEvent(DeepLinkEvents.DEFAULT);
  }
}

export const $deepLink = new DeepLinkService($storage);
