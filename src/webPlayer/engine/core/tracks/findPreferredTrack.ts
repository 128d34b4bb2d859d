import { isEqual } from '../../../../foundation/values';
import { normalizeTextTrackLang, withoutRegion } from '../services/languageCodes';

/**
 * Returns the first track that matches a preference. Earlier preferences take precedence. A language
 * without a region matches all regions: "en" also finds "en-GB".
 */
export function findPreferredTrack<Track extends { lang: string }>(
  tracks: Track[],
  preferences: Partial<Track>[],
): Track | undefined {
  const isMatch = (track: Track, { lang = track.lang, ...others }: Partial<Track>) => {
    const code = normalizeTextTrackLang(lang);
    return (
      [track.lang, withoutRegion(track.lang)].includes(code) &&
      isEqual({ ...track, ...others }, track)
    );
  };
  return preferences
    .map((preference) => tracks.find((track) => isMatch(track, preference)))
    .find((track) => track !== undefined);
}
