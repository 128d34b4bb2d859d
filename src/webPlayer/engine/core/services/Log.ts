/*
 * Creates named loggers that write to the console given in the configuration. The settings are
 * read when a logger is created, so it keeps the values of that moment. A message is written only
 * if `writeToConsole` is on and its level reaches `logLevel`.
 */
import type { PlayerConfig } from '../config';
import { LogLevels } from '../constants';
import { redactUrls } from '../tools';

export type Logger = Record<
  'debug' | 'info' | 'warn' | 'error',
  (message: string, ...details: unknown[]) => void
>;
export type CreateLogger = (name: string) => Logger;

export class Log {
  constructor(private readonly config: PlayerConfig['logging']) {}

  /**
   * As an arrow function, this can be handed on by itself without losing `this`.
   */
  createLogger: CreateLogger = (name) => {
    const { console, logLevel, writeToConsole } = this.config;
    const writer =
      (method: keyof Logger, level: number) =>
      (message: string, ...details: unknown[]) => {
        if (writeToConsole && level >= logLevel)
          console[method](`[${name}] ${redactUrls(message)}`, ...details);
      };
    return {
      debug: writer('debug', LogLevels.DEBUG),
      info: writer('info', LogLevels.INFO),
      warn: writer('warn', LogLevels.WARN),
      error: writer('error', LogLevels.ERROR),
    };
  };
}
