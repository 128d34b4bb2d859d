import type { NativeVideoSource, PlaceKeeper } from './contract';

/** A live stream begins with what is on air unless the limits say otherwise. */
const usualStart = ({ limitedSeekableRange: { start, seekToStart } }: NativeVideoSource) =>
  seekToStart && start !== undefined ? new Date(start) : null;

/** Where the stream begins; nothing stands for what is on air, or for the beginning of a film. */
export const startOf = (source: NativeVideoSource, { place }: PlaceKeeper) =>
  place === 'live' ? null : (place ?? usualStart(source));

/** Of another video, nothing of the last one holds. */
export function keepPlaceOf({ id }: NativeVideoSource, keeper: PlaceKeeper) {
  if (keeper.videoId === id) return;
  Object.assign(keeper, { videoId: id, place: undefined, seenAt: undefined, isPaused: false });
}
