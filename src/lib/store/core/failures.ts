import type { ApiError } from '../../../foundation/http/Http';

/** The details of a failed request, for reducers and callbacks. */
export interface Failure {
  /**
   * The HTTP status of an error response. Undefined if there was no response or its data was invalid.
   */
  status?: number;
  /** The error messages in the response of the service. */
  messages?: string[];
}

export function failureOf(error: unknown): Failure {
  const { response, messages } = (error ?? {}) as Partial<ApiError>;
  return { status: response?.status, messages: Array.isArray(messages) ? messages : undefined };
}

/** Whether the service rejected the request (4xx), which means that nothing was changed. */
export const isRejection = ({ status = 0 }: Failure) => status >= 400 && status < 500;

export const TOO_MANY_REQUESTS = 429;

/**
 * HTTP statuses of rejected requests that may succeed later. The reasons are an expired session, a
 * timeout and too many requests.
 */
const TEMPORARY_STATUSES = [401, 408, TOO_MANY_REQUESTS];

/** Whether the service rejected the request and would reject it again, so that a retry is useless. */
export const isPermanentRejection = (failure: Failure) =>
  isRejection(failure) && !TEMPORARY_STATUSES.includes(failure.status ?? 0);

/**
 * Whether the request failed without an error status, for example because the device is offline. A
 * retry may succeed.
 */
export const hasNoResponse = ({ status }: Failure) => status === undefined;

/** Whether the requested object doesn't exist (404), so that a retry is useless. */
export const isNotFound = ({ status }: Failure) => status === 404;
