export const SECOND = 1000;
export const MINUTE = 60 * SECOND;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** The service's time. Tests move it; everything on the service follows. */
export class Clock {
  private ahead = 0;

  now = () => Date.now() + this.ahead;

  forward(milliseconds: number) {
    this.ahead += milliseconds;
  }
}
