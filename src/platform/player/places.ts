import type { NativeVideoSource, PlaceKeeper, SeekableRange } from './contract';

/** A live stream begins with what is on air unless the limits say otherwise. */
const usualStart = ({ limitedSeekableRange: { start, seekToStart } }: NativeVideoSource) =>
  seekToStart && start !== undefined ? new Date(start) : null;

/** Where the stream begins; nothing stands for what is on air, or for the beginning of a film. */
export const startOf = (source: NativeVideoSource, { place }: PlaceKeeper) =>
  place === 'live' ? null : (place ?? usualStart(source));

type Limited = Pick<NativeVideoSource, 'id' | 'limitedSeekableRange'>;

/** Of another video, nothing of the last one holds but its languages. */
export function keepPlaceOf({ id, limitedSeekableRange }: Limited, keeper: PlaceKeeper) {
  if (keeper.videoId !== id) {
    Object.assign(keeper, { videoId: id, place: undefined, seenAt: undefined, isPaused: false });
  }
  const { start = 0 } = limitedSeekableRange;
  if (!keeper.seenAt || keeper.seenAt.getTime() >= start) keeper.programmeStart = start;
}

/** They move on with what is on air, but whoever still sees the programme before can go back in it. */
export const limitsFor = (
  { limitedSeekableRange }: Limited,
  { programmeStart = 0 }: PlaceKeeper,
): SeekableRange => ({
  ...limitedSeekableRange,
  start: programmeStart || limitedSeekableRange.start,
});
