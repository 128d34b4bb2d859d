export const SECOND = 1000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/**
 * The current time of the demo service. Tests can move it forward, for example to let tokens expire or
 * programmes end.
 */
export class Clock {
  private offset = 0;

  now = () => Date.now() + this.offset;

  forward(milliseconds: number) {
    this.offset += milliseconds;
  }
}
