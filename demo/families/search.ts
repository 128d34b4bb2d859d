import { validateFields } from '../core/body';
import { HttpError } from '../core/http';
import { type Call, forAnyone } from '../core/routes';
import type { PublicCall } from '../records/publicRecords';
import { REALM } from '../records/records';
import { FilterError, facetFiltersFrom, filterFrom } from '../search/filters';
import { entriesAt, hitOf } from '../search/hits';
import { searchDistance, wordsOf } from '../search/words';

const INDEX = `prod-${REALM}-livestreaming-events`;

interface Question {
  query?: string;
  filters?: string;
  facetFilters?: unknown[];
  /** Accepted and not counted: the index has its facets to filter by only. */
  facets?: unknown[];
  page?: number;
  hitsPerPage?: number;
}

/** Refuses as the hosted search does, whose client reads `message`. */
const refusal = (status: number, message: string) => new HttpError(status, message, { message });

const isText = (value: unknown) => typeof value === 'string';
const isCount = (value: unknown) => Number.isInteger(value) && Number(value) >= 0;

const parameters = new Map<string, (value: unknown) => boolean>([
  ['query', isText],
  ['filters', isText],
  ['facetFilters', Array.isArray],
  ['facets', Array.isArray],
  ['page', isCount],
  ['hitsPerPage', (value) => isCount(value) && Number(value) > 0 && Number(value) <= 1000],
] satisfies [keyof Question, (value: unknown) => boolean][]);

function checked(given: Record<string, unknown>): Question {
  for (const [name, value] of Object.entries(given)) {
    const fits = parameters.get(name);
    if (!fits) throw refusal(400, `Unknown parameter: ${name}`);
    if (!fits(value)) throw refusal(400, `Invalid value for "${name}" parameter`);
  }
  return given;
}

function filtersOf({ filters, facetFilters = [] }: Question) {
  try {
    return [filters ? filterFrom(filters) : () => true, facetFiltersFrom(facetFilters)];
  } catch (error) {
    if (error instanceof FilterError) throw refusal(400, `filters: ${error.message}`);
    throw error;
  }
}

function answerTo(indexName: string, question: Question, call: PublicCall) {
  if (indexName !== INDEX) throw refusal(404, `Index ${indexName} does not exist`);
  const { query = '', page = 0, hitsPerPage = 20 } = question;
  const filters = filtersOf(question);
  const typed = wordsOf(query);
  const hits = entriesAt(call.world.clock.now())
    .map(({ item, text }) => ({ item, distance: searchDistance(text, typed) }))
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

/** Browsers send the credentials in the address, other clients in the headers. */
function checkKey({ world, query, headers }: Call) {
  const given = (name: string) => headers[name] ?? query.get(name);
  const { applicationId, key } = world.secrets.search;
  if (given('x-algolia-application-id') !== applicationId || given('x-algolia-api-key') !== key) {
    throw refusal(403, 'Invalid Application-ID or API key');
  }
}

export const searchRoutes = [
  forAnyone.post('/search/1/indexes/:index/query', (call) => {
    checkKey(call);
    return answerTo(call.params.index, checked(validateFields(call.body, {})), call);
  }),

  forAnyone.post('/search/1/indexes/*/queries', (call) => {
    checkKey(call);
    const { requests } = validateFields(call.body, { requests: 'list' });
    return {
      results: requests.map((request) => {
        const { indexName, ...question } = validateFields(request, { indexName: 'text' });
        return { index: indexName, ...answerTo(indexName, checked(question), call) };
      }),
    };
  }),
];
