import { ROUTE_NAMES } from '../../../navigation/routes';
import { getState, getStore } from '../core/holder';
import { ContentActions } from './actions';
import { sectionInitialState } from './initialState';
import { defaultSectionLoadProps } from './loadProps';
import type { SectionLoadProps } from './model';
import { ContentSelectors } from './selectors';

export const sectionExists = (name: string): boolean =>
  Boolean(getStore() && getState().content?.sections[name]);

export function emptySection(name: string) {
  if (sectionExists(name)) getStore()?.dispatch(ContentActions.emptySection({ section: name }));
}

const PAGES = ['HOME', 'BROWSE', 'SCHEDULE'];

/** The guide loads itself; every other section is asked for anew. */
export function shouldFetchSection(name: string): boolean {
  const key = name.toUpperCase();
  return PAGES.includes(key) || !Object.hasOwn(ROUTE_NAMES, key);
}

function askAnew(section: string, endpoint?: string, sectionProps = defaultSectionLoadProps()) {
  emptySection(section);
  getStore()?.dispatch(ContentActions.fetchContentRequest({ section, endpoint, sectionProps }));
}

/** Empties a section and asks for it again. */
export function refreshSection(
  name: string | undefined,
  endpoint?: string,
  sectionProps?: SectionLoadProps,
) {
  if (name && shouldFetchSection(name)) askAnew(name, endpoint, sectionProps);
}

/** Asks for a section that nobody has asked for yet, or that failed or came empty. */
export function loadSection(name: string) {
  const section = ContentSelectors.getSection(getState(), name);
  const isOnItsWay = section.isFetching && section !== sectionInitialState;
  const isThere = section.bucketIds.length > 0 && !section.error;
  if (!isOnItsWay && !isThere) askAnew(name);
}
