import { matchesPath } from './faults';

export interface LoggedRequest {
  at: number;
  method: string;
  path: string;
  query: Record<string, string>;
  headers: Record<string, string | string[] | undefined>;
  body?: unknown;
  status?: number;
}

const MAX_ENTRIES = 2000;

/**
 * The latest requests to the service, oldest first, so that tests can check what the client has sent.
 */
export class Log {
  readonly entries: LoggedRequest[] = [];

  add(entry: LoggedRequest) {
    this.entries.push(entry);
    if (this.entries.length > MAX_ENTRIES) this.entries.shift();
  }

  /** Returns the requests to a path. "*" at its end stands for any text. */
  requestsTo(path: string, method?: string): LoggedRequest[] {
    return this.entries.filter(
      (entry) => matchesPath(entry.path, path) && (!method || entry.method === method),
    );
  }

  clear() {
    this.entries.length = 0;
  }
}
