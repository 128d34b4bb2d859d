/*
 * Converts responses for the guide to the form in which the reducer stores them, and stored
 * programmes to entries of an external schedule. `normalizeData` runs for first and further
 * responses alike, so both can be merged without further conversion.
 */
import type { EpgProgramme } from '../content/model';
import { convertISOToUnix } from '../core/times';
import { withoutInvalidFields } from '../core/withoutInvalidFields';
import type { ExternalEpgEntry } from '../externalEPG/actions';
import type { GuideAnswer } from './actions';

/** A channel of the guide. The service sends more fields than these. */
export interface EpgChannelRecord {
  channelId: number;
  programmes: EpgProgramme[];
}

/**
 * A missing date stays undefined, which the reducer takes as a response without a period.
 */
const timeOf = (date: string | undefined) => (date ? convertISOToUnix(date) : undefined);

const normalizeData = (answer: GuideAnswer) => {
  // Has to come first, so that fields with invalid values reach neither the records nor the
  // metadata.
  const { channels = [], pagingResponse, programmePagingResponse } = withoutInvalidFields(answer);
  // From here on, dates are numbers in milliseconds and `live` is a boolean, which is true only
  // for the text 'LIVE'. A channel without programmes gets an empty list.
  const records = channels.map((channel) => ({
    ...channel,
    programmes: (channel.programmes ?? []).map((programme) => ({
      ...programme,
      live: programme.live === 'LIVE',
      startDate: convertISOToUnix(String(programme.startDate)),
      endDate: convertISOToUnix(String(programme.endDate)),
    })) as EpgProgramme[],
  }));
  const from = timeOf(programmePagingResponse?.from);
  const to = timeOf(programmePagingResponse?.to);
  return {
    ids: records.map(({ channelId }) => channelId),
    data: Object.fromEntries(records.map((channel) => [channel.channelId, channel])),
    canFetchMore: pagingResponse?.moreDataAvailable ?? false,
    lastSeen: pagingResponse?.lastSeen,
    from,
    to,
    length: from && to && to - from,
  };
};

/**
 * The title is taken from `episode`.
 */
const transformProgrammeToExternalEPG = (programme: EpgProgramme): ExternalEpgEntry => ({
  description: programme.description,
  duration: programme.duration,
  id: programme.id,
  startTime: programme.startDate,
  thumbnailImage: programme.thumbnailUrl,
  title: programme.episode,
});

export const EPGTransformers = {
  normalizeData,
  transformProgrammeToExternalEPG,
  transformChannelToExternalEPGList: ({ programmes }: EpgChannelRecord) =>
    programmes.map(transformProgrammeToExternalEPG),
};
