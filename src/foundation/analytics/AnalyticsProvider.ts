type Catalogue = typeof import('./analyticsEvents');
/** The name of any event of the catalogue. */
export type AnalyticsEvent = {
  [Area in keyof Catalogue]: Catalogue[Area][keyof Catalogue[Area]];
}[keyof Catalogue];

export interface AnalyticsService {
  track?(event: AnalyticsEvent, data?: object): void;
}

/** Passes what the viewer does to every analytics service of the realm. */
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
        // What the viewer does must not fail because somebody counts it.
        console.warn(`Failed to track ${event}`, error);
      }
    }
  }
}
