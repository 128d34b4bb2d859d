import type { ReactNode } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { enterAboveKnob } from '../core/enterAboveKnob';
import { css } from '../helpers/css';
import { Pressable } from './Pressable';

/** Something that happened in a match, such as a goal. */
export interface RailAnnotation {
  /**
   * Position in the stream, in seconds. For live streams, also a date such as "2026-03-09T20:15:00Z".
   */
  timestamp?: number | string;
  label?: string;
  /**
   * Team that the annotation belongs to: "away", "neutral" for both, anything else for the home team.
   */
  annotationPosition?: string;
  Component?: ReactNode;
}

interface Props {
  homeTeamName?: string;
  awayTeamName?: string;
  annotations?: RailAnnotation[];
  onClick?: (time: number | Date) => void;
  /** Length of the part of the stream that the viewer can seek in, in seconds. */
  seekableDuration: number;
  live?: boolean;
}

/**
 * Returns the time to which a press on the annotation seeks, and the annotation's position on the
 * timeline, from 0 to 1.
 */
function locate({ timestamp }: RailAnnotation, duration: number, live: boolean) {
  if (typeof timestamp === 'number') return { time: timestamp, share: timestamp / duration };
  const time = new Date((live && timestamp) || Number.NaN);
  return { time, share: 1 - (Date.now() - time.getTime()) / 1000 / duration };
}

/**
 * A timeline of what happened in a match. Annotations of the home team are displayed above the line,
 * those of the other team below.
 */
export function Annotations({
  homeTeamName,
  awayTeamName,
  annotations = [],
  onClick,
  seekableDuration,
  live = false,
}: Props) {
  if (annotations.length === 0) return null;
  return (
    <div className="tk-annotations-container">
      <div ref={enterAboveKnob} className="tk-annotations" data-focus-trap="left right">
        {homeTeamName && (
          <div className="tk-annotations__text tk-annotations__home">{homeTeamName}</div>
        )}
        <div className="tk-annotations__rail" />
        {awayTeamName && (
          <div className="tk-annotations__text tk-annotations__away">{awayTeamName}</div>
        )}
        {annotations.map((annotation, index) => {
          const { timestamp, label, annotationPosition, Component } = annotation;
          const { time, share } = locate(annotation, seekableDuration, live);
          const isOnRail = share >= 0 && share <= 1;
          if (!isOnRail) return null;
          return (
            <Pressable
              // biome-ignore lint/suspicious/noArrayIndexKey: two annotations may have the same time
              key={`${timestamp} ${index}`}
              className={css('tk-annotations__text', 'tk-annotations__annotation', {
                'tk-annotations__annotation-live': live,
                'tk-annotations__annotation-away': annotationPosition === 'away',
                'tk-annotations__neutral': annotationPosition === 'neutral',
              })}
              style={{ '--share': share } as object}
              onClick={() => onClick?.(time)}
            >
              {label && <div className="tk-annotations__label">{label}</div>}
              <div className="tk-annotations__component">{Component}</div>
            </Pressable>
          );
        })}
      </div>
    </div>
  );
}

export function ConnectedAnnotations(props: Partial<Props>) {
  const { controls } = usePlayerContext();
  const { live, seekableDuration } = usePlayerTimeContext();
  return (
    <Annotations
      onClick={controls.seekTo}
      live={live}
      seekableDuration={seekableDuration}
      {...props}
    />
  );
}
