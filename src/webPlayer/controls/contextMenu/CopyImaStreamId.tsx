import { useEffect, useState } from 'react';
import { EventTypes } from '../../engine/core/events';
import {
  GoogleImaDaiEvents,
  isGoogleImaDaiPlugin,
  isStreamEvent,
} from '../../engine/core/plugins/advertising/GoogleImaDaiPlugin';
import type { ContextMenuItemProps } from './ContextMenuItem';
import { CopyItem } from './CopyItem';

/**
 * The menu item that copies the id of the stream at Google IMA. Google's support staff need this id to
 * investigate a problem with advertisements.
 */
export function CopyImaStreamId({ player, close }: ContextMenuItemProps) {
  const [streamId, setStreamId] = useState('');
  useEffect(() => {
    const plugin = player.findPlugin(isGoogleImaDaiPlugin);
    if (!plugin) return;
    const events = player.createSubscriptionContext();
    events.on(EventTypes.DESTROYING, () => setStreamId(''));
    const pluginEvents = plugin.createSubscriptionContext();
    pluginEvents.on(GoogleImaDaiEvents.LOADED, (_, { originalEvent }) => {
      if (!isStreamEvent(originalEvent)) return;
      const { streamId } = originalEvent.getStreamData();
      if (streamId) setStreamId(streamId);
    });
    return () => {
      events.unsubscribe();
      pluginEvents.unsubscribe();
    };
  }, [player]);
  return <CopyItem text="Copy IMA Stream ID" value={streamId} close={close} />;
}
