import { type TouchEvent, useEffectEvent, useId, useLayoutEffect, useRef, useState } from 'react';
import { textDirection } from '../../../platform/textDirection';
import type { PlayerAudioTrack } from '../../engine/core/types';
import { Pressable } from '../components/Pressable';
import { translateText } from '../core/texts';
import { useOpenMenu } from '../core/useOpenMenu';
import { useOutsideClick } from '../core/useOutsideClick';
import { css } from '../helpers/css';
import { ChevronLeft, ChevronRight, Close } from '../icons/icons';
import { useCarousel } from './useCarousel';

interface Props {
  tracks: PlayerAudioTrack[];
  currentTrack?: PlayerAudioTrack;
  setAudioTrack: (track: PlayerAudioTrack) => void;
  isModalActive: boolean;
  toggleModal: (isActive: boolean) => void;
}

const ARROW = 'tk-audio-modal-carousel__arrow';

/** The dialog with all audio languages, which are displayed in a row. */
export function AudioLangModal({
  tracks,
  currentTrack,
  setAudioTrack,
  isModalActive,
  toggleModal,
}: Props) {
  const root = useRef<HTMLDivElement>(null);
  const row = useRef<HTMLDivElement>(null);
  const touchStart = useRef(0);
  const titleId = useId();
  const [hasArrows, setHasArrows] = useState(false);
  const carousel = useCarousel(row);
  const isLarge = tracks.length > 2;
  const close = () => toggleModal(false);
  useOpenMenu(root, isModalActive, close);
  useOutsideClick(isModalActive, (clicked) => root.current?.contains(clicked), close);

  const updateArrows = useEffectEvent(() => setHasArrows(isLarge && carousel.isOverflowing()));
  // biome-ignore lint/correctness/useExhaustiveDependencies: both change whether the row fits
  useLayoutEffect(() => updateArrows(), [isModalActive, tracks]);

  const getTouchPosition = ({ changedTouches }: TouchEvent) =>
    (changedTouches[0]?.clientX ?? 0) * (textDirection.isRightToLeft ? -1 : 1);
  const swipe = (event: TouchEvent) => {
    if (touchStart.current > getTouchPosition(event)) carousel.scrollForward();
    else carousel.scrollBack();
  };

  return (
    <div
      ref={root}
      role="dialog"
      aria-modal="true"
      aria-labelledby={titleId}
      className={css('tk-audio-modal', {
        'tk-audio-modal--active': isModalActive,
        'tk-audio-modal--large': isLarge,
        'tk-audio-modal--carousel': hasArrows,
      })}
      onTransitionEnd={({ target, currentTarget }) => {
        if (target === currentTarget && !isModalActive) carousel.reset();
      }}
    >
      <Pressable
        className="tk-audio-modal__close"
        aria-label={translateText('close')}
        onClick={close}
      >
        <Close />
      </Pressable>
      <div id={titleId} className="tk-audio-modal__title">
        {translateText('Audio Selection:')}
      </div>
      <div className="tk-audio-modal-carousel">
        <Pressable
          className={css(ARROW, carousel.isAtStart && `${ARROW}--hide`)}
          aria-label="scroll left"
          data-focus-spare=""
          onClick={carousel.scrollBack}
        >
          <ChevronLeft />
        </Pressable>
        <div
          className="tk-audio-modal__options"
          onTouchStart={(event) => {
            touchStart.current = getTouchPosition(event);
          }}
          onTouchEnd={swipe}
        >
          <div
            ref={row}
            className="tk-audio-modal__content-wrapper"
            style={carousel.style}
            role="menu"
          >
            {tracks.map((track) => {
              const isCurrent = track.id === currentTrack?.id;
              return (
                <Pressable
                  key={track.id}
                  className={css(isCurrent && 'tk-audio-active-track')}
                  role="menuitemradio"
                  aria-checked={isCurrent}
                  onClick={() => {
                    setAudioTrack(track);
                    close();
                  }}
                >
                  {track.label}
                </Pressable>
              );
            })}
          </div>
        </div>
        <Pressable
          className={css(ARROW, carousel.isAtEnd && `${ARROW}--hide`)}
          aria-label="scroll right"
          data-focus-spare=""
          onClick={carousel.scrollForward}
        >
          <ChevronRight />
        </Pressable>
      </div>
    </div>
  );
}
