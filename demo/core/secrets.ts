import { createHmac, randomBytes } from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

const file = join(process.cwd(), '.demo', 'secret');

/** One random secret a clone, made at first use; every key and password of the demo follows from it. */
function secret(): string {
  try {
    mkdirSync(dirname(file), { recursive: true });
    writeFileSync(file, randomBytes(32).toString('hex'), { flag: 'wx', mode: 0o600 });
  } catch (error) {
    // The build, the service and the tests start side by side: whoever came first wrote it.
    if ((error as NodeJS.ErrnoException).code !== 'EEXIST') throw error;
  }
  return readFileSync(file, 'utf8');
}

const derived = (name: string) => createHmac('sha256', secret()).update(name).digest('hex');

const uuid = (name: string) =>
  derived(name).replace(/^(.{8})(.{4})(.{4})(.{4})(.{12}).*$/, '$1-$2-$3-$4-$5');

export interface DemoSecrets {
  apiKey: string;
  tokens: string;
  password: string;
  search: { applicationId: string; key: string };
  subscribeKeys: { events: string; pinLogin: string; viewerId: string };
  crashReports: string;
  /** With which the stores of the sets sign what they sell. */
  receipts: string;
}

export function demoSecrets(): DemoSecrets {
  return {
    apiKey: uuid('api'),
    tokens: derived('tokens'),
    password: derived('password').slice(0, 8),
    search: {
      applicationId: derived('search application').slice(0, 10).toUpperCase(),
      key: derived('search').slice(0, 32),
    },
    subscribeKeys: {
      events: `sub-c-${uuid('events')}`,
      pinLogin: `sub-c-${uuid('pin login')}`,
      viewerId: `sub-c-${uuid('viewer id')}`,
    },
    crashReports: derived('crash reports').slice(0, 32),
    receipts: derived('receipts'),
  };
}

/** The same keys under the names that a build reads from its environment. */
export function demoSettings() {
  const { apiKey, search, subscribeKeys, crashReports } = demoSecrets();
  return {
    API_KEY: apiKey,
    SEARCH_APPLICATION_ID: search.applicationId,
    SEARCH_KEY: search.key,
    REALTIME_KEY_EVENTS: subscribeKeys.events,
    REALTIME_KEY_PIN_LOGIN: subscribeKeys.pinLogin,
    REALTIME_KEY_VIEWER_ID: subscribeKeys.viewerId,
    CRASH_REPORT_DSN: `//${crashReports}@/crash-reports/1`,
  };
}
