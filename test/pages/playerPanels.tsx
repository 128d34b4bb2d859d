import { type ComponentProps, useState } from 'react';
import { AnnotationsList } from '../../src/views/Video/menus/AnnotationsList';
import { WatchlistOverlay } from '../../src/views/Video/menus/WatchlistOverlay';
import { records, render } from './focus';
import './service';

export const openChapters = (props: Omit<ComponentProps<typeof AnnotationsList>, 'handleSeek'>) =>
  render(
    <AnnotationsList
      key="chapters"
      {...props}
      handleSeek={(seconds) => void records.push(`seeks ${seconds}`)}
    />,
  );

function Watchlists() {
  const [isOpen, setOpen] = useState(true);
  return (
    isOpen && <WatchlistOverlay contentId={7} contentType="VOD" close={() => setOpen(false)} />
  );
}
let openings = 0;
export const openWatchlists = () => render(<Watchlists key={++openings} />);
