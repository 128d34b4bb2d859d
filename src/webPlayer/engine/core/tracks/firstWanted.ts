import { isEqual } from '../../../../foundation/values';

/** The track that the first of the wishes means which any track fulfils. */
export function firstWanted<Track extends object>(tracks: Track[], wishes: Partial<Track>[]) {
  const trackFor = (wish: Partial<Track>) =>
    tracks.find((track) => isEqual({ ...track, ...wish }, track));
  return wishes.map(trackFor).find((track) => track !== undefined);
}
