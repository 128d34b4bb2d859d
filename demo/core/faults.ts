import { METHODS } from 'node:http';
import { validateAllFields } from './body';
import { HttpError } from './http';

/** A fault that a test injects into the next requests to a path. */
export interface Fault {
  /** The path of the requests, without a query. "*" at its end stands for any text. */
  path: string;
  method?: string;
  /** Time before the service handles the request, in milliseconds. */
  delay?: number;
  /**
   * Status with which the request is rejected, without calling its route. The `body` is sent as HTML if
   * it is a text, otherwise as JSON.
   */
  status?: number;
  body?: unknown;
  /** Whether the connection is closed without a response. */
  drop?: boolean;
  /** Number of requests that get the fault. Without a number, the fault stays until it is cleared. */
  times?: number;
}

/**
 * Returns the fault that a request describes. Throws a 400 for a fault that would match no request or
 * change nothing, because it is mistyped and would hide later faults for the same path.
 */
export function readFault(body: unknown): Fault {
  const fault = validateAllFields(body, {
    path: 'text',
    method: 'text?',
    delay: 'number?',
    status: 'number?',
    body: 'any?',
    drop: 'boolean?',
    times: 'number?',
  });
  const { path, method, delay, status, drop, times } = fault;
  if (!/^\/[^?]*$/.test(path)) {
    throw new HttpError(400, '"path" must begin with "/", and must not have a query');
  }
  if (method && !METHODS.includes(method)) {
    throw new HttpError(400, '"method" must be an HTTP method in capital letters');
  }
  if (status !== undefined && !(status >= 200 && status <= 599)) {
    throw new HttpError(400, '"status" must be between 200 and 599');
  }
  if (times !== undefined && times < 1) throw new HttpError(400, '"times" must be at least 1');
  if (!status && !delay && !drop) {
    throw new HttpError(400, 'A fault needs a "status", a "delay" or "drop"');
  }
  return fault;
}

/**
 * Whether a path matches a pattern. With "*" at its end, a pattern matches all paths that begin with the
 * text before it.
 */
export const matchesPath = (path: string, pattern: string) =>
  pattern.endsWith('*') ? path.startsWith(pattern.slice(0, -1)) : path === pattern;

export class Faults {
  private pending: Fault[] = [];

  add(fault: Fault) {
    this.pending.push({ ...fault });
  }

  clear() {
    this.pending = [];
  }

  /** Returns the fault for a request, if there is one, and counts down its `times`. */
  take(method: string, path: string): Fault | undefined {
    const fault = this.pending.find(
      (candidate) =>
        (!candidate.method || candidate.method === method) && matchesPath(path, candidate.path),
    );
    if (fault?.times !== undefined) {
      fault.times -= 1;
      if (fault.times <= 0) this.pending = this.pending.filter((other) => other !== fault);
    }
    return fault;
  }
}
