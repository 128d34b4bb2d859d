import { AppRegistry } from 'react-native';
import { ContentActions } from '../../src/lib/store/content/actions';
import { contentReducer } from '../../src/lib/store/content/reducer';
import { BucketType, EContentType } from '../../src/lib/store/content/vocabulary';
import { createAppStore } from '../../src/lib/store/store';
import { showRoot } from '../../src/platform/root';
import { EPGBucket } from '../../src/screens/Main/Guide/EPGBucket';
import { isChannelRow, useSectionDataHook } from '../../src/screens/Main/Section/useSectionData';

/** A guide of three channels, without a service behind it: tests say what arrives. */
const MINUTE = 60_000;
const HALF_HOUR = 30 * MINUTE;

/** Programmes of one length, from the last half hour on. */
function programmes(length: number, hours: number) {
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
  programmes: programmes(length, 2) as never,
}));

const store = createAppStore();
store.injectReducer('content', contentReducer);
store.dispatch(
  ContentActions.fetchContentSuccess({
    section: 'guide',
    buckets: [{ exid: 'channels', type: BucketType.EPG, contentList: channels }],
  }),
);

/** The programmes of the next hours arrive. */
export const arrive = (hours: number) =>
  store.dispatch(
    ContentActions.fetchEPGNextProgrammesSuccess({
      bucketId: 'channels',
      channels: Object.fromEntries(
        Object.entries(lengths).map(([id, length]) => [id, programmes(length, hours)]),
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
