import { $http } from '../../../foundation/http/client';
import type { ApiError } from '../../../foundation/http/Http';

export interface HttpClient {
  baseUrl: string;
  /** The body of the answer. */
  get: <Body>(url: string, query?: Record<string, string | number>) => Promise<Body>;
}

/** Without a response it was the answer itself that could not be read. */
function fail({ response, messages }: Partial<ApiError>): never {
  const refusal = response && `The platform answered with ${response.status}`;
  throw new Error(messages?.[0] ?? refusal ?? 'The answer of the platform cannot be read');
}

/** The service, asked for the viewer who is signed in. */
export const platformClient: HttpClient = {
  baseUrl: $http.baseUrl,
  async get<Body>(url: string, queryParams?: Record<string, string | number>) {
    const answer = await $http.get<Body>(url, { queryParams }).catch(fail);
    if (!answer?.parsedData) throw new Error('The platform did not answer');
    return answer.parsedData;
  },
};
