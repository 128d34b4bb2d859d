import type { Breadcrumb, ErrorEvent } from '@sentry/react';
import { services } from '../../../config/build';
import { absolute } from '../../platform/address';
import { runAfterStart } from '../../platform/idleTasks';
import { onUncaughtError } from '../../platform/uncaughtErrors';
import { getSystemVersion } from '../deviceInfo';
import { appVersionInternalPrefixed, PLATFORM } from '../identity';
import type { Reporter } from './crashReporter';
import { attachExtraSentryData } from './extraSentryData';
import { reportToSend } from './reportToSend';

/** Adds the host that the client was loaded from to a DSN without a host, such as "//key@/path/1". */
function completeDsn(dsn: string): string {
  const [, key, path] = /^\/\/(\w+)@(\/.+)$/.exec(dsn) ?? [];
  if (!key || !path) return dsn;
  const { protocol, host } = new URL(absolute(path));
  return `${protocol}//${key}@${host}${path}`;
}

/** The address for crash reports. Empty in builds that don't send any. */
export const SENTRY_DSN = completeDsn(services.crashReports);

/**
 * Errors that aren't reported, because they only mean that a request got no response. Old and new
 * browsers use different messages for them.
 */
export const SENTRY_IGNORE_RULES = [
  { type: 'TypeError', value: "Cannot read property 'parsedData' of undefined" },
  { type: 'TypeError', value: "Cannot read properties of undefined (reading 'parsedData')" },
];

const isIgnored = (error: unknown) =>
  error instanceof Error &&
  SENTRY_IGNORE_RULES.some(({ type, value }) => error.name === type && error.message === value);

let user: { id: string } | undefined;
let os: { name: string; version: string } | undefined;

export function setSentryUser(id: string | undefined) {
  user = id ? { id } : undefined;
}

export function setOS() {
  os = { name: PLATFORM, version: getSystemVersion() || 'unknown' };
}

const beforeSend = (event: ErrorEvent) =>
  reportToSend({ ...attachExtraSentryData(event), user, contexts: { os } });

const MAX_PENDING_TASKS = 100;

type Task = (reporter: Reporter) => void;
/** Reports and breadcrumbs that wait until the reporter has been loaded, oldest first. */
const pendingTasks: Task[] = [];
let reporter: Reporter | undefined;
let isLoading = false;
let isEnabled = false;

async function loadReporter() {
  if (isLoading || reporter) return;
  isLoading = true;
  try {
    const { startReporter } = await import('./crashReporter');
    reporter = await startReporter({
      dsn: SENTRY_DSN,
      release: appVersionInternalPrefixed,
      environment: 'production',
      beforeSend,
    });
    for (const task of pendingTasks.splice(0)) task(reporter);
  } catch (error) {
    // Only log this failure: the reports stay in `pendingTasks`, and the next report tries to load the
    // reporter again.
    console.warn('Crash reports cannot be sent now', error);
  } finally {
    isLoading = false;
  }
}

function sendOrEnqueue(task: Task) {
  if (!SENTRY_DSN) return;
  if (reporter) return task(reporter);
  pendingTasks.push(task);
  if (pendingTasks.length > MAX_PENDING_TASKS) pendingTasks.shift();
}

/**
 * Passes a report to the crash reporter, or keeps the report until the reporter is loaded. If crash
 * reports are enabled, loads the reporter now instead of waiting until the viewer is idle.
 */
function sendNow(task: Task) {
  sendOrEnqueue(task);
  if (isEnabled) loadReporter();
}

function capture(error: unknown, mechanism: { type: string; handled: boolean }) {
  if (!isIgnored(error)) sendNow(({ captureException }) => captureException(error, { mechanism }));
}

export const sendError = (error: unknown) => capture(error, { type: 'generic', handled: true });
const sendUncaught = (error: unknown) => capture(error, { type: 'uncaught', handled: false });

/** Functions of Sentry that can be called before Sentry has been loaded. */
export const Sentry = {
  captureMessage(message: string, error?: unknown) {
    sendNow(({ captureMessage }) => captureMessage(message, { extra: { error } }));
  },
  /** Adds an entry to the list of latest actions, which each report contains. */
  addBreadcrumb(step: Pick<Breadcrumb, 'category' | 'message' | 'level'>) {
    const timestamp = Date.now() / 1000;
    sendOrEnqueue(({ addBreadcrumb }) => addBreadcrumb({ ...step, timestamp }));
  },
};

export function init() {
  if (isEnabled || !SENTRY_DSN) return;
  isEnabled = true;
  onUncaughtError(sendUncaught);
  if (pendingTasks.length > 0) loadReporter();
  else runAfterStart(loadReporter);
}
