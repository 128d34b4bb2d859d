import { $http } from '../../../foundation/http/client';
import type { ApiError } from '../../../foundation/http/Http';

export interface HttpClient {
  baseUrl: string;
  get: <Body>(url: string, query?: Record<string, string | number>) => Promise<Body>;
}

/** Throws an error with the service's message or, if there is none, with the status of the response. */
function throwError({ response, messages }: Partial<ApiError>): never {
  const statusMessage = response && `The service answered with the status ${response.status}`;
  throw new Error(messages?.[0] ?? statusMessage ?? 'The response of the service cannot be read');
}

/** Sends requests to the service on behalf of the signed-in viewer. */
export const serviceClient: HttpClient = {
  baseUrl: $http.baseUrl,
  async get<Body>(url: string, queryParams?: Record<string, string | number>) {
    const answer = await $http.get<Body>(url, { queryParams }).catch(throwError);
    if (!answer?.parsedData) throw new Error('The service did not answer');
    return answer.parsedData;
  },
};
