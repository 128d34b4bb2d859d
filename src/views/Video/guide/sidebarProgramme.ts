/*
 * Converts a programme of a channel to the shape that the guide displays.
 */
import type { EpgProgramme } from '../../../lib/store/content/model';
import type { ExternalEpgEntry } from '../../../lib/store/externalEPG/actions';

/** A programme in the guide beside a video. Its duration is in seconds. */
export type SidebarProgramme = Pick<
  ExternalEpgEntry,
  'id' | 'title' | 'startTime' | 'duration' | 'description' | 'thumbnailImage'
>;

/**
 * An empty `programme` also falls back to the episode, whereas a duration of 0 is kept. Both the
 * duration and the difference of the dates are in milliseconds, hence the division.
 */
export const mapChannelEPGProgrammeToProgramme = (programme: EpgProgramme): SidebarProgramme => ({
  id: programme.id,
  title: programme.programme || programme.episode,
  startTime: programme.startDate,
  duration: (programme.duration ?? programme.endDate - programme.startDate) / 1000,
  description: programme.description,
  thumbnailImage: programme.thumbnailUrl,
});
