import { expect, test, vi } from 'vitest';
import { ContentActions } from '../lib/store/content/actions';
import { type GuideListener, onEPGMessageReceived } from './onEPGMessageReceived';

const createProgramme = (name: string) => ({
  startDate: '2026-01-01T10:00:00Z',
  endDate: '2026-01-01T11:00:00Z',
  programme: { localisedValues: { en_US: name, fr_FR: `${name} (fr)` } },
});
const message = {
  programmingInfo: [7, 8].map((liveEventId) => ({
    liveEventId,
    defaultLocale: { language: 'en', region: 'US' },
    currentProgramme: createProgramme('Now'),
    nextProgramme: createProgramme(`Next on ${liveEventId}`),
  })),
};

function dispatchedActions(sentMessage: unknown, listener?: GuideListener) {
  const dispatch = vi.fn();
  onEPGMessageReceived({ channel: 'guide', message: sentMessage }, dispatch, listener);
  return dispatch.mock.calls.map(([action]) => action);
}

test('all channels in the message are updated, without a preferred language when no channel plays', () => {
  expect(dispatchedActions(JSON.stringify(message))).toEqual([
    ContentActions.updateLocalisedLiveProgramme({ ...message, preferredLocale: undefined }),
  ]);
});

test.each([8, '8'])(
  'the channel that is playing also gets its next programme (%o)',
  (activeChannelId) => {
    const preferredLocale = 'fr_FR';
    const actions = dispatchedActions(message, () => ({ activeChannelId, preferredLocale }));
    expect(actions).toEqual([
      ContentActions.updateLocalisedLiveProgramme({ ...message, preferredLocale }),
      ContentActions.updateProgrammingInfo({
        contentId: 8,
        programmes: [{ ...createProgramme(''), duration: 3_600_000, programme: 'Next on 8 (fr)' }],
      }),
    ]);
  },
);

test("missing fields in a message don't prevent the other updates", () => {
  const known = { liveEventId: 7, nextProgramme: createProgramme('Next') };
  const sentMessage = { programmingInfo: [null, { ...known, defaultLocale: null }] };
  const listener = () => ({ activeChannelId: 7, preferredLocale: 'en_US' });
  expect(dispatchedActions(JSON.stringify(sentMessage), listener)).toMatchObject([
    { payload: { programmingInfo: [known] } },
    { payload: { contentId: 7 } },
  ]);
});

test.each([
  'News',
  7,
  {},
  { ...createProgramme('Now'), startDate: {} },
  { ...createProgramme('Now'), endDate: 'soon' },
])(
  'an invalid programme (%j) is ignored, and the other programme of its channel is used',
  (invalid) => {
    const [channel, other] = message.programmingInfo;
    const invalidNext = { ...channel, nextProgramme: invalid };
    const invalidCurrent = { ...other, currentProgramme: invalid };
    const sentMessage = { programmingInfo: [invalidNext, invalidCurrent] };
    const dispatchedFor = (activeChannelId: number) =>
      dispatchedActions(sentMessage, () => ({ activeChannelId, preferredLocale: 'en_US' }));
    const update = ContentActions.updateLocalisedLiveProgramme({
      // Without the second channel, the store keeps the current programme of this channel.
      programmingInfo: [{ ...invalidNext, nextProgramme: undefined }] as never,
      preferredLocale: 'en_US',
    });
    expect(dispatchedFor(7)).toEqual([update]);
    expect(dispatchedFor(8)).toMatchObject([
      update,
      { payload: { contentId: 8, programmes: [{ programme: 'Next on 8' }] } },
    ]);
  },
);

test.each([
  ['invalid JSON', 'no JSON', '>>>WebSocketManager->unreadable message on guide'],
  ['a message without programmes', '{}', '>>>WebSocketManager->missing programmingInfo'],
])('%s is logged and changes nothing', (_, sentMessage, logged) => {
  const consoleError = vi.spyOn(console, 'error').mockReturnValue();
  expect(dispatchedActions(sentMessage)).toEqual([]);
  expect(consoleError).toHaveBeenCalledExactlyOnceWith(logged);
});
