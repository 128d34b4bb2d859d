import type { ErrorEvent } from '@sentry/react';
import { device } from '../../platform/device';
import { engine } from '../../platform/engine';
import { Platform } from '../../platform/Platform';
import { appVersionInternalPrefixed, getBuildPrefix } from '../identity';

/** The state of the client that is added to each crash report. */
export interface ClientState {
  isAppVisible: boolean;
  routeName?: string;
  routeParams?: object;
}

let readState: () => ClientState | undefined = () => undefined;

export function setStateReader(read: typeof readState) {
  readState = read;
}

/**
 * Returns the result of `read`. If `read` throws an error, returns undefined, so that the crash report
 * is sent without this detail.
 */
function readSafely<Value>(read: () => Value): Value | undefined {
  try {
    return read();
  } catch (error) {
    console.warn('A crash report lacks a detail', error);
    return undefined;
  }
}

export function attachExtraSentryData(event: ErrorEvent): ErrorEvent {
  const { connectionType } = engine;
  event.extra = {
    ...event.extra,
    ...(connectionType && { 'Connection effective type': connectionType }),
    ...readSafely(readState),
    url: engine.pageAddress,
    fullVersion: appVersionInternalPrefixed,
    platformName: Platform.referrerDevice,
    buildType: getBuildPrefix().replace('-', '') || 'PROD',
    userAgent: device.userAgent,
    deviceModel: Platform.deviceModel,
    locale: readSafely(Platform.locale) ?? 'unknown',
  };
  return event;
}
