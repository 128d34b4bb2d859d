import { showAlert } from '../alerts/showAlert';
import { $http } from '../foundation/http/client';
import { $realm } from '../foundation/realm/service';
import { $logger } from '../foundation/services/logger';
import { $storage } from '../foundation/storage';
import { $translation } from '../localisation/service';
import { $error } from '../session/errorHandling';

/** The client's services as one set, for the state library. */
export const DependencyManager = {
  httpService: $http,
  storageService: $storage,
  translationService: $translation,
  loggerService: $logger,
  errorHandlingService: $error,
  realmService: $realm,
  alertService: { showAlert },
  /** The television buys through its own purchase manager. */
  get paymentService() {
    return {};
  },
};
