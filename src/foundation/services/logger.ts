/*
 * Sends log messages together with claims of the session. `logMessage` reads the claims anew for
 * each message, then hands the result to the inherited `log`. The shared `$logger` takes its
 * settings once, when this module is evaluated.
 */
import { appVersionInternalPrefixed, environmentDefault, getApiKey } from '../identity';
import { $realm } from '../realm/service';
import { $storage, type Storage, type TokenClaims } from '../storage';
import { type LoggerConfiguration, type LogMessage, Logger as RemoteLogger } from './RemoteLogger';

/** A logger that adds the account's id, the IP address and the location to each message. */
export class Logger extends RemoteLogger {
  constructor(
    configuration: LoggerConfiguration,
    private readonly storageService: Pick<Storage, 'getDecodedToken'>,
  ) {
    super(configuration);
  }

  async logMessage(message: LogMessage) {
    // If the claims can't be read, the message still goes out, without the viewer.
    const claims = await this.storageService.getDecodedToken().catch((): TokenClaims => ({}));
    await this.log({ ...message, ip: claims.ip, location: claims.loc, userId: claims.sub });
  }
}

export const $logger = new Logger(
  {
    environment: environmentDefault,
    realm: $realm.data.name,
    version: appVersionInternalPrefixed,
    apiKey: getApiKey(),
    appName: 'TV',
  },
  $storage,
);
