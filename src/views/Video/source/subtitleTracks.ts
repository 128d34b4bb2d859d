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

/** The files beside the stream that the player can read. */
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

/** The viewer's language, that of the texts and that of the realm. */
export const getPreferredAudioTracks = ({ audioLanguage }: TrackPreferences = {}): string[] =>
  [audioLanguage, Platform.locale(), localeToLanguageString(getRealmDefaultLocale())].filter(
    isLanguage,
  );

/** The language that subtitles are shown in at first; empty for none. */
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
