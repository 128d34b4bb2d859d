/** Something that shall go wrong with the next requests on a path. */
export interface Fault {
  /** The path, or its beginning when it ends in "*". */
  path: string;
  method?: string;
  /** Milliseconds before anything happens. */
  delay?: number;
  /** Answer with this status and `body`, as JSON or, when it is a text, as a web page. */
  status?: number;
  body?: unknown;
  /** Close the connection without an answer. */
  drop?: boolean;
  /** How many requests it meets; all of them unless given. */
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

  /** The fault that meets this request, if any. */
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
