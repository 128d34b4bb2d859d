import { type Ref, useLayoutEffect, useRef } from 'react';
import {
  TEXT_CONTAINER_CLASSNAME,
  TEXT_WRAPPER_CLASSNAME,
  TEXT_WRAPPER_CLASSNAME_DEFAULT,
} from '../../engine/core/captions/classNames';
import { isFallbackHandler } from '../../engine/core/handlers/FallbackHandler';
import { usePlayerContext } from '../context/PlayerContext';
import { css } from '../helpers/css';

interface Props {
  id?: string;
  /** Whether captions are displayed at the positions that the stream specifies. */
  useWebVttStyles?: boolean;
  resetFontSize?: boolean;
  /** Whether the captions are moved up, to make space for the controls. */
  isRaised?: boolean;
  /** Receives the element in which the captions are rendered. */
  ref?: Ref<HTMLDivElement>;
}

/** The element in which the player renders captions. */
export function TextTrack({
  id,
  useWebVttStyles = true,
  resetFontSize = true,
  isRaised,
  ref,
}: Props) {
  const classes = css(TEXT_WRAPPER_CLASSNAME, TEXT_WRAPPER_CLASSNAME_DEFAULT);
  return (
    <div
      className={css(TEXT_CONTAINER_CLASSNAME, { 'tk-text-track--raised': isRaised })}
      style={resetFontSize ? undefined : { fontSize: 'unset' }}
    >
      <div ref={ref} id={id} className={useWebVttStyles ? undefined : classes} />
    </div>
  );
}

export function ConnectedTextTrack(props: Omit<Props, 'ref'>) {
  const { player, state } = usePlayerContext();
  const container = useRef<HTMLDivElement>(null);
  const config = player?.getConfig();
  const configuredContainer = config?.htmlTextTrackContainer;
  useLayoutEffect(() => {
    if (!player || !container.current) return;
    // If no video is loaded yet, save the element in the configuration for the first video.
    if (isFallbackHandler(player.getHandler())) {
      player.getConfig().htmlTextTrackContainer = container.current;
    } else player.setHtmlTextTrackContainer(container.current);
  }, [player]);
  return (
    <TextTrack
      ref={container}
      isRaised={state.isOverlayActive}
      useWebVttStyles={config?.enableWebVttStylesWithHtmlTextTracks}
      {...props}
      id={props.id ?? (typeof configuredContainer === 'string' ? configuredContainer : undefined)}
    />
  );
}
