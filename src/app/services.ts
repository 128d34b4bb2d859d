import { showAlert } from '../alerts/showAlert';
import { $http } from '../foundation/http/client';
import { $realm } from '../foundation/realm/service';
import { $logger } from '../foundation/services/logger';
import { $storage } from '../foundation/storage';
import { $translation } from '../localisation/service';
import { $error } from '../session/errorHandling';

/** The services that the Redux store uses. */
export const DependencyManager = {
  httpService: $http,
  storageService: $storage,
  translationService: $translation,
  loggerService: $logger,
  errorHandlingService: $error,
  realmService: $realm,
  alertService: { showAlert },
  /** Empty, because purchases on televisions use the `IAPManager` instead. */
  get paymentService() {
    return {};
  },
};
