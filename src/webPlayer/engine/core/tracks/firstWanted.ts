import { isEqual } from '../../../../foundation/values';
import { normalizeTextTrackLang, withoutRegion } from '../services/languageCodes';

/** The track that the first of the wishes means which any track fulfils. "en" means "en-GB" as well. */
export function firstWanted<Track extends { lang: string }>(
  tracks: Track[],
  wishes: Partial<Track>[],
): Track | undefined {
  const isWanted = (track: Track, { lang = track.lang, ...others }: Partial<Track>) => {
    const code = normalizeTextTrackLang(lang);
    return (
      [track.lang, withoutRegion(track.lang)].includes(code) &&
      isEqual({ ...track, ...others }, track)
    );
  };
  return wishes
    .map((wish) => tracks.find((track) => isWanted(track, wish)))
    .find((track) => track !== undefined);
}
