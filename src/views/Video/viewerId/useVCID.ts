import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { $storage } from '../../../foundation/storage';
import { AuthenticationSelectors } from '../../../lib/store/authentication/selectors';
import { useStore } from '../../../lib/store/useStore';
import { type ChannelEvent, readMessage } from '../../../realtime/messages';
import { VCIDManager } from './VCIDManager';
import {
  type Content,
  getDisplayTimeMs,
  getExid,
  isMessageFor,
  VCIDPosition,
  type VcidMessage,
} from './vcidMessage';

interface Display {
  message: VcidMessage;
  /** Id of the viewer who was signed in when the message arrived. */
  subject: string;
  position?: VCIDPosition;
}

/**
 * Time after which the viewer's id moves to another place on the screen, in milliseconds. Only used if
 * the service requests a moving id.
 */
const MOVE_INTERVAL_MS = 5000;

const { DYNAMIC, ...fixedPositionNames } = VCIDPosition;
const fixedPositions = Object.values(fixedPositionNames);

export const getDynamicPosition = () =>
  fixedPositions[Math.floor(Math.random() * fixedPositions.length)];

/**
 * Returns the viewer's id and its position over the video. Returns undefined while the service doesn't
 * request the id.
 */
export function useVCID(content: Content) {
  const [display, setDisplay] = useState<Display>();
  const latestMessage = useRef<VcidMessage>(undefined);
  const viewer = useStore(AuthenticationSelectors.getSessionUser)?.sub;

  const show = useEffectEvent(async (event: ChannelEvent) => {
    const message = readMessage<VcidMessage>(event);
    if (!message || !isMessageFor(message, content)) return;
    latestMessage.current = message;
    const { sub: subject } = await $storage.getDecodedToken();
    // Ignore this message if another one has arrived or the player was closed meanwhile.
    if (!subject || latestMessage.current !== message) return;
    setDisplay({ message, subject, position: message.position });
  });
  useEffect(() => {
    VCIDManager.subscribeToVCIDChannel((event) => {
      show(event).catch((error) =>
        console.warn("Could not read the viewer's id from the session", error),
      );
    });
    return () => {
      latestMessage.current = undefined;
      VCIDManager.unsubscribeFromVCIDChannel();
    };
  }, []);

  const message = display?.message;
  useEffect(() => {
    if (!message) return;
    const hideTimer = setTimeout(() => setDisplay(undefined), getDisplayTimeMs(message));
    const move = () => setDisplay((now) => now && { ...now, position: getDynamicPosition() });
    const moveTimer =
      message.position === DYNAMIC ? setInterval(move, MOVE_INTERVAL_MS) : undefined;
    return () => {
      clearTimeout(hideTimer);
      clearInterval(moveTimer);
    };
  }, [message]);

  // Hide the id if the video or the viewer has changed since the message.
  if (!display || !isMessageFor(display.message, content) || display.subject !== viewer)
    return undefined;
  return { exid: getExid(display.subject, display.message), position: display.position };
}
