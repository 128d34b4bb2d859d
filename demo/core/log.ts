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

/** The requests that reached the service, oldest first. Kept in memory for tests to read. */
export class Log {
  readonly entries: LoggedRequest[] = [];

  add(entry: LoggedRequest) {
    this.entries.push(entry);
    if (this.entries.length > MAX_ENTRIES) this.entries.shift();
  }

  on(path: string, method?: string): LoggedRequest[] {
    return this.entries.filter(
      (entry) => entry.path === path && (!method || entry.method === method),
    );
  }

  clear() {
    this.entries.length = 0;
  }
}
