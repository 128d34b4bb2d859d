import { createHmac, randomBytes } from 'node:crypto';
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';

const SECRET_FILE = join(process.cwd(), '.demo', 'secret');

/**
 * Returns the secret from which all keys and passwords of the demo are derived. It is created on first
 * use and stays the same for this project folder.
 */
function readSecret(): string {
  try {
    mkdirSync(dirname(SECRET_FILE), { recursive: true });
    writeFileSync(SECRET_FILE, randomBytes(32).toString('hex'), { flag: 'wx', mode: 0o600 });
  } catch (error) {
    // Ignore the error if the file exists: a build, the service or a test that runs at the same time
    // has created it.
    if ((error as NodeJS.ErrnoException).code !== 'EEXIST') throw error;
  }
  return readFileSync(SECRET_FILE, 'utf8');
}

const deriveKey = (name: string) => createHmac('sha256', readSecret()).update(name).digest('hex');

const deriveUuid = (name: string) =>
  deriveKey(name).replace(/^(.{8})(.{4})(.{4})(.{4})(.{12}).*$/, '$1-$2-$3-$4-$5');

export interface DemoSecrets {
  apiKey: string;
  tokens: string;
  password: string;
  search: { applicationId: string; key: string };
  subscribeKeys: { events: string; pinLogin: string; viewerId: string };
  crashReports: string;
  /** The key that signs the receipts of the billing stores. */
  receipts: string;
}

export function demoSecrets(): DemoSecrets {
  return {
    apiKey: deriveUuid('api'),
    tokens: deriveKey('tokens'),
    password: deriveKey('password').slice(0, 8),
    search: {
      applicationId: deriveKey('search application').slice(0, 10).toUpperCase(),
      key: deriveKey('search').slice(0, 32),
    },
    subscribeKeys: {
      events: `sub-c-${deriveUuid('events')}`,
      pinLogin: `sub-c-${deriveUuid('pin login')}`,
      viewerId: `sub-c-${deriveUuid('viewer id')}`,
    },
    crashReports: deriveKey('crash reports').slice(0, 32),
    receipts: deriveKey('receipts'),
  };
}

/** Returns the demo service's keys as environment variables for building the client. */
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
