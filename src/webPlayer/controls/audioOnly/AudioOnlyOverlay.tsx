/*
 * Lays out the image, title and controls of a programme with sound only, in two phases that
 * `isReady` from the player context separates. Before that, the overlay is kept inactive and a
 * countdown appears if a start time is given. Afterwards, the volume and language controls take
 * the place of the countdown, and the focus is set.
 */
import { useEffect, useState } from 'react';
import { ensureFocus } from '../../../platform/focusEngine';
import { ConnectedLive } from '../components/Live';
import { ConnectedVolume } from '../components/Volume';
import { usePlayerContext } from '../context/PlayerContext';
import { useKeepControlsVisible } from '../core/useKeepControlsVisible';
import { css } from '../helpers/css';
import { ConnectedAudioLang } from './AudioLang';
import { ConnectedAudioSeekBar } from './AudioSeekBar';
import { CountDown } from './CountDown';
import { Marquee } from './Marquee';
import { ConnectedThumbnail } from './Thumbnail';

interface Props {
  title?: string;
  /** Scheduled start of the programme, in milliseconds since 1970. */
  dateTime?: number;
  imgSrc?: string;
}

/**
 * Displayed in place of the video if a programme has only sound. Contains an image, the title and the
 * controls.
 */
export function ConnectedAudioOnlyOverlay({ title, dateTime, imgSrc }: Props) {
  const { overlayStates, state } = usePlayerContext();
  const { isReady, isReadonlyVolume, isOverlayActive } = state;
  // Kept here because two siblings depend on it: the layer behind the controls gets its `--in`
  // class from it, and the language control reads and changes it. `toggleModal(false)` closes,
  // since `??` lets false through; a call without an argument inverts the current value.
  const [isModalActive, setModalActive] = useState(false);

  useKeepControlsVisible(isReady);
  // Keep the controls hidden until the player is ready, even if the viewer presses a key or moves the
  // pointer.
  useEffect(() => {
    // `isOverlayActive` is a dependency, so each activation before the player is ready runs this
    // effect again and is undone.
    if (!isReady && isOverlayActive) overlayStates.deactivateOverlay();
  }, [isReady, isOverlayActive, overlayStates]);
  useEffect(() => {
    // Effects run after React has updated the page, so the controls rendered for `isReady` already
    // exist when the focus is set.
    if (isReady) ensureFocus();
  }, [isReady]);

  return (
    <div className="tk-audio-only__wrapper">
      <div className={css('tk-audio-overlay', isModalActive && 'tk-audio-overlay--in')} />
      <div className="tk-audio-controls">
        <ConnectedThumbnail
          imgSrc={imgSrc}
          dateTime={dateTime}
          imgAlt={title && `${title} thumbnail`}
        />
        <div className="tk-audio-sub-controls">
          <div className={css('tk-audio-labels', isReady && 'tk-audio-labels--ready')}>
            <ConnectedLive disableSeek />
            <Marquee text={title} />
          </div>
          {isReady && (
            <div
              className={css(
                'tk-audio-volume-lang',
                isReadonlyVolume && 'tk-audio-volume-lang--readonly',
              )}
            >
              <ConnectedVolume orientation="horizontal" isAlwaysShown />
              <ConnectedAudioLang
                isModalActive={isModalActive}
                toggleModal={(isActive) => setModalActive((wasActive) => isActive ?? !wasActive)}
              />
            </div>
          )}
          {!isReady && dateTime && <CountDown dateTime={dateTime} />}
        </div>
      </div>
      <ConnectedAudioSeekBar />
    </div>
  );
}
