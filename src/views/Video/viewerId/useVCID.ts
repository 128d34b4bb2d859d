import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { $storage } from '../../../foundation/storage';
import { AuthenticationSelectors } from '../../../lib/store/authentication/selectors';
import { useStore } from '../../../lib/store/useStore';
import { type ChannelEvent, readMessage } from '../../../realtime/messages';
import { VCIDManager } from './VCIDManager';
import {
  type Content,
  getDisplayTime,
  getExid,
  isMeant,
  VCIDPosition,
  type VcidMessage,
} from './vcidMessage';

interface Display {
  message: VcidMessage;
  /** Whose the session was when the service asked. */
  subject: string;
  position?: VCIDPosition;
}

/** How long a moving id stays at one place. */
const STAY = 5000;

const { DYNAMIC, ...places } = VCIDPosition;
const fixedPositions = Object.values(places);

export const getDynamicPosition = () =>
  fixedPositions[Math.floor(Math.random() * fixedPositions.length)];

/** The id that the service wants to see over this content now, and where. */
export function useVCID(content: Content) {
  const [display, setDisplay] = useState<Display>();
  const newest = useRef<VcidMessage>(undefined);
  const viewer = useStore(AuthenticationSelectors.getSessionUser)?.sub;

  const show = useEffectEvent(async (event: ChannelEvent) => {
    const message = readMessage<VcidMessage>(event);
    if (!message || !isMeant(message, content)) return;
    newest.current = message;
    const { sub: subject } = await $storage.getDecodedToken();
    // Another message, or the end of the player, may have come first.
    if (!subject || newest.current !== message) return;
    setDisplay({ message, subject, position: message.position });
  });
  useEffect(() => {
    VCIDManager.subscribeToVCIDChannel((event) => {
      show(event).catch((error) => console.warn('The session cannot be read', error));
    });
    return () => {
      newest.current = undefined;
      VCIDManager.unsubscribeFromVCIDChannel();
    };
  }, []);

  const message = display?.message;
  useEffect(() => {
    if (!message) return;
    const end = setTimeout(() => setDisplay(undefined), getDisplayTime(message));
    const move = () => setDisplay((now) => now && { ...now, position: getDynamicPosition() });
    const moving = message.position === DYNAMIC ? setInterval(move, STAY) : undefined;
    return () => {
      clearTimeout(end);
      clearInterval(moving);
    };
  }, [message]);

  // The video may have changed since, and the viewer, too.
  if (!display || !isMeant(display.message, content) || display.subject !== viewer)
    return undefined;
  return { exid: getExid(display.subject, display.message), position: display.position };
}
