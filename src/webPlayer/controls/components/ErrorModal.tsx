import { useEffect, useEffectEvent, useId, useRef, useState } from 'react';
import { setFocusRole } from '../../../platform/focusEngine';
import { isShortcutPressed, type KeyShortcut } from '../../engine/core/browser/shortcuts';
import type { Player } from '../../engine/core/Player';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { useCopyToClipboard } from '../core/useCopyToClipboard';
import { useOpenMenu } from '../core/useOpenMenu';
import { css } from '../helpers/css';
import { CheckIcon, Close } from '../icons/icons';
import { followErrors, type PlaybackError } from './followErrors';
import { Pressable } from './Pressable';

const TOGGLE_SHORTCUT: KeyShortcut = { key: 'm', shift: true };
const CLOSE_SHORTCUT: KeyShortcut = { key: 'Escape' };

interface ErrorLogEntry extends PlaybackError {
  timestamp: string;
}

const formatError = ({ errorType, message, reason }: PlaybackError) =>
  `${errorType}: ${message.replace(/\.?$/, '.')}${reason ? ` ${reason}` : ''}`;

/**
 * An entry of the error log. It can get the focus, so that the arrow keys of a remote scroll through
 * the log.
 */
const Entry = ({ entry }: { entry: ErrorLogEntry }) => (
  <div className="tk-error-modal__message" data-focus-key="PLAYER_ERROR" tabIndex={-1}>
    <div className="tk-error-modal__timestamp">{entry.timestamp}</div>
    <div className="tk-error-modal__content">{formatError(entry)}</div>
  </div>
);

interface Props {
  player?: Player;
  /** Keys that open and close the log. Fields that are left out have the values of Shift+M. */
  shortcut?: Partial<KeyShortcut>;
  /** Lets the page decide whether the log is open. By default, the log manages this itself. */
  controlledState?: {
    isModalActive: boolean;
    onIsModalActiveChange: (isActive: boolean) => void;
  };
  onModalClose?: () => void;
  onClearMessages?: () => void;
}

/** A log of all playback errors for support staff, with the latest error at the top. */
export function ErrorModal({
  player,
  shortcut,
  controlledState,
  onModalClose,
  onClearMessages,
}: Props) {
  const modal = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const [entries, setEntries] = useState<ErrorLogEntry[]>([]);
  const [isOpenInternally, setIsOpenInternally] = useState(false);
  const isOpen = controlledState?.isModalActive ?? isOpenInternally;
  const setIsOpen = controlledState?.onIsModalActiveChange ?? setIsOpenInternally;
  const { isCopied, copy } = useCopyToClipboard();
  const titleId = useId();

  useEffect(() => {
    const scroll = (entry: HTMLElement) => entry.scrollIntoView({ block: 'nearest' });
    if (content.current) setFocusRole(content.current, { onFocus: scroll });
  }, []);
  useEffect(() => {
    if (!player) return;
    return followErrors(player, (error) => {
      const entry = { ...error, timestamp: new Date().toISOString() };
      setEntries((entries) => [entry, ...entries]);
    });
  }, [player]);

  const close = () => {
    onModalClose?.();
    setIsOpen(false);
  };
  useOpenMenu(modal, isOpen, close);
  const handleKey = useEffectEvent((event: KeyboardEvent) => {
    if (event.repeat) return;
    if (isShortcutPressed(event, { ...TOGGLE_SHORTCUT, ...shortcut })) setIsOpen(!isOpen);
    // Let Escape call `onModalClose` even if the log is closed. While the log is open, `useOpenMenu`
    // handles this key.
    else if (!isOpen && isShortcutPressed(event, CLOSE_SHORTCUT)) close();
  });
  useEffect(() => {
    const listener = (event: KeyboardEvent) => handleKey(event);
    document.addEventListener('keydown', listener);
    return () => document.removeEventListener('keydown', listener);
  }, []);

  const clear = () => {
    onClearMessages?.();
    setEntries([]);
  };
  const isEmpty = entries.length === 0;
  return (
    <div
      className={css('tk-error-modal-overlay', isOpen && 'tk-error-modal-overlay--in')}
      role="dialog"
      aria-modal="true"
      aria-labelledby={titleId}
    >
      <div ref={modal} className="tk-error-modal">
        <div className={css('tk-error-modal__heading', isEmpty && 'tk-error-modal__heading--ok')}>
          <p id={titleId}>Playback Errors</p>
          <Pressable
            className="tk-error-modal__close"
            aria-label={translateText('Close')}
            onClick={close}
          >
            <Close />
            <span>ESC</span>
          </Pressable>
        </div>
        <div ref={content} className="tk-error-modal__content">
          {isEmpty && (
            <div className="tk-error-modal__ok">
              <CheckIcon />
              <span>No Errors!</span>
            </div>
          )}
          {entries.map((entry, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: counted from the oldest entry, the number never changes
            <Entry key={entries.length - index} entry={entry} />
          ))}
        </div>
        {!isEmpty && (
          <div className="tk-error-modal__footer">
            <Pressable className="tk-error-modal__clear" onClick={clear}>
              Clear
            </Pressable>
            <Pressable className="tk-error-modal__copy" onClick={() => copy(entries)}>
              {isCopied ? 'Copied!' : translateText('Copy')}
            </Pressable>
          </div>
        )}
      </div>
    </div>
  );
}

export const ConnectedErrorModal = (props: Props) => (
  <ErrorModal player={usePlayerContext().player} {...props} />
);
