/*
 * Turns a log message into a flat record with short field names and sends it to the logging
 * service. Data flows from log through mapMessage, which passes the message and the stack trace
 * through withoutSecrets, to a POST body or a query string, depending on useGET; both ways end in
 * the same driver. Fields that describe the client are computed once by the constructor and added
 * to each record. An invalid message or a failed request ends in handleError.
 */
import { services } from '../../../config/build';
import { absolute } from '../../platform/address';
import { withoutSecrets } from './withoutSecrets';

export const LoggerMessageLevels = {
  DEBUG: 'DEBUG',
  INFO: 'INFO',
  WARN: 'WARN',
  ERROR: 'ERROR',
} as const;
export type LoggerMessageLevel = keyof typeof LoggerMessageLevels;

export interface LogMessage {
  message: string;
  level: LoggerMessageLevel;
  requestId?: string;
  eventName?: string;
  stackTrace?: string;
  ip?: string;
  location?: string;
  userId?: string;
}

type LogRecord = Record<string, unknown>;
type Driver = (address: string, options: RequestInit) => Promise<unknown>;

export interface LoggerConfiguration {
  api?: string;
  driver?: Driver;
  /** Whether messages are sent in the URL instead of a request body. */
  useGET?: boolean;
  onError?: (text: string, record: LogRecord) => void;
  environment: string;
  realm: string;
  version: string;
  apiKey: string;
  appName: string;
}

const VELMORA_PROJECT_NAME = 'KTX';
const PARAM_SEPARATOR = '&';

export const DEFAULT_LOGGER_CONFIG = {
  api: absolute(services.logging),
  // Looks fetch up at each call, so that a replacement installed later, such as a spy, is used
  // too.
  driver: (address: string, options: RequestInit): Promise<unknown> => fetch(address, options),
  useGET: false,
};

/**
 * Sends log messages to the logging service. If a message can't be sent, `log` doesn't throw an error:
 * it calls `onError` and shows a warning on the console.
 */
export class Logger {
  private readonly configuration: LoggerConfiguration & typeof DEFAULT_LOGGER_CONFIG;
  private readonly staticMetadata: LogRecord;

  constructor(configuration: LoggerConfiguration) {
    // A given field replaces the default, even if it is explicitly undefined, so leave out what
    // should keep its default.
    this.configuration = { ...DEFAULT_LOGGER_CONFIG, ...configuration };
    this.staticMetadata = this.getStaticMetadata(configuration);
  }

  async log(message: LogMessage) {
    // Built before the check, because handleError needs the record for invalid messages too.
    const record = { ...this.mapMessage(message), ...this.staticMetadata };
    if (!this.isValidMessage(message)) return this.handleError(record, 'Invalid message');
    try {
      // Without await, a rejected promise would leave the try block and the catch below wouldn't
      // see it.
      await (this.configuration.useGET ? this.sendAsGetRequest(record) : this.send(record));
    } catch (error) {
      this.handleError(record, error instanceof Error ? error.message : String(error));
    }
  }

  getStaticMetadata(configuration: LoggerConfiguration): LogRecord {
    return {
      env: configuration.environment,
      rl: configuration.realm,
      v: configuration.version,
      ak: this.getObfuscatedApiKey(configuration.apiKey),
      serviceType: configuration.appName,
      project: VELMORA_PROJECT_NAME,
    };
  }

  /**
   * The key abcdef12 becomes abcd****; the number of asterisks doesn't depend on its length.
   */
  getObfuscatedApiKey(key: string): string {
    return `${key.slice(0, 4)}****`;
  }

  mapMessage(message: LogMessage): LogRecord {
    return {
      message: withoutSecrets(message.message),
      level: message.level,
      rh: message.ip,
      loc: message.location,
      usr: message.userId,
      rid: message.requestId,
      eventName: message.eventName,
      stack_trace: withoutSecrets(message.stackTrace),
    };
  }

  isValidMessage({ message, level }: LogMessage): boolean {
    return Boolean(message && level);
  }

  send(record: LogRecord) {
    const { api, driver } = this.configuration;
    return driver(api, { method: 'POST', body: JSON.stringify(record) });
  }

  sendAsGetRequest(record: LogRecord) {
    const { api, driver } = this.configuration;
    return driver(api + this.getParams(record), { method: 'GET' });
  }

  /**
   * Drops fields without a value, as JSON.stringify does with undefined: the level INFO, an
   * undefined usr and the message "a b" give ?level=INFO&message=a%20b.
   */
  getParams(record: LogRecord): string {
    const fields = Object.entries(record)
      .filter(([, value]) => value !== undefined && value !== null && typeof value !== 'function')
      .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`);
    return fields.length > 0 ? `?${fields.join(PARAM_SEPARATOR)}` : '';
  }

  /**
   * Returns nothing, so the promise of log resolves in the same way whether or not the message was
   * sent.
   */
  handleError(record: LogRecord, text: string) {
    const { api, onError } = this.configuration;
    onError?.(text, record);
    console.warn(`Couldn't log message to "${api}".`, record, text);
  }
}
