import { useEffect, useState } from 'react';
import { EventTypes } from '../../engine/core/events';
import type { ContextMenuItemProps } from './ContextMenuItem';
import { CopyItem } from './CopyItem';

export function CopyStreamUrl({ player, close }: ContextMenuItemProps) {
  const [url, setUrl] = useState('');
  useEffect(() => {
    const read = () => setUrl(player.getSourceUrl() ?? '');
    // Read the URL now, because the video may have been loaded before the menu was rendered.
    read();
    const events = player.createSubscriptionContext();
    events.on(EventTypes.READY, read);
    events.on(EventTypes.DESTROYING, () => setUrl(''));
    return events.unsubscribe;
  }, [player]);
  return <CopyItem text="Copy stream URL" value={url} close={close} />;
}
