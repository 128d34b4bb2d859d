import { type ChannelProgrammes, ContentActions } from '../lib/store/content/actions';
import { getProgrammeFromMessage } from '../lib/store/content/programmes';
import { type MessageHandler, readMessage } from './messages';

/** Says which live event plays, and in which locale its guide is shown. */
export type GuideListener = () => { activeChannelId?: number | string; preferredLocale: string };

/** Some channels of the guide show something new. */
export const onEPGMessageReceived: MessageHandler<GuideListener> = (event, dispatch, listener) => {
  const message = readMessage<{ programmingInfo: ChannelProgrammes[] }>(event);
  if (!message) return;
  const { programmingInfo } = message;
  if (!Array.isArray(programmingInfo)) {
    console.error('>>>WebSocketManager->missing programmingInfo');
    return;
  }

  const { activeChannelId, preferredLocale } = listener?.() ?? {};
  dispatch(
    ContentActions.updateLocalisedLiveProgramme({ ...message, programmingInfo, preferredLocale }),
  );
  if (activeChannelId === undefined || !preferredLocale) return;
  // Screens take the id from a key, where it is text.
  const active = programmingInfo.find(
    ({ liveEventId }) => String(liveEventId) === String(activeChannelId),
  );
  if (!active?.nextProgramme) return;
  dispatch(
    ContentActions.updateProgrammingInfo({
      contentId: active.liveEventId,
      programmes: [getProgrammeFromMessage(active.nextProgramme, preferredLocale)],
    }),
  );
};
