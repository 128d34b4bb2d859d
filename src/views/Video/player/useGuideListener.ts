import { useEffect } from 'react';
import type { Id } from '../../../lib/store/content/model';
import { Platform } from '../../../platform/Platform';
import { pubnubChannels } from '../../../realtime/pubnubChannels';
import { WebSocketManager } from '../../../realtime/WebSocketManager';

/** While a channel of the guide plays, its new programmes reach the store in the viewer's language. */
export function useGuideListener(channelId: Id | undefined) {
  useEffect(() => {
    // "3.17": the category and the channel in it.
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
