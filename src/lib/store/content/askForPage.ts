import { getTimezoneOffset } from '../../../localisation/dates';
import type { AppState } from '../slices';
import type { ContentActions } from './actions';
import { ContentApi } from './api';
import type { SectionLoadProps } from './model';
import { ContentSelectors } from './selectors';
import { ContentSection, DisplayMode } from './vocabulary';

export type PageRequest = Parameters<typeof ContentActions.fetchContentRequest>[0];

/** The schedule is grouped by the days of this zone. */
const zoneOf = (section: string) =>
  section === ContentSection.SCHEDULE ? { zoneOffset: getTimezoneOffset() } : {};

const completed = (section: string, given: SectionLoadProps = {}): SectionLoadProps => ({
  bucketPerPage: given.bucketPerPage || 5,
  bucketShortcutsPerPage: given.bucketShortcutsPerPage || 20,
  displayEmptyBucketShortcuts: given.displayEmptyBucketShortcuts || DisplayMode.SHOW,
  displayEpgBuckets: given.displayEpgBuckets || DisplayMode.HIDE,
  displaySectionLinkBuckets: given.displaySectionLinkBuckets || DisplayMode.SHOW,
  resultPerPage: given.resultPerPage || 5,
  displayContentAvailableOnSignIn: given.displayContentAvailableOnSignIn,
  displayGeoblocked: given.displayGeoblocked,
  ...zoneOf(section),
});

/** A page of a section, or of one of its rows; where it begins is known from the page before. */
export function askForPage(request: PageRequest, state: AppState, isNext: boolean) {
  const { section, bucketId, sectionProps = {} } = request;
  if (bucketId && !ContentSelectors.getState(state).sections[section]) {
    throw new Error('The section of the row is not there any more');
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
        ...zoneOf(section),
      },
    });
  }
  if (bucketId) return ContentApi.getSection(request);
  const { lastSeen } = ContentSelectors.getSection(state, section).paging;
  return ContentApi.getSection({
    ...request,
    sectionProps: {
      ...completed(section, sectionProps),
      lastSeen: isNext ? sectionProps.lastSeen || lastSeen : undefined,
    },
  });
}
