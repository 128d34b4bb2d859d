import { useEffect } from 'react';
import { useAppStateListener } from '../foundation/useAppStateListener';
import { getStore } from '../lib/store/core/holder';
import type { AppState } from '../platform/appState';
import type { ChannelMap } from './messages';
import { pubnubChannels } from './pubnubChannels';
import type { SubscribeConfig } from './pubnubConfig';
import { WebSocketManager } from './WebSocketManager';

export const ChannelType = { LIVE: 0, EPG: 1 } as const;
export type ChannelType = (typeof ChannelType)[keyof typeof ChannelType];

const createChannels: Record<ChannelType, () => ChannelMap> = {
  [ChannelType.LIVE]: pubnubChannels.liveWithHandlers,
  [ChannelType.EPG]: pubnubChannels.epgWithHandlers,
};

const updateConnection = (state: AppState) =>
  state === 'active' ? WebSocketManager.reconnect() : WebSocketManager.disconnect();

/**
 * Subscribes to real-time messages of these types while the screen is mounted. The connection is paused
 * while the client is in the background.
 */
export function useSocketManager(channelTypes: ChannelType[], { subscribeKey }: SubscribeConfig) {
  // Convert the types to text, because screens pass a new array on each render. A new array would start
  // new subscriptions.
  const types = JSON.stringify(channelTypes);

  useEffect(() => {
    const store = getStore();
    const maps = (JSON.parse(types) as ChannelType[]).map((type) => createChannels[type]());
    if (!store || maps.length === 0) return;
    // Call `setup()` again before each subscription: another screen may have set another subscribe key.
    WebSocketManager.setup({ pubnubConfig: { subscribeKey }, dispatch: store.dispatch });
    maps.forEach(WebSocketManager.subscribeToChannels);
    return () => maps.forEach(WebSocketManager.unsubscribeFromChannels);
  }, [types, subscribeKey]);

  useAppStateListener(updateConnection);
}
