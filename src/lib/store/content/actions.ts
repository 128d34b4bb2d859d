import { creators } from '../core/actions';

/** What is asked for with a section page or with more of one row. */
export interface SectionLoadProps {
  bucketPerPage?: number;
  resultPerPage?: number;
  bucketShortcutsPerPage?: number;
  displayEmptyBucketShortcuts?: 'SHOW' | 'HIDE';
  displayEpgBuckets?: 'SHOW' | 'HIDE';
  displaySectionLinkBuckets?: 'SHOW' | 'HIDE';
  displayContentAvailableOnSignIn?: string;
  displayGeoblocked?: string;
  lastSeen?: string | number;
  zoneOffset?: string;
}

const action = creators('Content');
export const ContentActions = {
  empty: action('EMPTY'),
  emptySection: action<{ section: string }>('EMPTY_SECTION'),
  fetchContentRequest: action<{
    section: string;
    endpoint?: string;
    sectionProps?: SectionLoadProps;
  }>('FETCH_REQUEST'),
};
