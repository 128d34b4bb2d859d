import { services } from '../../../../config/build';
import { withoutNulls } from '../../../foundation/withoutNulls';
import { absolute } from '../../../platform/address';
import { DependencyManager } from '../core/DependencyManager';
import type { SearchAnswer, SearchHit } from './transformer';

interface SearchQuestion {
  query: string;
  /** An expression of the search service: "type:VOD_VIDEO". */
  filters?: string;
  facets?: string[];
  facetFilters?: (string | string[])[];
  page?: number;
}

// As long as a request to the streaming service may take: there is no second host meanwhile.
const TIMEOUT = 10_000;

/** The tenant's index on the hosted search. */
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
    timeouts: { connect: TIMEOUT, read: TIMEOUT, write: TIMEOUT },
  });
  const indexName = `prod-${DependencyManager.instance?.realmService.data?.name}-livestreaming-events`;

  return async (question: SearchQuestion): Promise<SearchAnswer> => {
    // This call passes the client's cache, which would keep what is live now for the whole run.
    const { data } = await client.searchWithHTTPInfo<SearchHit>({
      requests: [{ indexName, ...question }],
    });
    const [answer] = data.results;
    if (!answer || !('hits' in answer)) throw new Error('The search gave no hits');
    const { hits, page = 0, nbPages = 0 } = answer;
    return withoutNulls({ hits, page, nbPages });
  };
}

let index: Awaited<ReturnType<typeof getAlgoliaClient>> | undefined;

/** Asks the index one question. The service's client is loaded with the first. */
export async function getSearch(question: SearchQuestion): Promise<SearchAnswer> {
  try {
    index ??= await getAlgoliaClient();
    return await index(question);
  } catch (error) {
    // The client's own error repeats the request, and with it the key.
    throw new Error(error instanceof Error ? error.message : 'The search did not answer');
  }
}
