import { $tokens } from '../../../foundation/tokens';
import { isEqual, noop } from '../../../foundation/values';
import { withoutNulls } from '../../../foundation/withoutNulls';
import { type RecentChange, restartNote } from '../../../platform/application';
import { onAppStateChange } from '../../../platform/appState';
import { deviceStorage, deviceStore } from '../../../platform/deviceStore';
import {
  isContentEPG,
  isContentLive,
  isContentPlaylist,
  isContentVod,
  isContentVodSeason,
  isContentVodSeries,
} from '../content/predicates';
import { UserProfileType } from '../userProfile/model';
import { merge } from './merge';

// The service responds from caches and replicas, so its responses may still lack a change for some time.
// This module remembers what this device has changed, and corrects older responses:
//
// - `storeChange` remembers changed fields of a record, and `withRecentChanges` applies them to all
//   responses, because the HTTP functions in `api.ts` call it.
// - `storeEntry` remembers that an entry was added to a list or removed from it, and `withRecentEntries`
//   applies this to the list in a response.

/** Time in milliseconds for which responses may be older than a change on this device. */
const LIFETIME_MS = 60_000;

/** Name of the text with the changes, which is stored while the client is in the background. */
const STORAGE_KEY = 'recentChanges';

function readStoredChanges(): RecentChange[] {
  try {
    const stored = JSON.parse(deviceStorage?.getItem(STORAGE_KEY) ?? '[]');
    return Array.isArray(stored) ? stored : [];
  } catch {
    return [];
  }
}

restartNote.recentChanges ??= readStoredChanges();
// The device may close the client in the background, and the viewer may open it again within a minute.
onAppStateChange((state) => {
  if (state !== 'background') return;
  const text = JSON.stringify(restartNote.recentChanges?.filter(isRecent) ?? []);
  deviceStore.set(STORAGE_KEY, text).catch(noop);
});

/** Also false for times in the future: the device may have corrected its clock since. */
const isRecent = ({ time }: { time: number }) => Math.abs(Date.now() - time) < LIFETIME_MS;

type Fields = Record<string, unknown>;

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** The kinds of records that belong to the whole account. Other changes belong to the profile. */
const ACCOUNT_KINDS = ['LICENCE', 'PROFILE'];

/** Fields that are never remembered. Only the service decides which PINs there are. */
const SECRET_FIELDS = ['parentalLocked', 'parentalPin', 'pin', 'pinProtection'];

/** Returns a record without secrets and without undefined fields, which mean no change. */
const pickStorable = <Value>(record: Value) =>
  withoutNulls(record, ([name, value]) => value !== undefined && !SECRET_FIELDS.includes(name));

/** Returns a text that identifies the account or the profile that the changes of a record belong to. */
function getOwner(key: string) {
  const { sub = '', pro, par } = $tokens.claims ?? {};
  if (ACCOUNT_KINDS.includes(key.split('.')[0] ?? '')) return sub;
  // Include what the viewer may watch: titles for adults mustn't return to the lists of a profile that has
  // become a child's.
  return JSON.stringify([sub, pro, par]);
}

const CONTENT_KINDS = [
  ['VOD', isContentVod],
  ['LIVE', isContentLive],
  ['PLAYLIST', isContentPlaylist],
  ['SEASON', isContentVodSeason],
  ['SERIES', isContentVodSeries],
] as const;

/**
 * Returns a key such as "VOD.1234", which is the same in all responses that contain the record. Returns
 * undefined for records that this device never changes.
 */
function getKey(record: object): string | undefined {
  const { channelId, id, licence, profileId, type, watchlistExternalId } = record as {
    [name: string]: unknown;
    type?: string;
  };
  if (profileId) return `PROFILE.${profileId}`;
  if (watchlistExternalId) return `WATCHLIST.${watchlistExternalId}`;
  if (isRecord(licence)) return `LICENCE.${licence.id}`;
  if (isContentEPG({ type })) return `EPG.${channelId}`;
  const [kind] = CONTENT_KINDS.find(([, isOfKind]) => isOfKind({ type })) ?? [];
  return kind && id !== undefined ? `${kind}.${id}` : undefined;
}

/** Returns the changes of this account and this profile that responses may still lack. */
function getRecentChanges(): RecentChange[] {
  const { recentChanges = [] } = restartNote;
  if (!recentChanges.every(isRecent)) restartNote.recentChanges = recentChanges.filter(isRecent);
  return recentChanges.filter(
    (change) => isRecent(change) && change.owner === getOwner(change.key),
  );
}

/** Returns the recent change of a record's field, if there is one. */
export function findRecentChange(record: object, name: string): RecentChange | undefined {
  const key = getKey(record);
  return getRecentChanges().find((change) => change.key === key && isEqual(change.path, [name]));
}

/** Whether two values mean the same. Services leave out fields that are false, 0 or empty. */
const isSame = (one: unknown, other: unknown) => isEqual(one || undefined, other || undefined);

const getField = (record: object, path: string[]) =>
  path.reduce<unknown>((value, name) => (isRecord(value) ? value[name] : undefined), record);

const createNested = (path: string[], value: unknown) =>
  path.reduceRight<unknown>((inner, name) => ({ [name]: inner }), value) as Fields;

/** Returns the paths and the values of all fields, including those of nested records. */
const listFields = (record: object, path: string[] = []): [string[], unknown][] =>
  Object.entries(record).flatMap(([name, value]): [string[], unknown][] =>
    isRecord(value) ? listFields(value, [...path, name]) : [[[...path, name], value]],
  );

interface Options {
  /** Key of the record, if its fields don't identify it. */
  key?: string;
  /**
   * Whether to apply the change for its whole lifetime. By default, the responses from an address are
   * trusted again after one of them has contained the change. Set it if a single older response would do
   * harm, because new and old responses can alternate.
   */
  isLasting?: boolean;
  /** The record of an entry that was added to a list. */
  entry?: object;
}

const isSameField = (one: RecentChange, other: Pick<RecentChange, 'owner' | 'key' | 'path'>) =>
  one.owner === other.owner && one.key === other.key && isEqual(one.path, other.path);

/**
 * Remembers changed fields of a record, so that older responses don't undo them. Call it when the service
 * has accepted or announced the change. `before` is the record before the change: a response is older if
 * it still has one of the replaced values. Any other value comes from another device. Returns a function
 * that forgets the change, and remembers the previous one again.
 */
export function storeChange(before: object, changes: object, options: Options = {}): () => void {
  const { key = getKey(before), ...details } = pickStorable(options);
  if (!key) return noop;
  const time = Date.now();
  const recent = (restartNote.recentChanges ?? []).filter(isRecent);
  const stored = listFields(pickStorable(changes)).map(([path, value]): RecentChange => {
    const field = { owner: getOwner(key), key, path };
    const earlier = recent.find((one) => isSameField(one, field));
    const replaced = [
      ...(earlier ? [...earlier.replaced.filter(isRecent), { value: earlier.value, time }] : []),
      { value: getField(before, path), time },
    ];
    return { ...details, ...field, value, replaced, time, seenAt: [] };
  });
  const isReplaced = (one: RecentChange) => stored.some((other) => isSameField(one, other));
  const replacedChanges = recent.filter(isReplaced);
  restartNote.recentChanges = [...recent.filter((one) => !isReplaced(one)), ...stored];
  return () => {
    // If a later change has replaced this one and is forgotten as well, don't restore this one.
    for (const one of stored) one.time = 0;
    const { recentChanges = [] } = restartNote;
    restartNote.recentChanges = recentChanges.flatMap((one) =>
      stored.includes(one) ? replacedChanges.filter((earlier) => isSameField(earlier, one)) : one,
    );
  };
}

/**
 * Returns the value that applies now: the one in a response or, if the response is older than the change,
 * the changed one. `address` identifies the response. Leave it out to apply the change for its whole
 * lifetime.
 */
function resolve(change: RecentChange, sent: unknown, address?: string) {
  const { path, value, replaced, isLasting, seenAt } = change;
  if (isSame(sent, value)) {
    if (address && !seenAt.includes(address)) seenAt.push(address);
    return sent;
  }
  // Never make a child's profile an adult's: a parent may have changed it back on another device.
  if (path.at(-1) === 'type' && sent === UserProfileType.CHILD) return sent;
  const isTrusted = !isLasting && address !== undefined && seenAt.includes(address);
  const isOlder = replaced.some((one) => isRecent(one) && isSame(one.value, sent));
  return isOlder && !isTrusted ? value : sent;
}

const applyTo = <Value extends object>(
  record: Value,
  key: string | undefined,
  changes: RecentChange[],
  address?: string,
) =>
  changes
    .filter((change) => change.key === key)
    .reduce((next, change) => {
      const sent = getField(next, change.path);
      const value = resolve(change, sent, address);
      return value === sent ? next : merge(next, createNested(change.path, value));
    }, record);

/** Applies the changes to all records in a part of a response. Reuses everything that stays the same. */
function applyToAll<Value>(part: Value, changes: RecentChange[], address?: string): Value {
  if (typeof part !== 'object' || part === null) return part;
  const nested = Object.entries(part).flatMap(([name, value]) => {
    const next = applyToAll(value, changes, address);
    return next === value ? [] : [[name, next]];
  });
  const isChanged = nested.length > 0;
  if (Array.isArray(part))
    return isChanged ? Object.assign([...part], Object.fromEntries(nested)) : part;
  const record = isChanged ? { ...part, ...Object.fromEntries(nested) } : part;
  return applyTo(record, getKey(record), changes, address);
}

interface Source {
  /**
   * Identifies the response. Once it has contained a change, the next responses from this address are
   * trusted again. Leave it out to apply changes for their whole lifetime.
   */
  address?: string;
  /** Key of the record in the response, if its fields don't identify it. */
  key?: string;
}

/** Applies the recent changes to all records in a response that is older than these changes. */
export function withRecentChanges<Answer>(answer: Answer, { address, key }: Source = {}): Answer {
  const changes = getRecentChanges();
  if (changes.length === 0) return answer;
  const next = applyToAll(answer, changes, address);
  return key && isRecord(next) ? applyTo(next, key, changes, address) : next;
}

/**
 * Call this function before a request. It returns a function that applies the changes since then. Use it
 * if a response isn't stored as soon as it arrives.
 */
export function trackChanges() {
  const earlier = restartNote.recentChanges ?? [];
  return <Answer>(answer: Answer): Answer => {
    const later = getRecentChanges().filter((change) => !earlier.includes(change));
    return later.length > 0 ? applyToAll(answer, later) : answer;
  };
}

/**
 * Remembers that an entry was added to a list or removed from it, so that older responses don't undo this.
 * Returns a function that forgets the change.
 */
export function storeEntry(list: string, entry: object, isListed: boolean): () => void {
  const name = getKey(entry) ?? '';
  return storeChange({ [name]: !isListed }, { [name]: isListed }, { key: list, entry });
}

/**
 * Applies the recent changes of a list to its entries in a response. Returns the entries without the
 * removed ones, and those that the response still lacks, the latest one first.
 */
export function withRecentEntries<Entry extends object>(
  list: string,
  entries: Entry[],
  { address }: Source = {},
) {
  const names = entries.map((entry) => entry && getKey(entry));
  const recent = getRecentChanges();
  const changes = recent.filter(({ key }) => key === list);
  const isMissing = ({ path: [name] }: RecentChange) => !names.includes(name);
  const listed = changes.filter((change) => resolve(change, !isMissing(change), address));
  const removed = changes
    .filter((change) => !listed.includes(change))
    .map(({ path: [name] }) => name);
  return {
    kept: entries.filter((_, index) => !removed.includes(names[index])),
    added: listed
      .filter(isMissing)
      // The record of an added entry is as old as the entry, so it may have been changed since.
      .map(({ entry }) => applyToAll(entry as Entry, recent))
      .reverse(),
  };
}
