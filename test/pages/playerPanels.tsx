import { type ComponentProps, useState } from 'react';
import labels from '../../config/labels';
import type { Http } from '../../src/foundation/http/Http';
import { DependencyManager } from '../../src/lib/store/core/DependencyManager';
import { $translation } from '../../src/localisation/service';
import { AnnotationsList } from '../../src/views/Video/menus/AnnotationsList';
import { WatchlistOverlay } from '../../src/views/Video/menus/WatchlistOverlay';
import { draw, told } from './focus';

/** What the player opens beside a video. Tests answer for the platform. */
await $translation.update(labels);

async function ask(path: string, options?: RequestInit) {
  const response = await fetch(path, options);
  if (!response.ok) throw { response };
  return { parsedData: await response.json() };
}
DependencyManager.init({
  httpService: {
    baseUrl: '',
    get: (path: string) => ask(path),
    post: (path: string, body: unknown) =>
      ask(path, { method: 'POST', body: JSON.stringify(body) }),
    put: (path: string, body: unknown) => ask(path, { method: 'PUT', body: JSON.stringify(body) }),
    delete: (path: string) => ask(path, { method: 'DELETE' }),
  } as unknown as Http,
  loggerService: { logMessage: async () => {} },
  realmService: { data: undefined },
});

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
