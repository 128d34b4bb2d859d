/** A fault that a test injects into the next requests to a path. */
export interface Fault {
  /** The path of the requests. With "*" at the end, all paths that begin with the text before it. */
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
        (!candidate.method || candidate.method === method) &&
        (candidate.path.endsWith('*')
          ? path.startsWith(candidate.path.slice(0, -1))
          : path === candidate.path),
    );
    if (fault?.times !== undefined) {
      fault.times -= 1;
      if (fault.times <= 0) this.pending = this.pending.filter((other) => other !== fault);
    }
    return fault;
  }
}
