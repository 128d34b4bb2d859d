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

const channelsOf: Record<ChannelType, () => ChannelMap> = {
  [ChannelType.LIVE]: pubnubChannels.liveWithHandlers,
  [ChannelType.EPG]: pubnubChannels.epgWithHandlers,
};

const followAppState = (state: AppState) =>
  state === 'active' ? WebSocketManager.reconnect() : WebSocketManager.disconnect();

/** Keeps these channels subscribed while the screen is shown. */
export function useSocketManager(channelTypes: ChannelType[], { subscribeKey }: SubscribeConfig) {
  // Screens pass a new list at every drawing.
  const types = JSON.stringify(channelTypes);

  useEffect(() => {
    const store = getStore();
    const maps = (JSON.parse(types) as ChannelType[]).map((type) => channelsOf[type]());
    if (!store || maps.length === 0) return;
    // Another screen may have set it up with another key.
    WebSocketManager.setup({ pubnubConfig: { subscribeKey }, dispatch: store.dispatch });
    maps.forEach(WebSocketManager.subscribeToChannels);
    return () => maps.forEach(WebSocketManager.unsubscribeFromChannels);
  }, [types, subscribeKey]);

  useAppStateListener(followAppState);
}
