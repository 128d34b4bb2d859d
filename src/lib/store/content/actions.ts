import { creators } from '../core/actions';
import type { MessageProgramme, ProgrammeRecord } from './programmes';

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

/** What a guide channel shows now and next. */
export interface ChannelProgrammes {
  liveEventId: number;
  defaultLocale: { language: string; region: string };
  currentProgramme?: MessageProgramme;
  nextProgramme?: MessageProgramme;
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
  updateProgrammingInfo: action<{ contentId: number; programmes: ProgrammeRecord[] }>(
    'UPDATE_PROGRAMMING_INFO',
  ),
  updateLocalisedLiveProgramme: action<{
    programmingInfo: ChannelProgrammes[];
    preferredLocale?: string;
  }>('UPDATE_LOCALIZED_LIVE_PROGRAMME'),
};
