/*
 * Answers searches in the format of Algolia from the demo's own catalogue. Both routes check the
 * API key first, then validate the parameters and call `search`, which ranks the entries by their
 * distance from the query, filters them and cuts out one page. Errors go through `searchError`, so
 * that the client library can show their message. Nothing is kept between requests: the entries
 * are computed for the current time of the world's clock.
 */
import { validateFields } from '../core/body';
import { HttpError } from '../core/http';
import { type Call, forAnyone } from '../core/routes';
import type { PublicCall } from '../records/publicRecords';
import { REALM } from '../records/records';
import { FilterError, facetFiltersFrom, filterFrom } from '../search/filters';
import { entriesAt, hitOf, optionalWords } from '../search/hits';
import { searchDistance, wordsOf } from '../search/words';

const INDEX = `prod-${REALM}-livestreaming-events`;

interface SearchParams {
  query?: string;
  filters?: string;
  facetFilters?: unknown[];
  /** Accepted but ignored, because the service doesn't count the hits of each facet. */
  facets?: unknown[];
  page?: number;
  hitsPerPage?: number;
}

/** Creates an error in the format of the search service, whose client library reads `message`. */
const searchError = (status: number, message: string) =>
  new HttpError(status, message, { message });

const isText = (value: unknown) => typeof value === 'string';
const isCount = (value: unknown) => Number.isInteger(value) && Number(value) >= 0;

/**
 * `satisfies` rejects a misspelled name when compiling, but not a missing one. A parameter added
 * to `SearchParams` needs an entry here too, or requests that use it get a 400.
 */
const parameters = new Map<string, (value: unknown) => boolean>([
  ['query', isText],
  ['filters', isText],
  ['facetFilters', Array.isArray],
  ['facets', Array.isArray],
  ['page', isCount],
  ['hitsPerPage', (value) => isCount(value) && Number(value) > 0 && Number(value) <= 1000],
] satisfies [keyof SearchParams, (value: unknown) => boolean][]);

function validateParams(given: Record<string, unknown>): SearchParams {
  for (const [name, value] of Object.entries(given)) {
    // Unknown parameters are an error rather than ignored, so a client notices that a setting has
    // no effect.
    const isValid = parameters.get(name);
    if (!isValid) throw searchError(400, `Unknown parameter: ${name}`);
    if (!isValid(value)) throw searchError(400, `Invalid value for "${name}" parameter`);
  }
  return given;
}

function filtersOf({ filters, facetFilters = [] }: SearchParams) {
  try {
    // Returns two conditions that a hit must both fulfil. A missing or empty `filters` accepts
    // every hit.
    return [filters ? filterFrom(filters) : () => true, facetFiltersFrom(facetFilters)];
  } catch (error) {
    if (error instanceof FilterError) throw searchError(400, `filters: ${error.message}`);
    // Only errors in the filter text are the client's fault; others are passed on unchanged.
    throw error;
  }
}

function search(indexName: string, params: SearchParams, call: PublicCall) {
  if (indexName !== INDEX) throw searchError(404, `Index ${indexName} does not exist`);
  const { query = '', page = 0, hitsPerPage = 20 } = params;
  const filters = filtersOf(params);
  const typed = wordsOf(query);
  // An infinite distance means that the entry doesn't match. The sort is stable, so entries at the
  // same distance keep the order of `entriesAt`. Filters run after `hitOf` because they test the
  // fields of the finished hit, and before the slice so that `nbHits` counts only accepted hits.
  // For 12 hits with `page` 1 and `hitsPerPage` 5, the response has hits 5 to 9 and `nbPages` 3. A
  // page past the end is empty, not an error.
  const hits = entriesAt(call.world.clock.now())
    .map(({ item, text }) => ({ item, distance: searchDistance(text, typed, optionalWords) }))
    .filter(({ distance }) => Number.isFinite(distance))
    .sort((a, b) => a.distance - b.distance)
    .map(({ item }) => hitOf(item, call))
    .filter((hit) => filters.every((accepts) => accepts(hit)));
  return {
    hits: hits.slice(page * hitsPerPage, (page + 1) * hitsPerPage),
    nbHits: hits.length,
    page,
    nbPages: Math.ceil(hits.length / hitsPerPage),
    hitsPerPage,
    query,
    exhaustiveNbHits: true,
  };
}

/**
 * Rejects requests without the right API key. Browsers send the key in the URL, other clients in the
 * headers.
 */
function requireSearchKey({ world, query, headers }: Call) {
  // A header takes precedence over the URL parameter of the same name.
  const given = (name: string) => headers[name] ?? query.get(name);
  const { applicationId, key } = world.secrets.search;
  if (given('x-algolia-application-id') !== applicationId || given('x-algolia-api-key') !== key) {
    throw searchError(403, 'Invalid Application-ID or API key');
  }
}

export const searchRoutes = [
  forAnyone.post('/search/1/indexes/:index/query', (call) => {
    requireSearchKey(call);
    // The empty description names no fields, so checking them is left to `validateParams`.
    return search(call.params.index, validateParams(validateFields(call.body, {})), call);
  }),

  forAnyone.post('/search/1/indexes/*/queries', (call) => {
    requireSearchKey(call);
    const { requests } = validateFields(call.body, { requests: 'list' });
    return {
      results: requests.map((request) => {
        // `indexName` is taken out first, because `validateParams` would reject it as unknown. An
        // error in one search rejects the whole request.
        const { indexName, ...params } = validateFields(request, { indexName: 'text' });
        return { index: indexName, ...search(indexName, validateParams(params), call) };
      }),
    };
  }),
];
