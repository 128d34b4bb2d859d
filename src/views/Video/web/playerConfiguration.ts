import { noop } from '../../../foundation/values';
import { Platform } from '../../../platform/Platform';
import type { NativeVideoSource } from '../../../platform/player/contract';
import { getLanguageName, toLanguageTag } from '../../../platform/player/tracks';
import {
  addConfig,
  type PlayerConfig,
  type PlayerConfigFragment,
} from '../../../webPlayer/engine/core/config';
import { coreHandlers } from '../../../webPlayer/engine/core/handlers/coreHandlers';
import { addBif } from '../../../webPlayer/engine/core/plugins/BifPlugin';
import { addSeekableRangeLimits } from '../../../webPlayer/engine/core/plugins/SeekableRangeLimitsPlugin';
import { withoutRegion } from '../../../webPlayer/engine/core/services/languageCodes';
import { findHandler } from '../../../webPlayer/engine/core/source/findHandler';
import { addDashHandlerAsync } from '../../../webPlayer/engine/dash/addDashHandlerAsync';
import type { ConfigurationBuilder } from '../../../webPlayer/engine/service/types';
import { addVelmoraSourceResolver } from '../../../webPlayer/engine/sourceResolver/addVelmoraSourceResolver';
import { addTizenHandler } from '../../../webPlayer/engine/tizen/addTizenHandler';
import { ContentTypes } from '../source/PlayerSource';

/**
 * The streaming engines, in order of preference. The first one uses the native player of Tizen devices.
 */
const engines = [addTizenHandler(), addDashHandlerAsync()];

const handlers = [...engines.flatMap(({ handlers = [] }) => handlers), ...coreHandlers];
// Load the HLS engine at start, so that the first video starts sooner. If this fails, the player loads
// the engine again later.
findHandler(handlers, ContentTypes.HLS)
  // Look up the name of a language in advance. The first call takes the browser so long that it would
  // delay the first frame.
  .then(() => getLanguageName(Platform.lang))
  .catch(noop);

/** Share one resolver between all players: it checks only once which streams the device can decrypt. */
const sourceResolver = addVelmoraSourceResolver();

/**
 * Accept the URL of a stream even if it has expired while the streaming engine was being loaded. A new
 * request could return a stream for another engine.
 */
const sourceExpiryThreshold = Number.NEGATIVE_INFINITY;

/** Adds each language without its region as the second choice: "en" after "en-GB". */
const toTrackPreferences = (languages: string[]) =>
  languages.map(toLanguageTag).flatMap((lang) => [{ lang }, { lang: withoutRegion(lang) }]);

/**
 * Creates the configuration of the web player. For each video, `finalize` sets the preferred languages
 * before the player is created.
 */
export function createPlayerConfiguration(
  server: Pick<PlayerConfig, 'isConnectionLost' | 'requestLimiter'>,
): ConfigurationBuilder<[NativeVideoSource]> {
  let languages: PlayerConfigFragment = {};
  return {
    async finalize({ preferredAudioTracks, selectedSubtitleTrack }) {
      const displayLanguage = Platform.lang;
      languages = addConfig({
        defaultInitialAudioTrack: toTrackPreferences(preferredAudioTracks),
        defaultInitialTextTrack: selectedSubtitleTrack ? [{ lang: selectedSubtitleTrack }] : [],
        localization: { displayLanguage: { audio: displayLanguage, text: displayLanguage } },
      });
    },
    getConfiguration: () => [
      ...engines,
      sourceResolver,
      addBif(),
      addSeekableRangeLimits(),
      {
        ...server,
        isReloadedAfterFailure: true,
        sourceExpiryThreshold,
        useHtmlTextTracks: true,
      },
      languages,
    ],
  };
}
