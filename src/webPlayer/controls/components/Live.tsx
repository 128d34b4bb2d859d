import { memo } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { translateText } from '../core/texts';
import { css } from '../helpers/css';
import { Pressable } from './Pressable';

interface Props {
  live?: boolean;
  showLiveDot?: boolean;
  disableSeek?: boolean;
  /**
   * Whether the stream is played behind its live position, for example because the viewer has paused or
   * seeked back.
   */
  isBehind?: boolean;
  label?: string;
  seek?: (position: number) => void;
}

/**
 * A label on live streams. Unless seeking is disabled, a press on the label returns to the live
 * position.
 */
export const Live = memo(
  ({
    live = false,
    showLiveDot,
    disableSeek,
    isBehind,
    label = translateText('Live'),
    seek,
  }: Props) => {
    if (!live) return null;
    const className = css('tk-live-label', 'tk-control', {
      'tk-live-label--with-dot': showLiveDot,
      'tk-live-label--no-seek': disableSeek,
      'tk-live-label--behind': isBehind,
    });
    if (disableSeek) return <div className={className}>{label}</div>;
    const goLive = () => seek?.(0);
    return (
      <Pressable focusKey="PLAYER_GO_LIVE" className={className} onClick={goLive}>
        {label}
      </Pressable>
    );
  },
);

export function ConnectedLive(props: Props) {
  const { controls, state } = usePlayerContext();
  const { live, isBehind } = usePlayerTimeContext();
  if (state.isPlayingBreak || !live) return null;
  return <Live live={live} isBehind={isBehind} seek={controls.seekTo} {...props} />;
}
