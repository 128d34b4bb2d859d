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
  const { lastSeen } = ContentSelectors.getSection(state, section).paging;
  return ContentApi.getSection({
    ...request,
    sectionProps: {
      ...withDefaults(section, sectionProps),
      lastSeen: isNext ? sectionProps.lastSeen || lastSeen : undefined,
    },
  });
}
