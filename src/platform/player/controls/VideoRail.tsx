import { useLayoutEffect, useRef } from 'react';
import { setFocusRole } from '../../focusEngine';
import type { RelatedVideo, RelatedVideos } from '../contract';
import { Panel } from './Panel';

interface Props {
  title: string;
  videos: RelatedVideos;
  onPress(video: RelatedVideo): void;
  onClose(): void;
}

const keyOf = ({ id }: RelatedVideo) => `PLAYER_VIDEO-${id}`;

/** Other videos of the same list, beginning with the one that comes next. */
export function VideoRail({ title, videos: { items, headIndex }, onPress, onClose }: Props) {
  const strip = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (!strip.current) return;
    const onFocus = (card: HTMLElement) => card.scrollIntoView({ inline: 'nearest' });
    setFocusRole(strip.current, { onFocus });
  }, []);
  // The current video is not among them, so the next one stands in its place.
  const next = items[headIndex] ?? items[0];
  return (
    <Panel
      className="player-videos"
      label={title}
      first={next ? `[data-focus-key="${keyOf(next)}"]` : ''}
      onClose={onClose}
    >
      <h2>{title}</h2>
      <div ref={strip} className="player-strip">
        {items.map((video) => (
          <button
            key={video.id}
            type="button"
            className="player-video-card"
            data-focus-key={keyOf(video)}
            onClick={() => onPress(video)}
          >
            <img src={video.thumbnailUrl} alt="" loading="lazy" />
            <span>{video.title}</span>
          </button>
        ))}
      </div>
    </Panel>
  );
}
