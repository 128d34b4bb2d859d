import { useSyncExternalStore } from 'react';
import { ChannelPress } from './ChannelPress';
import { LateLoader } from './LateLoader';

/** Shows over all screens that the channel which the viewer has pressed is loading. */
export function ChannelLoader() {
  const isPending = useSyncExternalStore(ChannelPress.subscribe, () => ChannelPress.isPending());
  return isPending && <LateLoader />;
}
