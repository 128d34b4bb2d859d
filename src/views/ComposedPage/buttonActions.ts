import type { Id } from '../../lib/store/content/model';
import { getState } from '../../lib/store/core/holder';
import { navigateToLogin } from '../../navigation/navigator';
import { $authentication } from '../../session/authentication';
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
  favourite?: boolean;
}

export interface ButtonAction {
  type?: string;
  data?: ActionData | null;
}

interface Rule {
  /** A button that would lead nowhere is not drawn. */
  isPossible(page: ComposedPageValue, data: ActionData): boolean;
  press(page: ComposedPageValue, data: ActionData): void;
}

function play(page: ComposedPageValue, { progress, videoId, id }: ActionData) {
  if (page.type === ComposedPageType.VOD) {
    const start = progress ? page.handleVideoResume : page.handleVideoRestart;
    start?.();
  } else if (videoId !== undefined && page.id !== null) {
    const { items = [] } = contentStrategies.get(page.type)?.read(getState(), page.id) ?? {};
    playVideoHandler({
      content: playedFromButton(videoId, { id: id ?? page.id, type: page.type }, items),
      isLoggedIn: $authentication.isLoggedIn,
      isComposedBucketVod: true,
    });
  }
}

/** What a press on a button does. The others are for phones, or lead to what is not there yet. */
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
      // Who signs in may have a plan; there are none to buy here yet.
      isPossible: () => !$authentication.isLoggedIn,
      press: navigateToLogin,
    },
  ],
]);
