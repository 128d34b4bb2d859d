import type { Http } from '../../../foundation/http/Http';
import type { RealmData } from '../../../foundation/realm/transform';
import type { PaymentService } from '../licence/model';

/** A question or an error for the viewer; its texts are label keys. */
export interface AlertRequest {
  title?: string;
  subtitle?: string;
  buttons: { text: string; onPress?: () => void }[];
  /** What support asks for. */
  errorCode?: string;
}

/** What the state library needs of the client around it. */
export interface ServiceSet {
  httpService: Http;
  loggerService: { logMessage(message: { message: string; level: string }): Promise<void> };
  realmService: { readonly data: RealmData | undefined };
  /** Empty on a set that buys through a manager of its own. */
  paymentService?: Partial<PaymentService>;
  alertService?: { showAlert(alert: AlertRequest): void };
}

/** Where the library finds the client's services. They are read anew at every call. */
// biome-ignore lint/complexity/noStaticOnlyClass: the library's callers know it by this form.
export class DependencyManager {
  private static services: ServiceSet | undefined;

  static init(services: ServiceSet) {
    DependencyManager.services = services;
  }

  static get instance() {
    return DependencyManager.services;
  }
}
