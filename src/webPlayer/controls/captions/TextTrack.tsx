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
  /** Each caption stands where the stream wants it. */
  useWebVttStyles?: boolean;
  resetFontSize?: boolean;
  /** Leaves the lower part of the picture to the controls. */
  isRaised?: boolean;
  /** Gets the element that captions are drawn into. */
  ref?: Ref<HTMLDivElement>;
}

/** The place of the captions on the page. */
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
  const place = config?.htmlTextTrackContainer;
  useLayoutEffect(() => {
    if (!player || !container.current) return;
    // Those that are still to come find it in the configuration.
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
      id={props.id ?? (typeof place === 'string' ? place : undefined)}
    />
  );
}
