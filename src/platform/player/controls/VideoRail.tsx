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

const getFocusKey = ({ id }: RelatedVideo) => `PLAYER_VIDEO-${id}`;

/** The row of other videos in the same list, such as the episodes of a series. */
export function VideoRail({
  title: heading,
  videos: { items, headIndex },
  onPress,
  onClose,
}: Props) {
  const rowRef = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => {
    if (!rowRef.current) return;
    const onFocus = (card: HTMLElement) => card.scrollIntoView({ inline: 'nearest' });
    setFocusRole(rowRef.current, { onFocus });
  }, []);
  // Focus the video that follows the current one. If none follows, focus the first one.
  const next = items[headIndex] ?? items[0];
  return (
    <Panel
      className="player-videos"
      label={heading}
      initialFocus={next ? `[data-focus-key="${getFocusKey(next)}"]` : ''}
      onClose={onClose}
    >
      <h2>{heading}</h2>
      <div ref={rowRef} className="player-strip">
        {items.map((video) => (
          <button
            key={video.id}
            type="button"
            className="player-video-card"
            data-focus-key={getFocusKey(video)}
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
