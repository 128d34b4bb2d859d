import { ROUTE_NAMES } from '../../../navigation/routes';
import { getState, getStore } from '../core/holder';
import { ContentActions } from './actions';
import { defaultSectionLoadProps } from './loadProps';
import type { SectionLoadProps } from './model';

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

/** Empties a section and asks for it again. */
export function refreshSection(
  name: string | undefined,
  endpoint?: string,
  sectionProps: SectionLoadProps = defaultSectionLoadProps(),
) {
  if (!name || !shouldFetchSection(name)) return;
  emptySection(name);
  getStore()?.dispatch(
    ContentActions.fetchContentRequest({ section: name, endpoint, sectionProps }),
  );
}
