/*
 * Assembles what the player's controls display. `getPlayerDisplay` joins the metadata from
 * `nowPlaying` with labels, theme, buttons and related videos, and reads the realm, the
 * translation and the login state on each call. Labels and theme are memoized by the objects they
 * derive from, so calls return the same result until those objects are replaced. A change made
 * inside one of them would go unnoticed.
 */
import { weakMapMemoize } from 'reselect';
import { getLanguageHeaderKey } from '../../../foundation/http/language';
import { $realm } from '../../../foundation/realm/service';
import type { RealmData } from '../../../foundation/realm/transform';
import { getSourceUriWithDimension } from '../../../foundation/theme/imageUrls';
import { Styles } from '../../../foundation/theme/metrics';
import type { ContentItem } from '../../../lib/store/content/model';
import { isContentLive, isContentVod } from '../../../lib/store/content/predicates';
import { BUTTON_LABELS, TTS_LABELS, VIDEO_PLAYER_LABELS } from '../../../localisation/labelKeys';
import { $translation } from '../../../localisation/service';
import { type LabelSet, labelOf } from '../../../localisation/Translation';
import type {
  PlayerButtons,
  PlayerDisplay,
  PlayerLabels,
  PlayerTheme,
  RelatedVideos,
} from '../../../platform/player/contract';
import { $authentication } from '../../../session/authentication';
import { getMetadata, getNowPlayingData, type PlayedVideo } from './nowPlaying';

const { CARD_WIDTH, CARD_HEIGHT } = Styles;

/**
 * Maps the player's names for its texts to label keys, which `labelsIn` turns into texts. The type
 * requires an entry for each name in `PlayerLabels`, so a new name without one doesn't compile.
 */
const labelKeys: Record<keyof PlayerLabels, string> = {
  player_audio_and_subtitles_button: BUTTON_LABELS.AUDIO_AND_SUBTITLES,
  player_epg_button: BUTTON_LABELS.TV_PLAYER_EPG,
  player_pause_button: BUTTON_LABELS.PAUSE,
  player_play_button: BUTTON_LABELS.PLAY,
  player_stats_button: BUTTON_LABELS.SUBEVENTS,
  adsCountdownAd: VIDEO_PLAYER_LABELS.ADS_COUNTDOWN_AD,
  adsCountdownOf: VIDEO_PLAYER_LABELS.ADS_COUNTDOWN_OF,
  annotations: BUTTON_LABELS.ANNOTATIONS,
  audioTracks: TTS_LABELS.AUDIO,
  captions: VIDEO_PLAYER_LABELS.SUBTITLE,
  fastForward: BUTTON_LABELS.FAST_FORWARD,
  favourite: BUTTON_LABELS.FAVOURITE,
  goLive: BUTTON_LABELS.GO_LIVE,
  info: BUTTON_LABELS.INFO,
  live: BUTTON_LABELS.LIVE,
  moreVideos: VIDEO_PLAYER_LABELS.MORE_EPISODES,
  nowPlaying: TTS_LABELS.NOW_PLAYING,
  offline: VIDEO_PLAYER_LABELS.OFFLINE_DESCRIPTION,
  playingLive: TTS_LABELS.PLAYING_LIVE,
  rewind: BUTTON_LABELS.REWIND,
  tryingToLoad: VIDEO_PLAYER_LABELS.TRYING_TO_LOAD_VIDEO,
  tvPlayerEPG: BUTTON_LABELS.PLAYER_EPG_BUTTON,
  unknown: 'unknown',
  watchlist: VIDEO_PLAYER_LABELS.WATCHLIST,
};

// Memoize the texts, because the player is rendered much more often than its texts change.
const labelsIn = weakMapMemoize((labels: LabelSet) => {
  const texts = Object.entries(labelKeys).map(([name, key]) => [name, labelOf(labels, key)]);
  // The cast holds because `labelKeys` has an entry for each name.
  return Object.fromEntries(texts) as PlayerLabels;
});
/**
 * Looks up the current labels on each call, so a change of language shows the next time the
 * display is built.
 */
export const getPlayerLabels = () => labelsIn($translation.labels);

/**
 * Colours and fonts are separate arguments, so the theme is built again if either object is
 * replaced. A missing font name becomes an empty string.
 */
const themeOf = weakMapMemoize(
  (
    { primary, secondary }: RealmData['theme']['colors'],
    { primaryName = '', secondaryName = '' }: RealmData['theme']['fonts'],
  ): PlayerTheme => ({
    colors: { primary, secondary },
    fonts: { primary: primaryName, secondary: secondaryName },
  }),
);
export const getPlayerTheme = () => themeOf($realm.data.theme.colors, $realm.data.theme.fonts);

interface DisplayedVideo extends PlayedVideo {
  /** The videos that the viewer can select in the controls. The list may include the current video. */
  upNext: ContentItem[];
  hasAnnotations: boolean;
  hasEPG: boolean;
  /**
   * Leads to a button only if `hasEPG` is false, as the guide takes precedence.
   */
  hasSubEvents: boolean;
}

/**
 * Returns which buttons the controls have. A tenant has either favourites or watchlists. The button for
 * them is displayed only for videos on demand, and not for guests.
 */
export function getPlayerButtons(shown: Omit<DisplayedVideo, 'upNext'>): PlayerButtons {
  const canSave = $authentication.isLoggedIn && isContentVod(shown.data);
  // An undefined setting counts as false. Since `favourite` and `watchlist` test this value in
  // opposite ways, they are never both true.
  const hasWatchlists = Boolean($realm.dataRaw.watchlistsEnabled);
  return {
    annotations: shown.hasAnnotations,
    epg: shown.hasEPG,
    favourite: canSave && !hasWatchlists,
    stats: shown.hasSubEvents && !shown.hasEPG,
    watchlist: canSave && hasWatchlists,
  };
}

/**
 * Leaves the current video out of `items`, while `headIndex` is its position in the full list.
 * With ids 1, 2, 3 and video 2 playing, `items` holds 1 and 3 and `headIndex` is 1, which in
 * `items` is the video that comes next. If the list lacks the current video, nothing is left out
 * and `headIndex` is -1.
 */
export function getRelatedVideos({
  data,
  upNext,
}: Pick<DisplayedVideo, 'data' | 'upNext'>): RelatedVideos | null {
  if (upNext.length === 0) return null;
  return {
    items: upNext
      .filter(({ id }) => id !== data.id)
      .map(({ id, type, title, thumbnailUrl }) => ({
        ...{ id, type, title },
        thumbnailUrl: getSourceUriWithDimension(thumbnailUrl, CARD_WIDTH, CARD_HEIGHT).uri,
      })),
    headIndex: upNext.findIndex(({ id }) => id === data.id),
  };
}

/** Returns what the controls display for the current video, such as texts, buttons and colours. */
export function getPlayerDisplay(shown: DisplayedVideo): PlayerDisplay {
  const { data, hasEPG, hasSubEvents } = shown;
  // Read once, so that the progress bar and the label font match the theme passed beside them.
  const theme = getPlayerTheme();
  return {
    metadata: getMetadata(shown),
    nowPlaying: getNowPlayingData(shown),
    buttons: getPlayerButtons(shown),
    translations: getPlayerLabels(),
    theme,
    relatedVideos: getRelatedVideos(shown),
    isFavourite: Boolean(isContentLive(data) ? data.favouriteChannel : data.favourite),
    live: Boolean(data.live),
    hasStats: hasSubEvents && !hasEPG,
    locale: getLanguageHeaderKey(),
    colorProgressBar: theme.colors.primary,
    labelFontName: theme.fonts.primary,
  };
}
