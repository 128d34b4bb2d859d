import { AppRegistry } from 'react-native';
import { ContentActions } from '../../src/lib/store/content/actions';
import { contentReducer } from '../../src/lib/store/content/reducer';
import { BucketType, EContentType } from '../../src/lib/store/content/vocabulary';
import { createAppStore } from '../../src/lib/store/store';
import { showRoot } from '../../src/platform/root';
import { EPGBucket } from '../../src/screens/Main/Guide/EPGBucket';
import { isChannelRow, useSectionDataHook } from '../../src/screens/Main/Section/useSectionData';

// A guide with three channels, without a service: tests add further programmes.

const MINUTE = 60_000;
const HALF_HOUR = 30 * MINUTE;

/** Returns programmes of this length in minutes, from the last full or half hour on. */
function createProgrammes(length: number, hours: number) {
  const now = Date.now();
  const start = now - (now % HALF_HOUR);
  return Array.from({ length: (hours * 60) / length }, (_, index) => {
    const from = start + index * length * MINUTE;
    const endDate = new Date(from + length * MINUTE).toISOString();
    return { id: from + length, startDate: new Date(from).toISOString(), endDate, episode: 'Tea' };
  });
}

const lengths = { 1: 15, 2: 120, 3: 40 };
const channels = Object.entries(lengths).map(([channelId, length]) => ({
  id: Number(channelId),
  channelId: Number(channelId),
  categoryId: 1,
  type: EContentType.EPG,
  title: `Channel ${channelId}`,
  programmes: createProgrammes(length, 2) as never,
}));

const store = createAppStore();
store.injectReducer('content', contentReducer);
store.dispatch(
  ContentActions.fetchContentSuccess({
    section: 'guide',
    buckets: [{ exid: 'channels', type: BucketType.EPG, contentList: channels }],
  }),
);

/** Adds the programmes of the next hours to the store, as if the service had sent them. */
export const receiveProgrammes = (hours: number) =>
  store.dispatch(
    ContentActions.fetchEPGNextProgrammesSuccess({
      bucketId: 'channels',
      channels: Object.fromEntries(
        Object.entries(lengths).map(([id, length]) => [id, createProgrammes(length, hours)]),
      ),
    }),
  );

const windows = new Map();
const ignore = () => {};
function Guide() {
  const { combinedBuckets } = useSectionDataHook({ sectionId: 'guide' });
  return combinedBuckets
    .filter(isChannelRow)
    .map((channel, index) => (
      <EPGBucket
        key={channel.id}
        {...{ channel, index, windows }}
        section="guide"
        forceFocus={index === 0}
        onRowFocusChange={ignore}
      />
    ));
}
AppRegistry.registerComponent('Guide', () => Guide);
showRoot('Guide');
