/*
 * Opens the language menu on top of a simulated player, and measures how a saved caption style
 * changes a caption. `openLanguages` gives the overlay a payload whose functions write to
 * `records`. The store's `dispatch` is wrapped on loading, so changed preferences end up in the
 * same list, in order with the player's calls. `getCaptionStyles` works apart from this, on a
 * temporary caption.
 */
import '../../src/webPlayer/engine/core/captions/captions.css';
import '../../src/webPlayer/controls/styles/controls.css';
import '../../src/views/Video/web/web.css';
import { AccountActions } from '../../src/lib/store/account/actions';
import type { AppAction } from '../../src/lib/store/core/actions';
import { getStore } from '../../src/lib/store/core/holder';
import { Overlays } from '../../src/lib/store/overlay/overlays';
import { applySavedCaptionStyle } from '../../src/views/Video/web/components/videoOverlay/applySavedCaptionStyle';
import type { LanguageOverlayPayload } from '../../src/views/Video/web/components/videoOverlay/LanguageOverlayPayload';
import { styles } from '../../src/views/Video/web/components/videoOverlay/styles';
import { TextTrackSettings } from '../../src/webPlayer/controls/captions/TextTrackSettings';
import { overlays } from './overlays';

/** The calls of the player, and the changed preferences of the account, in order. */
export const records: [name: string, ...args: unknown[]][] = [];
const record =
  (name: string) =>
  (...args: unknown[]) =>
    void records.push([name, ...args]);

/**
 * Makes the first track active, or none if the list is empty. `setTrack` both records the choice
 * and changes what `getActiveTrack` returns from then on.
 */
function trackList<Track>(name: string, tracks: Track[]) {
  let active: Track | undefined = tracks[0];
  return {
    tracks,
    getActiveTrack: () => active,
    setTrack(track: Track) {
      active = track;
      records.push([name, track]);
    },
  };
}

/**
 * A track is a pair such as `['de', 'Deutsch']`. With `hasStyles: false` the payload has no active
 * display settings.
 */
interface Options {
  audio?: [language: string, label: string][];
  subtitles?: [language: string, label: string][];
  hasStyles?: boolean;
  isPaused?: boolean;
}

const store = getStore();
if (store) {
  // Keep the original function before it is replaced, as the wrapper would otherwise call itself.
  const { dispatch } = store;
  // Requests to update preferences are recorded and go no further. Other actions reach the store
  // as usual.
  store.dispatch = (action) => {
    const { type, payload }: AppAction = action;
    if (type === AccountActions.updateUserPreferencesRequest.type)
      records.push(['account', payload]);
    else dispatch(action);
    // Callers of `dispatch` expect the action back, whether or not it was passed on.
    return action;
  };
}

// The button of the player that opens the menu. The overlays return the focus to it.
const opener = document.createElement('button');
opener.dataset.focusKey = 'PLAYER_CONTROL_LANGUAGE';
document.getElementById('root')?.append(opener);

/** Opens the menu for audio and subtitles, as a player with these tracks does. */
export function openLanguages({
  audio = [],
  subtitles = [],
  hasStyles = true,
  isPaused = false,
}: Options) {
  // Audio tracks get their position in the list as `id`; subtitles have none.
  const payload: LanguageOverlayPayload = {
    audio: trackList(
      'audio',
      audio.map(([lang, label], id) => ({ id, lang, label })),
    ),
    subtitles: trackList(
      'subtitles',
      subtitles.map(([lang, label]) => ({ lang, label })),
    ),
    closedCaption: {
      activeDisplaySettings: hasStyles ? {} : undefined,
      setDisplaySettings: record('style'),
    },
    // Fixed for this payload: the recorded calls of `pauseVideo` and `playVideo` don't change the
    // answer.
    isVideoPaused: () => isPaused,
    pauseVideo: record('pause'),
    playVideo: record('play'),
  };
  overlays.openOverlay?.(Overlays.LanguageOptions, payload, styles.languageOverlayOverride);
}

/** Returns all styles of a caption before and after the saved caption style is applied. */
export function getCaptionStyles() {
  const caption = document.createElement('div');
  caption.className = 'web-texts';
  caption.innerHTML = `<div class="tk-text-track"><div class="tk-text-track__layer">
    <div class="tk-text-track__wrapper"><span class="tk-text-track__text">Hello</span></div>
  </div></div>`;
  // The caption must be in the document, because a detached element has no computed styles.
  document.body.append(caption);
  const getStyles = () =>
    [...caption.querySelectorAll('*')].flatMap((element) => {
      const styles = getComputedStyle(element);
      // Iterating over computed styles gives property names, so each entry reads like "color:
      // rgb(0, 0, 0)".
      return [...styles].map((name) => `${name}: ${styles.getPropertyValue(name)}`);
    });
  // Computed styles are live. Copying them into strings keeps these values when the saved style is
  // applied.
  const before = getStyles();
  applySavedCaptionStyle({ setDisplaySettings: TextTrackSettings.updateDisplaySettings });
  const after = getStyles();
  // Clean up after the second measurement, which needs the style applied and the caption attached.
  TextTrackSettings.resetDisplaySettings();
  caption.remove();
  return { before, after };
}
