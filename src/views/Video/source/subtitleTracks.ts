import { SubtitleFormats } from '../../../lib/store/content/vocabulary';
import type { ProfilePreferences } from '../../../lib/store/userProfile/model';
import type { StreamSource } from '../../../lib/store/video/model';
import {
  getRealmDefaultLocale,
  isLanguage,
  localeToLanguageString,
} from '../../../localisation/locales';
import { Platform } from '../../../platform/Platform';
import type { SidecarTextTrack } from '../../../platform/player/contract';
import { $authentication } from '../../../session/authentication';
import { TextTrackType } from './streamRules';
import { findSubtitleLanguage } from './subtitleLanguage';

/**
 * Returns the subtitle files that aren't part of the stream. Leaves out all formats except WebVTT,
 * because the player can't read them.
 */
export const getSubtitleData = (
  subtitles: StreamSource['subtitles'],
): SidecarTextTrack[] | undefined =>
  subtitles
    ?.filter(({ format }) => format === SubtitleFormats.VTT)
    .map(({ lang, language, url }) => ({
      language: lang || language || 'und',
      type: TextTrackType.VTT,
      uri: url,
    }));

export type TrackPreferences = Pick<ProfilePreferences, 'audioLanguage' | 'subTitleLanguage'>;

/** Returns the languages to try for the audio track: the viewer's, the client's and the tenant's. */
export const getPreferredAudioTracks = ({ audioLanguage }: TrackPreferences = {}): string[] =>
  [audioLanguage, Platform.locale(), localeToLanguageString(getRealmDefaultLocale())].filter(
    isLanguage,
  );

/** Returns the language of the subtitles when a video starts, or an empty string for no subtitles. */
export function getPreferredTextTrack(
  tracks: SidecarTextTrack[],
  { subTitleLanguage }: TrackPreferences = {},
): string {
  const wanted = $authentication.isLoggedIn
    ? subTitleLanguage
    : localeToLanguageString(Platform.locale());
  if (!isLanguage(wanted)) return '';
  return (
    findSubtitleLanguage(tracks, wanted) ??
    findSubtitleLanguage(tracks, localeToLanguageString(getRealmDefaultLocale())) ??
    ''
  );
}
