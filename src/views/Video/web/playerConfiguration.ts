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

/** The player that a set has itself goes first. */
const engines = [addTizenHandler(), addDashHandlerAsync()];

// At once, so that it arrives while the client still asks where the stream is. Whoever needs it asks
// again, and hears of a failure.
const handlers = [...engines.flatMap(({ handlers = [] }) => handlers), ...coreHandlers];
findHandler(handlers, ContentTypes.HLS)
  // The first name of a language takes a browser longer than any other work before the picture.
  .then(() => getLanguageName(Platform.lang))
  .catch(noop);

/** Finds out once what the set decrypts. */
const sourceResolver = addVelmoraSourceResolver();

/**
 * However long its engine is on the way, it plays the stream that the client has chosen: a new answer of
 * the service might lead to one for another engine.
 */
const sourceExpiryThreshold = Number.NEGATIVE_INFINITY;

/** A wish for "en-GB" is one for "en", too. */
const wishesFor = (languages: string[]) =>
  languages.map(toLanguageTag).flatMap((lang) => [{ lang }, { lang: withoutRegion(lang) }]);

/** Makes a player for one source: its languages are chosen before it begins. */
export function playerConfiguration(
  isConnectionLost: PlayerConfig['isConnectionLost'],
): ConfigurationBuilder<[NativeVideoSource]> {
  let languages: PlayerConfigFragment = {};
  return {
    async finalize({ preferredAudioTracks, selectedSubtitleTrack }) {
      const displayLanguage = Platform.lang;
      languages = addConfig({
        defaultInitialAudioTrack: wishesFor(preferredAudioTracks),
        defaultInitialTextTrack: selectedSubtitleTrack ? [{ lang: selectedSubtitleTrack }] : [],
        localization: { displayLanguage: { audio: displayLanguage, text: displayLanguage } },
      });
    },
    getConfiguration: () => [
      ...engines,
      sourceResolver,
      addBif(),
      addSeekableRangeLimits(),
      { isConnectionLost, sourceExpiryThreshold, useHtmlTextTracks: true },
      languages,
    ],
  };
}
