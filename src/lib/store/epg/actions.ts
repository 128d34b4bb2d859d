import type { Id } from '../content/model';
import type { ProgrammeRecord } from '../content/programmes';
import { creators } from '../core/actions';
import type { Cursor } from '../core/paging';

/** The parameters of a request for the guide. `from` and `to` are in milliseconds since 1970. */
export interface GuideQuery {
  from?: number;
  to?: number;
  channel?: Id;
  lastSeen?: Cursor;
  rpp?: number;
}

export interface GuideAnswer {
  channels?: { channelId: number; programmes?: ProgrammeRecord[] }[];
  /** Missing if the response contains all channels. */
  pagingResponse?: { moreDataAvailable?: boolean; lastSeen?: Cursor };
  /** The period that the programmes cover, as ISO 8601 dates. */
  programmePagingResponse?: { from?: string; to?: string };
}

const action = creators('EPG');
export const EPGActions = {
  reload: action('EMPTY_REFRESH'),
  fetchRequest: action<GuideQuery>('FETCH_REQUEST'),
  fetchSuccess: action<GuideAnswer>('FETCH_SUCCESS'),
  fetchFailure: action('FETCH_FAILURE'),
  fetchNextChannels: action<{ rpp?: number } | undefined>('FETCH_NEXT_CHANNELS_REQUEST'),
  fetchNextChannelSuccess: action<GuideAnswer>('FETCH_NEXT_CHANNELS_SUCCESS'),
  fetchNextProgrammes: action<Pick<GuideQuery, 'from' | 'to' | 'channel'> | undefined>(
    'FETCH_NEXT_PROGRAMMES_REQUEST',
  ),
  fetchNextProgrammeSuccess: action<GuideAnswer>('FETCH_NEXT_PROGRAMMES_SUCCESS'),
};
