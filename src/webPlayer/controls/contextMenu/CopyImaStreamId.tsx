import { useEffect, useState } from 'react';
import { EventTypes } from '../../engine/core/events';
import {
  GoogleImaDaiEvents,
  isGoogleImaDaiPlugin,
  isStreamEvent,
} from '../../engine/core/plugins/advertising/GoogleImaDaiPlugin';
import type { ContextMenuItemProps } from './ContextMenuItem';
import { CopyItem } from './CopyItem';

/** The service that puts the advertisements into a stream finds a complaint by it. */
export function CopyImaStreamId({ player, close }: ContextMenuItemProps) {
  const [streamId, setStreamId] = useState('');
  useEffect(() => {
    const plugin = player.findPlugin(isGoogleImaDaiPlugin);
    if (!plugin) return;
    const events = player.createSubscriptionContext();
    events.on(EventTypes.DESTROYING, () => setStreamId(''));
    const ofPlugin = plugin.createSubscriptionContext();
    ofPlugin.on(GoogleImaDaiEvents.LOADED, (_, { originalEvent }) => {
      if (!isStreamEvent(originalEvent)) return;
      const { streamId } = originalEvent.getStreamData();
      if (streamId) setStreamId(streamId);
    });
    return () => {
      events.unsubscribe();
      ofPlugin.unsubscribe();
    };
  }, [player]);
  return <CopyItem text="Copy IMA Stream ID" value={streamId} close={close} />;
}
