type Catalogue = typeof import('./analyticsEvents');
/** Name of an event in `analyticsEvents`. */
export type AnalyticsEvent = {
  [Area in keyof Catalogue]: Catalogue[Area][keyof Catalogue[Area]];
}[keyof Catalogue];

export interface AnalyticsService {
  track?(event: AnalyticsEvent, data?: object): void;
}

/** Sends events to all analytics services that the tenant uses. */
export class AnalyticsProvider {
  private readonly services: AnalyticsService[];

  constructor({ services }: { services: AnalyticsService[] }) {
    this.services = services;
  }

  track(event: AnalyticsEvent, data?: object) {
    for (const service of this.services) {
      try {
        service.track?.(event, data);
      } catch (error) {
        // Don't throw: an action of the viewer must not fail only because it can't be reported.
        console.warn(`Failed to track ${event}`, error);
      }
    }
  }
}
