import type { Http } from '../../../foundation/http/Http';
import type { RealmData } from '../../../foundation/realm/transform';
import type { PaymentService } from '../licence/model';

/** An alert for the viewer. Its title, its subtitle and the texts of its buttons are label keys. */
export interface AlertRequest {
  title?: string;
  subtitle?: string;
  buttons: { text: string; onPress?: () => void }[];
  /** Error code that viewers tell the support team. */
  errorCode?: string;
}

/** The services of the client that the Redux store uses. */
export interface ServiceSet {
  httpService: Http;
  loggerService: { logMessage(message: { message: string; level: string }): Promise<void> };
  realmService: { readonly data: RealmData | undefined };
  /**
   * Buys plans in applications without `IAPManager`. This client uses `IAPManager`, so it passes an
   * empty object.
   */
  paymentService?: Partial<PaymentService>;
  alertService?: { showAlert(alert: AlertRequest): void };
}

/**
 * Provides the Redux store with the services of the client. Read `instance` again for each call,
 * because `init` may replace the services.
 */
// biome-ignore lint/complexity/noStaticOnlyClass: callers use it as a class with static members.
export class DependencyManager {
  private static services: ServiceSet | undefined;

  static init(services: ServiceSet) {
    DependencyManager.services = services;
  }

  static get instance() {
    return DependencyManager.services;
  }
}
