import { getTimezoneOffset } from '../../../localisation/dates';
import type { LicenceV4 } from '../core/licences';
import type { Cursor } from '../core/paging';
import { reloadEntries } from '../core/reloadEntries';
import type { AppState } from '../slices';
import type { ContentActions, SectionAnswer } from './actions';
import { ContentApi } from './api';
import type { SectionLoadProps } from './model';
import { ContentSelectors } from './selectors';
import { ContentSection, DisplayMode } from './vocabulary';

export type PageRequest = Parameters<typeof ContentActions.fetchContentRequest>[0];

/**
 * Returns the viewer's time zone for the schedule, because the service groups the schedule by days.
 * Other sections need no time zone.
 */
const getTimeZoneParams = (section: string) =>
  section === ContentSection.SCHEDULE ? { zoneOffset: getTimezoneOffset() } : {};

const withDefaults = (section: string, params: SectionLoadProps = {}): SectionLoadProps => ({
  bucketPerPage: params.bucketPerPage || 5,
  bucketShortcutsPerPage: params.bucketShortcutsPerPage || 20,
  displayEmptyBucketShortcuts: params.displayEmptyBucketShortcuts || DisplayMode.SHOW,
  displayEpgBuckets: params.displayEpgBuckets || DisplayMode.HIDE,
  displaySectionLinkBuckets: params.displaySectionLinkBuckets || DisplayMode.SHOW,
  resultPerPage: params.resultPerPage || 5,
  displayContentAvailableOnSignIn: params.displayContentAvailableOnSignIn,
  displayGeoblocked: params.displayGeoblocked,
  ...getTimeZoneParams(section),
});

/** The fields with the titles in the responses for the lists that the viewer can change. */
const ownListFields: Partial<Record<string, 'content' | 'vods'>> = {
  [ContentSection.FAVOURITE]: 'content',
  [ContentSection.HISTORY]: 'vods',
};

/**
 * Requests the favourites or the history: all titles that are already loaded, or else the first page.
 * This renews the cursor for the next page. The old cursor may name a title that the viewer has removed
 * or moved to the start, so that titles would be skipped.
 */
async function requestOwnList(
  request: PageRequest,
  params: SectionLoadProps,
  field: 'content' | 'vods',
  state: AppState,
): Promise<SectionAnswer> {
  const { bucketIds } = ContentSelectors.getSection(state, request.section);
  const row = ContentSelectors.getBucketById(state, bucketIds[0] ?? '');
  const licences: LicenceV4[] = [];
  const { answer, entries } = await reloadEntries(
    row?.contentList.length,
    params.resultPerPage ?? 0,
    async ({ lastSeen, rpp }) => {
      const sectionProps = { ...params, lastSeen, resultPerPage: rpp };
      const page: SectionAnswer = await ContentApi.getSection({ ...request, sectionProps });
      // Fail instead of returning a part of the list, which would replace the stored one.
      if (lastSeen && !page[field] && page.paging?.moreDataAvailable !== false) {
        throw new Error('A further page has no titles');
      }
      licences.push(...(page.licences ?? []));
      return page;
    },
    ({ [field]: titles, paging }) => ({ entries: titles, paging }),
  );
  return {
    ...answer,
    // Return the plans of all responses, because each contains only those of its own titles.
    ...(licences.length > 0 && { licences }),
    // The last response may have no list, although previous ones had titles.
    ...(entries.length > 0 && { [field]: entries }),
  };
}

/**
 * Marks a page of rows as the last one if it has no new cursor, even if the service announces more rows:
 * the next request would return the same page again.
 */
function endWithoutNewCursor(page: SectionAnswer, previousCursor?: Cursor): SectionAnswer {
  const { lastSeen = null } = page.paging ?? {};
  if (lastSeen && lastSeen !== previousCursor) return page;
  return { ...page, paging: { lastSeen, moreDataAvailable: false } };
}

/**
 * Requests a page of a section, or of one of its rows if `bucketId` is given. With `isNext`, the page
 * begins where the previous one ended, otherwise at the start.
 */
export async function requestPage(request: PageRequest, state: AppState, isNext: boolean) {
  const { section, bucketId, sectionProps = {} } = request;
  if (bucketId && !ContentSelectors.getState(state).sections[section]) {
    throw new Error('The section of this row was removed from the store');
  }
  const bucket = bucketId ? ContentSelectors.getBucketById(state, bucketId) : undefined;
  if (bucket) {
    return ContentApi.getSection({
      ...request,
      bucket: bucket.name,
      bucketExid: bucket.exid || undefined,
      bucketProps: {
        resultPerPage: sectionProps.resultPerPage || 5,
        displayContentAvailableOnSignIn: sectionProps.displayContentAvailableOnSignIn,
        displayGeoblocked: sectionProps.displayGeoblocked,
        lastSeen: isNext ? bucket.paging?.lastSeen : undefined,
        ...getTimeZoneParams(section),
      },
    });
  }
  if (bucketId) return ContentApi.getSection(request);
  const params = withDefaults(section, sectionProps);
  const field = ownListFields[section];
  if (field && !isNext) return requestOwnList(request, params, field, state);
  const { paging } = ContentSelectors.getSection(state, section);
  const lastSeen = isNext ? sectionProps.lastSeen || paging.lastSeen : undefined;
  const answer = await ContentApi.getSection({ ...request, sectionProps: { ...params, lastSeen } });
  // Playlists and the viewer's own lists, which have an endpoint, consist of a single row. If a first page
  // has no `paging`, the stored cursor remains valid.
  const isPageOfRows = !request.endpoint && (isNext || answer.paging);
  return isPageOfRows ? endWithoutNewCursor(answer, lastSeen) : answer;
}
