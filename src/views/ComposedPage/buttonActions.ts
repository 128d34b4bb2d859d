import { $realm } from '../../foundation/realm/service';
import type { Id } from '../../lib/store/content/model';
import { isContentLive } from '../../lib/store/content/predicates';
import { ContentSelectors } from '../../lib/store/content/selectors';
import { EContentType } from '../../lib/store/content/vocabulary';
import { findRecentPosition } from '../../lib/store/content/watchedFilms';
import { getState, getStore } from '../../lib/store/core/holder';
import { type OverlayRoute, Overlays } from '../../lib/store/overlay/overlays';
import { ViewSelectors } from '../../lib/store/view/selectors';
import { navigate, navigateToLogin } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import { $authentication } from '../../session/authentication';
import { isRestricted, unlock } from '../Video/access';
import { playVideoHandler } from '../Video/playEntry';
import { ComposedPageType, type ComposedPageValue } from './ComposedPageContext';
import { contentStrategies } from './contentStrategies';
import { getVideoOfButton } from './playRequests';

export const ButtonActionTypes = {
  PLAY: 'play',
  FAVOURITES: 'favourites',
  // Televisions have no button for these two actions: only phones can share and download.
  SHARE: 'share',
  DOWNLOAD: 'download',
  PURCHASE: 'purchase',
  WATCHLIST: 'watchlist',
} as const;

interface ActionData {
  /**
   * For a film: position at which the viewer stopped watching, in seconds. If it is 0 or missing, the
   * button restarts the film, unless `lacksPosition` is true for the page. Otherwise the film is resumed:
   * the player finds the exact position itself.
   */
  progress?: number;
  /** For a playlist or a season: id of the video to play. */
  videoId?: Id;
  /**
   * For play buttons: id of the playlist or season that contains the video. For watchlist buttons: id
   * of the title to add.
   */
  id?: Id;
  /** For watchlist buttons: type of the title to add. */
  type?: string;
  /** Ids of the plans that include the title. */
  licenceIds?: Id[] | null;
}

export interface ButtonAction {
  type?: string;
  data?: ActionData | null;
}

interface ActionDefinition {
  /** Whether the button is displayed. */
  isAvailable(page: ComposedPageValue, data: ActionData): boolean;
  press(page: ComposedPageValue, data: ActionData, openOverlay: OpenOverlay): void;
}

type OpenOverlay = (route: OverlayRoute, payload: object) => void;

/** Whether any element of a page contains a position in the film. */
const hasProgress = (part: unknown): boolean =>
  typeof part === 'object' &&
  Object.entries(part ?? {}).some(([name, value]) =>
    name === 'progress' ? Boolean(value) : hasProgress(value),
  );

/**
 * Whether the page describes a film as not begun, although the viewer has just watched it. The page may
 * be older than the film's position.
 */
function lacksPosition({ id, type, videoType }: ComposedPageValue) {
  if (id === null || isContentLive({ type: videoType }) || !findRecentPosition(id)) return false;
  return !hasProgress(ViewSelectors.getViewByTypeAndId(getState(), String(id), type));
}

function play(page: ComposedPageValue, { progress, videoId, id }: ActionData) {
  if (page.type === ComposedPageType.VOD) {
    const start =
      progress || lacksPosition(page) ? page.handleVideoResume : page.handleVideoRestart;
    start?.();
  } else if (videoId !== undefined && page.id !== null) {
    const { items = [] } = contentStrategies.get(page.type)?.read(getState(), page.id) ?? {};
    playVideoHandler({
      content: getVideoOfButton(videoId, { id: id ?? page.id, type: page.type }, items),
      isComposedBucketVod: true,
    });
  }
}

/** Whether the viewer can watch a film, although its page may still offer the plans that include it. */
function isUnlocked({ id, videoType = EContentType.VOD }: ComposedPageValue) {
  const state = getStore()?.getState();
  const title =
    state && id !== null ? ContentSelectors.getContent(state, id, videoType) : undefined;
  return title !== undefined && !isRestricted(title);
}

/** Opens the screen with the plans that include the title. Guests get the sign-in screen instead. */
function purchase(page: ComposedPageValue, data: ActionData) {
  if (!$authentication.isLoggedIn) return navigateToLogin();
  const { type, id, videoType } = page;
  const licenceIds = data.licenceIds ?? [];
  if (type === ComposedPageType.VOD && isUnlocked(page)) page.handleVideoResume?.();
  else if (type === ComposedPageType.VOD && id !== null) {
    const availablePurchases = licenceIds.map((id) => ({ id }));
    unlock({ id, type: videoType ?? EContentType.VOD, availablePurchases });
  } else {
    const seasonId = type === ComposedPageType.SEASON ? id : undefined;
    navigate(STACK_NAMES.LicenceSelection, { licenceIds, seasonId });
  }
}

/** The actions of a page's buttons by type, except for favourites, which `ComposedButton` handles. */
export const buttonActions: ReadonlyMap<unknown, ActionDefinition> = new Map<
  unknown,
  ActionDefinition
>([
  [
    ButtonActionTypes.PLAY,
    {
      isAvailable: ({ type }, { videoId }) =>
        type === ComposedPageType.VOD || videoId !== undefined,
      press: play,
    },
  ],
  [
    ButtonActionTypes.PURCHASE,
    {
      // Always display the button to guests, because it leads them to the sign-in.
      isAvailable: (_, { licenceIds }) =>
        !$authentication.isLoggedIn || Boolean(licenceIds?.length),
      press: purchase,
    },
  ],
  [
    ButtonActionTypes.WATCHLIST,
    {
      isAvailable: (_, { id }) =>
        Boolean($realm.dataRaw.watchlistsEnabled) && $authentication.isLoggedIn && Boolean(id),
      press: (_, { id, type }, openOverlay) =>
        openOverlay(Overlays.Watchlist, { contentId: id, contentType: type }),
    },
  ],
]);
