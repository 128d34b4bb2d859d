import { type ChannelProgrammes, ContentActions } from '../lib/store/content/actions';
import { getProgrammeFromMessage, isValidProgramme } from '../lib/store/content/programmes';
import { type MessageHandler, readMessage } from './messages';

/**
 * Returns the id of the live channel that is playing, and the locale in which its guide is displayed.
 */
export type GuideListener = () => { activeChannelId?: number | string; preferredLocale: string };

const isValid = (programme: ChannelProgrammes['nextProgramme']) =>
  programme === undefined || isValidProgramme(programme);

/**
 * Removes invalid next programmes. Also removes channels whose current programme is invalid or, if there
 * is none, whose next one is: the store keeps the programmes that it has for these channels.
 */
const getUsableChannels = (channels: ChannelProgrammes[]) =>
  channels
    .filter(({ currentProgramme, nextProgramme }) => isValid(currentProgramme ?? nextProgramme))
    .map((channel) =>
      isValid(channel.nextProgramme) ? channel : { ...channel, nextProgramme: undefined },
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
  const programmingInfo = getUsableChannels(message.programmingInfo);

  const { activeChannelId, preferredLocale } = listener?.() ?? {};
  dispatch(
    ContentActions.updateLocalisedLiveProgramme({ ...message, programmingInfo, preferredLocale }),
  );
  if (activeChannelId === undefined || !preferredLocale) return;
  // Compare the ids as texts, because each of them can be a number or a text.
  const activeChannel = message.programmingInfo.find(
    ({ liveEventId }) => String(liveEventId) === String(activeChannelId),
  );
  if (!activeChannel?.nextProgramme || !isValid(activeChannel.nextProgramme)) return;
  dispatch(
    ContentActions.updateProgrammingInfo({
      contentId: activeChannel.liveEventId,
      programmes: [getProgrammeFromMessage(activeChannel.nextProgramme, preferredLocale)],
    }),
  );
};
