import { useSyncExternalStore } from 'react';
import { ChannelPress } from './ChannelPress';
import { DelayedLoader } from './DelayedLoader';

/**
 * Covers the screen with a loader after a press on a channel, until the data of the channel has been
 * loaded.
 */
export function ChannelLoader() {
  const isPending = useSyncExternalStore(ChannelPress.subscribe, () => ChannelPress.isPending());
  return isPending && <DelayedLoader />;
}
