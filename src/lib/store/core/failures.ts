import type { ApiError } from '../../../foundation/http/Http';

/** What slices keep of a failed request. */
export interface Failure {
  /** The HTTP status; none when no answer came. */
  status?: number;
  /** The service's own words. */
  messages?: string[];
}

export function failureOf(error: unknown): Failure {
  const { response, messages } = (error ?? {}) as Partial<ApiError>;
  return { status: response?.status, messages };
}

/** Whether the service said no, so that what was asked for has not happened. */
export const isRejection = ({ status = 0 }: Failure) => status >= 400 && status < 500;

export const TOO_MANY_REQUESTS = 429;

/** Of those that say no, these alone may say yes later: no session, no time, too many requests. */
const TEMPORARY_STATUSES = [401, 408, TOO_MANY_REQUESTS];

/** Whether the service will never say anything else. */
export const isPermanentRejection = (failure: Failure) =>
  isRejection(failure) && !TEMPORARY_STATUSES.includes(failure.status ?? 0);

/** Whether nobody answered: with a network it may still work. */
export const hasNoResponse = ({ status }: Failure) => status === undefined;

/** Whether there is no such thing any more, so that nobody need ask again. */
export const isNotFound = ({ status }: Failure) => status === 404;
