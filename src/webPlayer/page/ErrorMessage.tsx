/*
 * Shows the latest player error in a modal. An ERROR event fills the state, and a time update
 * during playback clears it. If the browser has blocked autoplay, the modal offers a Play button
 * instead of a description, because a click by the viewer usually permits playback.
 */
import { useEffect, useState } from 'react';
import { noop } from '../../foundation/values';
import { Modal } from '../controls/components/Modal';
import { usePlayerContext } from '../controls/context/PlayerContext';
import { translateText } from '../controls/core/texts';
import { type ErrorType, ErrorTypes } from '../engine/core/constants';
import { EventTypes, type PlayerEvents } from '../engine/core/events';

/**
 * Types without an entry here get the title "Something went wrong".
 */
const reasons: Partial<Record<ErrorType, string>> = {
  [ErrorTypes.TOTAL_FAILURE]: 'This video cannot be played',
  [ErrorTypes.SOURCE_ERROR]: 'A part of this video could not be loaded',
  [ErrorTypes.AUTO_PLAY_FAILURE]: 'This browser does not start videos automatically',
};

/**
 * Replaces the URL at the start of an error message with "One of its files", because viewers can't do
 * anything with the URL.
 */
const replaceUrl = (message = '') => message.replace(/^https?:\S+/, 'One of its files');

/** Displays an error message until the video is playing again. */
export function ErrorMessage() {
  const { controls, player } = usePlayerContext();
  const [error, setError] = useState<PlayerEvents['ERROR']>();
  useEffect(() => {
    const listeners = player?.createSubscriptionContext();
    listeners?.on(EventTypes.ERROR, (_, error) => setError(error));
    // The time can also change without playback, for example by seeking while paused. The check
    // keeps the message in that case.
    listeners?.on(EventTypes.TIME_UPDATE, () => player?.getIsPlaying() && setError(undefined));
    return listeners?.unsubscribe;
  }, [player]);

  // If this attempt fails too, the rejection is swallowed and the modal stays, because only
  // playback clears the error.
  const play = { title: translateText('Play'), onClick: () => void controls.play().catch(noop) };
  const isWaitingForViewer = error?.type === ErrorTypes.AUTO_PLAY_FAILURE;
  return (
    <div role="alert">
      <Modal
        isActive={error !== undefined}
        title={error && (reasons[error.type] ?? 'Something went wrong')}
        description={isWaitingForViewer ? undefined : replaceUrl(error?.message)}
        button={isWaitingForViewer ? play : undefined}
      />
    </div>
  );
}
