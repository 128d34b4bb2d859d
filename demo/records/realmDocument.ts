import { corvaneSettings, type RealmSettingsDocument } from '../../config/realmSettings';
import { ratingsAboveChildren } from '../catalogue/ages';
import type { Call } from '../core/routes';
import { memoizePerWorld } from '../core/world';
import { BLUE } from '../pictures/brand';
import { pictureOf, REALM } from './records';

type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/**
 * Returns the document with the changes merged into it, field by field. The value null removes a field.
 */
function mergeFields<T extends object>(document: T, changes: Fields): T {
  const result = { ...document } as Fields;
  for (const [name, change] of Object.entries(changes)) {
    const value = result[name];
    if (change === null) delete result[name];
    else result[name] = isRecord(value) && isRecord(change) ? mergeFields(value, change) : change;
  }
  return result as T;
}

/**
 * Changes to the tenant's settings. `initial` is set when the service starts, and tests can replace
 * `current` later.
 */
export const realmChangesOf = memoizePerWorld((): { initial: Fields; current: Fields } => ({
  initial: {},
  current: {},
}));

const AVATARS = 24;
const PARTITIONED: Fields = { partitionSettings: { status: 'PARTITIONED' } };

/**
 * Returns the tenant's current settings. Clients use their built-in settings until they have loaded the
 * current ones.
 */
export function realmDocument(call: Pick<Call, 'world' | 'origin'>) {
  const avatars = Array.from({ length: AVATARS }, (_, index) =>
    pictureOf(call.origin, `avatars/${index + 1}.svg`),
  );
  const settings = corvaneSettings({ realm: REALM, images: `${call.origin}/images` });
  const document: RealmSettingsDocument = {
    ...settings,
    settings: {
      ...settings.settings,
      PRIMARY_COLOR: BLUE,
      BG_COLOR: '#0a0d12',
      PERSIST_CLOSED_CAPTIONS: 'ENABLED',
    },
    hasVod: true,
    profileConfiguration: { status: 'ALL', maxAvailable: 5, avatars },
    optionalPartitionsStatus: 'ENABLED',
    // The client adds these filters to searches for children and for households with parental control,
    // because the search doesn't know the viewer.
    parentalRestrictionFacets: [...ratingsAboveChildren].map((rating) => `ratings.US:-${rating}`),
  };
  const { initial, current } = realmChangesOf(call);
  return [PARTITIONED, initial, current].reduce(mergeFields, document);
}
