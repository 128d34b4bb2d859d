import { api, dataOf } from '../core/api';
import type { Cursor } from '../core/paging';
import { convertUnixToISO } from '../core/times';
import type { BucketAnswer, ContentList, SectionAnswer } from './actions';
import { withRecentFavourites } from './favourites';
import type { BucketShortcut, ContentItem, Id, SectionLoadProps } from './model';
import { getContentEndpoint } from './playback';
import type { ProgrammeRecord } from './programmes';
import { ContentSection, DisplayMode, Endpoints } from './vocabulary';
import { withRecentHistory } from './watchedFilms';

interface Place {
  section: string;
  endpoint?: string;
  /** Id of the playlist. Used only if `endpoint` is `Endpoints.PLAYLIST`. */
  id?: Id;
  bucketExid?: string;
  bucket?: string;
}

interface SectionRequest extends Place {
  bucketId?: string;
  bucketProps?: SectionLoadProps;
  sectionProps?: SectionLoadProps;
}

interface ListRequest {
  lastSeen?: Cursor;
  rpp?: number;
}

interface ProgrammesAnswer {
  channels: Record<string, ProgrammeRecord[] | undefined>;
}

type Pages = { contentItems: ContentItem[]; paging: ContentList['paging'] };

const ITEMS_PER_PAGE = 5;
const v4 = { version: 'v4' } as const;

/** Endpoints for the viewer's own lists. Their paths contain no section. */
const ACCOUNT_ENDPOINTS: (string | undefined)[] = [Endpoints.HISTORY, Endpoints.FAVOURITE];

export function getEndpointUrl({ section, endpoint, id, bucketExid, bucket }: Place): string {
  const base = endpoint ?? Endpoints.CONTENT;
  if (base === Endpoints.PLAYLIST) return `${base}/${encodeURIComponent(id ?? '')}`;
  if (ACCOUNT_ENDPOINTS.includes(base)) return base;
  const path = `${base}/${encodeURIComponent(section)}`;
  if (bucketExid) return `${path}/bucket/${encodeURIComponent(bucketExid)}`;
  return bucket ? `${path}/${encodeURIComponent(bucket)}` : path;
}

const bucketQuery = (props: SectionLoadProps) => ({
  rpp: props.resultPerPage,
  displayContentAvailableOnSignIn: props.displayContentAvailableOnSignIn || undefined,
  displayGeoblocked: props.displayGeoblocked,
  lastSeen: props.lastSeen || undefined,
});

const sectionQuery = (props: SectionLoadProps) => ({
  bpp: props.bucketPerPage,
  rpp: props.resultPerPage,
  displaySectionLinkBuckets: props.displaySectionLinkBuckets || DisplayMode.HIDE,
  displayEpgBuckets: props.displayEpgBuckets || DisplayMode.HIDE,
  displayEmptyBucketShortcuts: props.displayEmptyBucketShortcuts || DisplayMode.SHOW,
  displayContentAvailableOnSignIn: props.displayContentAvailableOnSignIn || undefined,
  lastSeen: props.lastSeen || undefined,
  displayGeoblocked: props.displayGeoblocked || undefined,
  bspp: props.bucketShortcutsPerPage || undefined,
});

function queryOf({ section, bucketId, bucketProps, sectionProps }: SectionRequest) {
  const ofBucket = bucketId ? bucketProps : undefined;
  const props = ofBucket ?? sectionProps;
  if (!props) return undefined;
  return {
    ...(ofBucket ? bucketQuery(ofBucket) : sectionQuery(props)),
    // Send the time zone only for the schedule, because the service groups the schedule by days.
    zo: section === ContentSection.SCHEDULE ? props.zoneOffset : undefined,
  };
}

const listQuery = ({ lastSeen, rpp = ITEMS_PER_PAGE }: ListRequest) => ({
  rpp,
  lastSeen: lastSeen || undefined,
});

const programmesQuery = (channelIds: Id[], from: number, to: number) => ({
  categorisedChannelId: channelIds,
  channelId: channelIds,
  from: convertUnixToISO(from),
  to: convertUnixToISO(to),
});

/** Requests for sections, titles, favourites and the guide. */
export const ContentApi = {
  /** Loads a section or one of its rows. Rejects if the response is null: the section isn't empty then. */
  async getSection(request: SectionRequest): Promise<SectionAnswer | BucketAnswer> {
    const path = getEndpointUrl(request);
    const queryParams = queryOf(request);
    const answer = await dataOf(
      api.get<SectionAnswer | BucketAnswer | null>(path, { ...v4, queryParams }),
    );
    if (!answer) throw new Error('The service has returned no section');
    const { lastSeen } = queryParams ?? {};
    return withRecentHistory(withRecentFavourites(answer, path, lastSeen), path, lastSeen);
  },

  getEPGChannelsByChannelId: ({
    bucketProps = {},
    ...place
  }: Place & {
    bucketProps?: SectionLoadProps & { pd?: string; includeLastSeen?: boolean };
  }) =>
    dataOf(
      api.get<BucketAnswer>(getEndpointUrl(place), {
        ...v4,
        queryParams: {
          rpp: bucketProps.resultPerPage,
          pd: bucketProps.pd || undefined,
          lastSeen: bucketProps.lastSeen || undefined,
          includeLastSeen: bucketProps.includeLastSeen || undefined,
        },
      }),
    ),

  getBucketShortcuts: ({
    sectionName,
    lastSeen,
    resultPerPage,
  }: {
    sectionName: string;
    lastSeen?: Cursor;
    resultPerPage?: number;
  }) =>
    dataOf(
      api.get<{ items: BucketShortcut[]; paging?: ContentList['paging'] }>(
        `${Endpoints.CONTENT}/${encodeURIComponent(sectionName)}/bucket-shortcuts`,
        { ...v4, queryParams: { rpp: resultPerPage, lastSeen: lastSeen ?? undefined } },
      ),
    ),

  getById: ({
    id,
    type,
    includePlaybackDetails,
  }: {
    id: Id;
    type?: string;
    includePlaybackDetails?: string;
  }) =>
    dataOf(
      api.get<ContentItem>(`${getContentEndpoint(type, 'getData')}/${encodeURIComponent(id)}`, {
        queryParams: { includePlaybackDetails },
      }),
    ),

  getContentsByTag: ({ id, ...request }: ListRequest & { id: Id }) =>
    dataOf(
      api.get<Pages>(Endpoints.CONTENT_BY_TAG, {
        version: 'v3',
        queryParams: { tag: id, ...listQuery(request) },
      }),
    ),

  getContentsByEventId: ({ eventId, ...request }: ListRequest & { eventId: Id }) =>
    dataOf(
      api.get<Pages>(`${Endpoints.CONTENT_BY_EVENT_ID}/${encodeURIComponent(eventId)}`, {
        ...v4,
        queryParams: listQuery(request),
      }),
    ),

  createVodFavourite: (id: Id, session?: number) =>
    dataOf(api.put<object>(`${Endpoints.FAVOURITE}/${encodeURIComponent(id)}`, {}, { session })),
  deleteVodFavourite: (id: Id, session?: number) =>
    dataOf(api.delete<object>(`${Endpoints.FAVOURITE}/${encodeURIComponent(id)}`, {}, { session })),

  getEPGProgrammes: async ({
    channelId,
    from,
    to,
  }: {
    channelId: number;
    from: number;
    to: number;
  }) =>
    dataOf(
      api.get<ProgrammesAnswer>(Endpoints.EPG_PROGRAMMES, {
        ...v4,
        queryParams: programmesQuery([channelId], from, to),
      }),
    ),

  getEPGNextProgrammes: async ({
    channels = [],
    from,
    to,
  }: {
    channels?: number[];
    from: number;
    to: number;
  }) =>
    dataOf(
      api.get<ProgrammesAnswer>(Endpoints.EPG_PROGRAMMES, {
        ...v4,
        queryParams: programmesQuery(channels, from, to),
      }),
    ),

  getEPGChannelsByCategoryId: ({ categoryId }: { categoryId: Id }) =>
    dataOf(
      api.get<ProgrammesAnswer>(
        `${Endpoints.EPG_CATEGORY}/${encodeURIComponent(categoryId)}/channels`,
        v4,
      ),
    ),

  favouriteEPGChannels: (channels: number[]) =>
    api.post(Endpoints.EPG_FAVOURITE_CHANNEL, { channels }),
  unfavouriteEPGChannels: (channels: number[]) =>
    api.post(Endpoints.EPG_UNFAVOURITE_CHANNEL, { channels }),
};
