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

/** Puts the host of the client into a DSN that names none: "//key@/path/1". */
function completeDsn(dsn: string): string {
  const [, key, path] = /^\/\/(\w+)@(\/.+)$/.exec(dsn) ?? [];
  if (!key || !path) return dsn;
  const { protocol, host } = new URL(absolute(path));
  return `${protocol}//${key}@${host}${path}`;
}

/** Empty on builds that report to nobody. */
export const SENTRY_DSN = completeDsn(services.crashReports);

/** What a caller raises whose request got no answer, in the words of old and of new engines. */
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

const MOST_WAITING = 100;

type Task = (reporter: Reporter) => void;
/** What happened before the reporter was there, in its order. */
const waiting: Task[] = [];
let reporter: Reporter | undefined;
let isLoading = false;
let isOn = false;

async function load() {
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
    for (const task of waiting.splice(0)) task(reporter);
  } catch (error) {
    // What waits goes out with the next error that finds the way.
    console.warn('Crash reports cannot be sent', error);
  } finally {
    isLoading = false;
  }
}

function tell(task: Task) {
  if (!SENTRY_DSN) return;
  if (reporter) return task(reporter);
  waiting.push(task);
  if (waiting.length > MOST_WAITING) waiting.shift();
}

/** Does not wait for a quiet moment. */
function report(task: Task) {
  tell(task);
  if (isOn) load();
}

function capture(error: unknown, mechanism: { type: string; handled: boolean }) {
  if (!isIgnored(error)) report(({ captureException }) => captureException(error, { mechanism }));
}

export const sendError = (error: unknown) => capture(error, { type: 'generic', handled: true });
const sendUncaught = (error: unknown) => capture(error, { type: 'uncaught', handled: false });

/** The reporter's own operations, at hand before it is loaded. */
export const Sentry = {
  captureMessage(message: string, error?: unknown) {
    report(({ captureMessage }) => captureMessage(message, { extra: { error } }));
  },
  /** Adds a step to the trail that the next report tells. */
  addBreadcrumb(step: Pick<Breadcrumb, 'category' | 'message' | 'level'>) {
    const timestamp = Date.now() / 1000;
    tell(({ addBreadcrumb }) => addBreadcrumb({ ...step, timestamp }));
  },
};

export function init() {
  if (isOn || !SENTRY_DSN) return;
  isOn = true;
  onUncaughtError(sendUncaught);
  if (waiting.length > 0) load();
  else runAfterStart(load);
}
