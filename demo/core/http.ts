import type { Readable } from 'node:stream';

type Replacer = (this: unknown, key: string, value: unknown) => unknown;

/** The response of a route. Routes that respond with JSON and status 200 can return the data alone. */
export class HttpResponse {
  constructor(
    readonly status: number,
    readonly body?: string | Buffer | Readable,
    readonly headers: Record<string, string | number> = {},
  ) {}

  static json(status: number, body: unknown, replacer?: Replacer) {
    const text = JSON.stringify(body, replacer);
    return new HttpResponse(status, text, { 'Content-Type': 'application/json' });
  }

  static page(status: number, html: string) {
    return new HttpResponse(status, html, { 'Content-Type': 'text/html; charset=utf-8' });
  }
}

/**
 * Thrown by a route to reject the request. The client gets the status and a JSON body with the message,
 * which can be a label key that the client translates.
 */
export class HttpError extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly fields: Record<string, unknown> = {},
  ) {
    super(message);
  }

  get response() {
    const { status, message, fields } = this;
    return HttpResponse.json(status, { status, messages: [message], ...fields });
  }
}

export function requireFound<T>(value: T | undefined, name: string): T {
  if (value === undefined) throw new HttpError(404, `There is no such ${name}`);
  return value;
}
