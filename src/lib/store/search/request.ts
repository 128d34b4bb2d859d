import type { SearchFilter, SearchRequest } from './actions';

/** A filter that accepts all results. */
export const DEFAULT_FILTER: SearchFilter = { label: '' };

type Options = Partial<Exclude<SearchRequest, string>>;
const optionsOf = (payload: SearchRequest): Options =>
  typeof payload === 'string' ? { query: payload } : payload;

export const getQueryFromPayload = (payload: SearchRequest) => optionsOf(payload).query ?? '';
export const getLocaleFromPayload = (payload: SearchRequest) => optionsOf(payload).locale;
export const getFacetsFromPayload = (payload: SearchRequest) => optionsOf(payload).facets ?? [];
export const getFacetsFiltersFromPayload = (payload: SearchRequest) =>
  optionsOf(payload).facetFilters ?? [];

export function getFiltersFromPayload(payload: SearchRequest): SearchFilter[] {
  const { filters } = optionsOf(payload);
  return filters?.length ? filters : [DEFAULT_FILTER];
}
