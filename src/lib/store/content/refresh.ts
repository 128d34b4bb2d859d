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

const SECTION_SCREENS = ['HOME', 'BROWSE', 'SCHEDULE'];

/**
 * Whether a section can be reloaded with a request. Only the guide can't, because it requests its
 * programmes itself.
 */
export function shouldFetchSection(name: string): boolean {
  const key = name.toUpperCase();
  return SECTION_SCREENS.includes(key) || !Object.hasOwn(ROUTE_NAMES, key);
}

function reload(section: string, endpoint?: string, sectionProps = defaultSectionLoadProps()) {
  emptySection(section);
  getStore()?.dispatch(ContentActions.fetchContentRequest({ section, endpoint, sectionProps }));
}

/**
 * Clears a section and requests it again. Does nothing for the guide, which requests its programmes
 * itself.
 */
export function refreshSection(
  name: string | undefined,
  endpoint?: string,
  sectionProps?: SectionLoadProps,
) {
  if (name && shouldFetchSection(name)) reload(name, endpoint, sectionProps);
}

/**
 * Whether the store has a list of the viewer's account in place of the section: the history and the
 * favourites are stored under the names "history" and "favourite", which a section can have, too.
 */
export const isReplacedByList = (name: string) =>
  Boolean(ContentSelectors.getSection(getState(), name).request?.endpoint);

/**
 * Requests a section, unless it is already loaded or being loaded. A section that failed or is empty is
 * requested again.
 */
export function loadSection(name: string) {
  const section = ContentSelectors.getSection(getState(), name);
  const isPending = section.isFetching && section !== sectionInitialState;
  const isLoaded = section.bucketIds.length > 0 && !section.error;
  if (isReplacedByList(name) || (!isPending && !isLoaded)) reload(name);
}
