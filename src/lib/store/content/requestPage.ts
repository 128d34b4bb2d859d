import { getTimezoneOffset } from '../../../localisation/dates';
import type { AppState } from '../slices';
import type { ContentActions } from './actions';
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

const OWN_LISTS: string[] = [ContentSection.FAVOURITE, ContentSection.HISTORY];

/**
 * Returns how many titles a reload has to request: all that are loaded if the viewer can change the
 * list, otherwise 0. The reload then renews the cursor for the next page. The old cursor may name a
 * title that the viewer has removed or moved to the start, so that titles would be skipped.
 */
const countReloadedTitles = (section: string, state: AppState): number =>
  OWN_LISTS.includes(section)
    ? ContentSelectors.getSection(state, section).bucketIds.flatMap(
        (id) => ContentSelectors.getBucketById(state, id)?.contentList ?? [],
      ).length
    : 0;

/**
 * Requests a page of a section, or of one of its rows if `bucketId` is given. With `isNext`, the page
 * begins where the previous one ended, otherwise at the start.
 */
export function requestPage(request: PageRequest, state: AppState, isNext: boolean) {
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
  const { lastSeen } = ContentSelectors.getSection(state, section).paging;
  return ContentApi.getSection({
    ...request,
    sectionProps: isNext
      ? { ...params, lastSeen: sectionProps.lastSeen || lastSeen }
      : {
          ...params,
          resultPerPage: Math.max(params.resultPerPage ?? 0, countReloadedTitles(section, state)),
        },
  });
}
