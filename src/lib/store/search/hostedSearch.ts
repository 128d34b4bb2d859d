import { services } from '../../../../config/build';
import { withoutNulls } from '../../../foundation/withoutNulls';
import { absolute } from '../../../platform/address';
import { DependencyManager } from '../core/DependencyManager';
import type { SearchAnswer, SearchHit } from './transformer';

interface SearchQuery {
  query: string;
  /** An expression of the search service, such as "type:VOD_VIDEO". */
  filters?: string;
  facets?: string[];
  facetFilters?: (string | string[])[];
  page?: number;
}

/**
 * Maximum time until a search response begins, and from then until it is complete, in milliseconds.
 * Longer than the default of the search library, because there is no second host to try.
 */
const TIMEOUT_MS = 10_000;

/** Returns a function that searches the tenant's index on the hosted search service. */
async function getAlgoliaClient() {
  const { liteClient } = await import('algoliasearch/lite');
  const { applicationId, key } = services.search;
  const { protocol, host, pathname } = new URL(absolute(services.search.host));
  const client = liteClient(applicationId, key, {
    hosts: [
      {
        url: host + pathname.replace(/\/$/, ''),
        protocol: protocol === 'https:' ? 'https' : 'http',
        accept: 'readWrite',
      },
    ],
    timeouts: { connect: TIMEOUT_MS, read: TIMEOUT_MS, write: TIMEOUT_MS },
  });
  const indexName = `prod-${DependencyManager.instance?.realmService.data?.name}-livestreaming-events`;

  return async (query: SearchQuery): Promise<SearchAnswer> => {
    // Use `searchWithHTTPInfo`, because it doesn't cache responses. A cached response would be wrong
    // when live events start or end.
    const { data } = await client.searchWithHTTPInfo<SearchHit>({
      requests: [{ indexName, ...query }],
    });
    const [answer] = data.results;
    if (!answer || !('hits' in answer))
      throw new Error('The response of the search service contains no results');
    const { hits, page = 0, nbPages = 0 } = answer;
    return withoutNulls({ hits, page, nbPages });
  };
}

let searchIndex: Awaited<ReturnType<typeof getAlgoliaClient>> | undefined;

/** Sends a query to the search service. The library for it is loaded with the first query. */
export async function getSearch(query: SearchQuery): Promise<SearchAnswer> {
  try {
    searchIndex ??= await getAlgoliaClient();
    return await searchIndex(query);
  } catch (error) {
    // Throw a new error with the message only. The original one contains the whole request, including
    // the API key.
    throw new Error(error instanceof Error ? error.message : 'The search service did not respond');
  }
}
