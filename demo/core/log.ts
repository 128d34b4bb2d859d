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

  requestsTo(path: string, method?: string): LoggedRequest[] {
    return this.entries.filter(
      (entry) => entry.path === path && (!method || entry.method === method),
    );
  }

  clear() {
    this.entries.length = 0;
  }
}
