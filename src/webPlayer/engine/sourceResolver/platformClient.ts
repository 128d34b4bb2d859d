import { $http } from '../../../foundation/http/client';
import type { ApiError } from '../../../foundation/http/Http';

export interface HttpClient {
  baseUrl: string;
  /** The body of the answer. */
  get: <Body>(url: string, query?: Record<string, string | number>) => Promise<Body>;
}

function fail({ response, messages }: ApiError): never {
  throw new Error(messages?.[0] ?? `The platform answered with ${response.status}`);
}

/** The platform, asked for the viewer who is signed in. */
export const platformClient: HttpClient = {
  baseUrl: $http.baseUrl,
  async get<Body>(url: string, queryParams?: Record<string, string | number>) {
    const answer = await $http.get<Body>(url, { queryParams }).catch(fail);
    if (!answer) throw new Error('The platform did not answer');
    return answer.parsedData;
  },
};
