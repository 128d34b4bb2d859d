import { useSyncExternalStore } from 'react';
import { ChannelPress } from './ChannelPress';
import { DelayedLoader } from './DelayedLoader';

/**
 * A loader over the current screen while the channel that the viewer has pressed is being requested.
 */
export function ChannelLoader() {
  const isPending = useSyncExternalStore(ChannelPress.subscribe, () => ChannelPress.isPending());
  return isPending && <DelayedLoader />;
}
