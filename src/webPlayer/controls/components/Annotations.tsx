import type { ReactNode } from 'react';
import { usePlayerContext } from '../context/PlayerContext';
import { usePlayerTimeContext } from '../context/PlayerTimeContext';
import { enterAboveKnob } from '../core/enterAboveKnob';
import { css } from '../helpers/css';
import { Pressable } from './Pressable';

/** Something that happened in a match. */
export interface RailAnnotation {
  /** In seconds of the stream or, while it is live, a date. */
  timestamp?: number | string;
  label?: string;
  /** Whose it is: "away", "neutral", or else of the home team. */
  annotationPosition?: string;
  Component?: ReactNode;
}

interface Props {
  homeTeamName?: string;
  awayTeamName?: string;
  annotations?: RailAnnotation[];
  onClick?: (time: number | Date) => void;
  /** In seconds. */
  seekableDuration: number;
  live?: boolean;
}

/** Where the press on an annotation leads, and how far that is from the beginning, from 0 to 1. */
function placeOf({ timestamp }: RailAnnotation, duration: number, live: boolean) {
  if (typeof timestamp === 'number') return { time: timestamp, share: timestamp / duration };
  const time = new Date((live && timestamp) || Number.NaN);
  return { time, share: 1 - (Date.now() - time.getTime()) / 1000 / duration };
}

/** What happened in a match, in the order of time: the home team's above the line, the other's below. */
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
          const { time, share } = placeOf(annotation, seekableDuration, live);
          const isOnRail = share >= 0 && share <= 1;
          if (!isOnRail) return null;
          return (
            <Pressable
              // biome-ignore lint/suspicious/noArrayIndexKey: two things may happen in one moment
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
