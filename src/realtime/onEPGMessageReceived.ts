import { type ChannelProgrammes, ContentActions } from '../lib/store/content/actions';
import { getProgrammeFromMessage, isValidProgramme } from '../lib/store/content/programmes';
import { type MessageHandler, readMessage } from './messages';

/**
 * Returns the id of the live channel that is playing, and the locale in which its guide is displayed.
 */
export type GuideListener = () => { activeChannelId?: number | string; preferredLocale: string };

/** Whether the programmes of a channel can be used. A channel may have only one of them. */
const isValid = ({ currentProgramme, nextProgramme }: ChannelProgrammes) =>
  [currentProgramme, nextProgramme].every(
    (programme) => programme === undefined || isValidProgramme(programme),
  );

/**
 * Called when the programmes of some television channels have changed. Updates the programmes in the
 * store.
 */
export const onEPGMessageReceived: MessageHandler<GuideListener> = (event, dispatch, listener) => {
  const message = readMessage<{ programmingInfo: ChannelProgrammes[] }>(event);
  if (!message) return;
  if (!Array.isArray(message.programmingInfo)) {
    console.error('>>>WebSocketManager->missing programmingInfo');
    return;
  }
  const programmingInfo = message.programmingInfo.filter(isValid);

  const { activeChannelId, preferredLocale } = listener?.() ?? {};
  dispatch(
    ContentActions.updateLocalisedLiveProgramme({ ...message, programmingInfo, preferredLocale }),
  );
  if (activeChannelId === undefined || !preferredLocale) return;
  // Compare the ids as texts, because each of them can be a number or a text.
  const activeChannel = programmingInfo.find(
    ({ liveEventId }) => String(liveEventId) === String(activeChannelId),
  );
  if (!activeChannel?.nextProgramme) return;
  dispatch(
    ContentActions.updateProgrammingInfo({
      contentId: activeChannel.liveEventId,
      programmes: [getProgrammeFromMessage(activeChannel.nextProgramme, preferredLocale)],
    }),
  );
};
