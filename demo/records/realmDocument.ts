import { corvaneSettings, type RealmSettingsDocument } from '../../config/realmSettings';
import { ratingsAboveChildren } from '../catalogue/ages';
import type { Call } from '../core/routes';
import { memoizePerWorld } from '../core/world';
import { BLUE } from '../pictures/brand';
import { pictureOf, REALM } from './records';

type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Changes go over the document field by field; null takes a field out. */
function changed<T extends object>(document: T, changes: Fields): T {
  const result = { ...document } as Fields;
  for (const [name, change] of Object.entries(changes)) {
    const value = result[name];
    if (change === null) delete result[name];
    else result[name] = isRecord(value) && isRecord(change) ? changed(value, change) : change;
  }
  return result as T;
}

/** What is different about the tenant from the start on, and what has changed since. */
export const realmChangesOf = memoizePerWorld((): { first: Fields; fields: Fields } => ({
  first: {},
  fields: {},
}));

const AVATARS = 24;
const PARTITIONED: Fields = { partitionSettings: { status: 'PARTITIONED' } };

/** The tenant's settings as they are now; the client was built with older ones. */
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
    // The search does not know who asks: this list is for children and for restricted households alike.
    parentalRestrictionFacets: [...ratingsAboveChildren].map((rating) => `ratings.US:-${rating}`),
  };
  const { first, fields } = realmChangesOf(call);
  return [PARTITIONED, first, fields].reduce(changed, document);
}
