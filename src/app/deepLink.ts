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

/** Links spell some kinds of content differently from the rest of the client. */
const contentTypes = new Map([
  ['VOD_VIDEO', 'VOD'],
  ['LIVE_EVENT', 'LIVE'],
]);

/** A link may wrap another one, so that it begins with more than one scheme. */
const SCHEMES = /^(?:[^/?]*:\/\/)+/;
const SCHEME_AND_HOST = /^https?:\/\/[^/]*\/?/;

function partsOf(link: string) {
  const isUniversal = FLAGS.universalLinks && link.startsWith('https');
  const [path = '', query] = link.replace(isUniversal ? SCHEME_AND_HOST : SCHEMES, '').split('?');
  const [route, type, id] = path.split('/');
  return { route, type, id, query };
}

/** Whether "Who's watching?" is open, including the moment between the answer and Home. */
const isQuestionOpen = () =>
  $authentication.firstStack === STACK_NAMES.Profile ||
  (isOpen(STACK_NAMES.Profile) && !isOpen(STACK_NAMES.Main));

/** Turns the links that open the client into a place in it. */
export class DeepLinkService {
  readonly listeners = new Map<DeepLinkEvent, Listener[]>();
  private start: Promise<void> | undefined;
  /** Counts the links: a newer one replaces those that are not open yet. */
  private count = 0;
  private unsubscribe: (() => void) | undefined;

  constructor(private readonly storageService: Pick<Storage, 'getTokens'>) {}

  getActionParam(query?: string): string | undefined {
    return query?.split('=')[1];
  }

  async handleOpenUrl({ url }: { url?: string | null }): Promise<boolean> {
    return url ? this.handleDeepLink(url) : false;
  }

  /** False when the link led nowhere, or not yet; the client then stays where it is. */
  async handleDeepLink(link: string): Promise<boolean> {
    this.count += 1;
    const { count } = this;
    this.forgetLink();
    try {
      const { authToken, refreshToken } = await this.storageService.getTokens();
      const { route, type, id, query } = partsOf(link);
      const { firstStack } = $authentication;
      const mayWatch = (authToken || refreshToken) && firstStack !== STACK_NAMES.Guest;
      if (mayWatch && route === DeepLinkRoutes.VIDEO) {
        if (!type || !id) throw new Error('The link names no video');
        // The client may restart itself before the video is open.
        restartNote.link = link;
        if (isQuestionOpen()) {
          // The question may be answered before the video is open.
          this.openLater(link);
          const mayOpen = await canSkipProfileChoice();
          if (count !== this.count) return false;
          if (!mayOpen) {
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

  /** Opens the link once "Who's watching?" is answered, unless a newer one comes first. */
  private openLater(link: string) {
    this.unsubscribe?.();
    this.unsubscribe = getStore()?.subscribe(() => {
      const { isLoggedIn } = $authentication;
      if (isLoggedIn && isQuestionOpen()) return;
      this.forgetLink();
      if (isLoggedIn) void this.handleDeepLink(link);
    });
  }

  private forgetLink() {
    this.unsubscribe?.();
    restartNote.link = undefined;
  }

  emitEvent(event: DeepLinkEvent) {
    // A listener may take itself away while it is told.
    for (const listener of [...(this.listeners.get(event) ?? [])]) listener();
  }

  goToVideo(type: string, id: string, url: string, actionParam?: string) {
    const store = getStore();
    if (!store) throw new Error('The link came before the store was made');
    const below = $authentication.firstStack;
    const { count } = this;
    const callback = (isDone: boolean) => {
      if (count !== this.count) return;
      // The service may only now have renewed the session as another profile's.
      if (!isDone && isQuestionOpen()) this.openLater(url);
      else this.forgetLink();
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
    const left = [...(this.listeners.get(event) ?? [])];
    const index = left.indexOf(listener);
    if (index >= 0) left.splice(index, 1);
    if (left.length > 0) this.listeners.set(event, left);
    else this.listeners.delete(event);
  }

  /**
   * Opens the link that started the client, and from now on those that follow. Without a link, or
   * with one that leads nowhere, the default event asks for the first route.
   */
  setup(): Promise<void> {
    this.start ??= this.begin();
    return this.start;
  }

  private async begin() {
    let opening: Promise<boolean> | undefined;
    const { link: waiting } = restartNote;
    restartNote.link = undefined;
    onLinkOpened((url) => {
      opening = this.handleOpenUrl({ url });
    });
    const url = (isWebBased ? null : launchLink()) ?? waiting;
    // One that came during the start is the newer wish.
    opening ??= this.handleOpenUrl({ url });
    if (!(await opening)) this.emitEvent(DeepLinkEvents.DEFAULT);
  }
}

export const $deepLink = new DeepLinkService($storage);
