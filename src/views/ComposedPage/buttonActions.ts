import { $realm } from '../../foundation/realm/service';
import type { Id } from '../../lib/store/content/model';
import { EContentType } from '../../lib/store/content/vocabulary';
import { getState } from '../../lib/store/core/holder';
import { type OverlayRoute, Overlays } from '../../lib/store/overlay/overlays';
import { navigate, navigateToLogin } from '../../navigation/navigator';
import { STACK_NAMES } from '../../navigation/routes';
import { $authentication } from '../../session/authentication';
import { unlock } from '../Video/access';
import { playVideoHandler } from '../Video/playEntry';
import { ComposedPageType, type ComposedPageValue } from './ComposedPageContext';
import { contentStrategies } from './contentStrategies';
import { playedFromButton } from './playRequests';

export const ButtonActionTypes = {
  PLAY: 'play',
  FAVOURITES: 'favourites',
  SHARE: 'share',
  DOWNLOAD: 'download',
  PURCHASE: 'purchase',
  WATCHLIST: 'watchlist',
} as const;

interface ActionData {
  /** Of a film: the seconds that were watched. */
  progress?: number;
  /** What plays of a playlist or a season, and the id of that. */
  videoId?: Id;
  id?: Id;
  /** Of what goes into a watchlist, with its id. */
  type?: string;
  /** The plans that open the title. */
  licenceIds?: Id[] | null;
}

export interface ButtonAction {
  type?: string;
  data?: ActionData | null;
}

interface Rule {
  /** A button that would lead nowhere is not drawn. */
  isPossible(page: ComposedPageValue, data: ActionData): boolean;
  press(page: ComposedPageValue, data: ActionData, openOverlay: OpenOverlay): void;
}

type OpenOverlay = (route: OverlayRoute, payload: object) => void;

function play(page: ComposedPageValue, { progress, videoId, id }: ActionData) {
  if (page.type === ComposedPageType.VOD) {
    const start = progress ? page.handleVideoResume : page.handleVideoRestart;
    start?.();
  } else if (videoId !== undefined && page.id !== null) {
    const { items = [] } = contentStrategies.get(page.type)?.read(getState(), page.id) ?? {};
    playVideoHandler({
      content: playedFromButton(videoId, { id: id ?? page.id, type: page.type }, items),
      isComposedBucketVod: true,
    });
  }
}

/** Only a video can be played at once when its plan is bought. */
function purchase({ type, id, videoType }: ComposedPageValue, data: ActionData) {
  const licenceIds = data.licenceIds ?? [];
  if (type === ComposedPageType.VOD && id !== null) {
    const availablePurchases = licenceIds.map((id) => ({ id }));
    unlock({ id, type: videoType ?? EContentType.VOD, availablePurchases });
  } else if ($authentication.isLoggedIn) {
    const seasonId = type === ComposedPageType.SEASON ? id : undefined;
    navigate(STACK_NAMES.LicenceSelection, { licenceIds, seasonId });
  } else navigateToLogin();
}

/** What a press on a button does. The others are for phones. */
export const buttonActions: ReadonlyMap<unknown, Rule> = new Map<unknown, Rule>([
  [
    ButtonActionTypes.PLAY,
    {
      isPossible: ({ type }, { videoId }) => type === ComposedPageType.VOD || videoId !== undefined,
      press: play,
    },
  ],
  [
    ButtonActionTypes.PURCHASE,
    {
      // Who signs in may have a plan already.
      isPossible: (_, { licenceIds }) => !$authentication.isLoggedIn || Boolean(licenceIds?.length),
      press: purchase,
    },
  ],
  [
    ButtonActionTypes.WATCHLIST,
    {
      isPossible: (_, { id }) =>
        Boolean($realm.dataRaw.watchlistsEnabled) && $authentication.isLoggedIn && Boolean(id),
      press: (_, { id, type }, openOverlay) =>
        openOverlay(Overlays.Watchlist, { contentId: id, contentType: type }),
    },
  ],
]);
