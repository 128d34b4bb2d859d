import { useEffect } from 'react';
import type { Id } from '../../../lib/store/content/model';
import { Platform } from '../../../platform/Platform';
import { pubnubChannels } from '../../../realtime/pubnubChannels';
import { WebSocketManager } from '../../../realtime/WebSocketManager';

/**
 * Updates the programmes of the current channel in the store when the service sends real-time messages.
 */
export function useGuideListener(channelId: Id | undefined) {
  useEffect(() => {
    // Use the second part of an id such as "3.17". The first part is the id of the channel's category.
    const [, channel] = String(channelId ?? '').split('.');
    if (!channel) return;
    const name = pubnubChannels.epg();
    WebSocketManager.addEventListener(name, () => ({
      activeChannelId: Number(channel),
      preferredLocale: Platform.locale(),
    }));
    return () => WebSocketManager.removeEventListeners([name]);
  }, [channelId]);
}
