import type { ErrorEvent } from '@sentry/react';
import { device } from '../../platform/device';
import { engine } from '../../platform/engine';
import { Platform } from '../../platform/Platform';
import { appVersionInternalPrefixed, getBuildPrefix } from '../identity';

/** Where the client is when something fails. */
export interface ClientState {
  isAppVisible: boolean;
  routeName?: string;
  routeParams?: object;
}

let readState: () => ClientState | undefined = () => undefined;

export function setStateReader(read: typeof readState) {
  readState = read;
}

/** Nothing when it fails: a report must not be lost over what it says beside the error. */
function attempt<Value>(read: () => Value): Value | undefined {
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
    ...attempt(readState),
    url: engine.pageAddress,
    fullVersion: appVersionInternalPrefixed,
    platformName: Platform.referrerDevice,
    buildType: getBuildPrefix().replace('-', '') || 'PROD',
    userAgent: device.userAgent,
    deviceModel: Platform.deviceModel,
    locale: attempt(Platform.locale) ?? 'unknown',
  };
  return event;
}
