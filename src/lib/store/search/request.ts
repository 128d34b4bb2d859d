import type { SearchFilter, SearchRequest } from './actions';

/** A filter that accepts all results. */
export const DEFAULT_FILTER: SearchFilter = { label: '' };

type Options = Partial<Exclude<SearchRequest, string>>;
const getOptions = (payload: SearchRequest): Options =>
  typeof payload === 'string' ? { query: payload } : payload;

export const getQueryFromPayload = (payload: SearchRequest) => getOptions(payload).query ?? '';
export const getLocaleFromPayload = (payload: SearchRequest) => getOptions(payload).locale;
export const getFacetsFromPayload = (payload: SearchRequest) => getOptions(payload).facets ?? [];
export const getFacetsFiltersFromPayload = (payload: SearchRequest) =>
  getOptions(payload).facetFilters ?? [];

export function getFiltersFromPayload(payload: SearchRequest): SearchFilter[] {
  const { filters } = getOptions(payload);
  return filters?.length ? filters : [DEFAULT_FILTER];
}
