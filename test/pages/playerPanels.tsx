import { type ComponentProps, useState } from 'react';
import { AnnotationsList } from '../../src/views/Video/menus/AnnotationsList';
import { WatchlistOverlay } from '../../src/views/Video/menus/WatchlistOverlay';
import { draw, told } from './focus';
import './platform';

/** What the player opens beside a video. */
export const openChapters = (props: Omit<ComponentProps<typeof AnnotationsList>, 'handleSeek'>) =>
  draw(
    <AnnotationsList
      key="chapters"
      {...props}
      handleSeek={(seconds) => void told.push(`seeks ${seconds}`)}
    />,
  );

function Watchlists() {
  const [isOpen, setOpen] = useState(true);
  return (
    isOpen && <WatchlistOverlay contentId={7} contentType="VOD" close={() => setOpen(false)} />
  );
}
let openings = 0;
export const openWatchlists = () => draw(<Watchlists key={++openings} />);
