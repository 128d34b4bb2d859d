import { expect, test, vi } from 'vitest';
import { ContentActions } from '../lib/store/content/actions';
import { type GuideListener, onEPGMessageReceived } from './onEPGMessageReceived';

const programmeOn = (name: string) => ({
  startDate: '2026-01-01T10:00:00Z',
  endDate: '2026-01-01T11:00:00Z',
  programme: { localisedValues: { en_US: name, fr_FR: `${name} (fr)` } },
});
const message = {
  programmingInfo: [7, 8].map((liveEventId) => ({
    liveEventId,
    defaultLocale: { language: 'en', region: 'US' },
    currentProgramme: programmeOn('Now'),
    nextProgramme: programmeOn(`Next on ${liveEventId}`),
  })),
};

function actionsAfter(sent: unknown, listener?: GuideListener) {
  const dispatch = vi.fn();
  onEPGMessageReceived({ channel: 'guide', message: sent }, dispatch, listener);
  return dispatch.mock.calls.map(([action]) => action);
}

test('every channel is updated; without a player in the language of each', () => {
  expect(actionsAfter(JSON.stringify(message))).toEqual([
    ContentActions.updateLocalisedLiveProgramme({ ...message, preferredLocale: undefined }),
  ]);
});

test.each([8, '8'])(
  'the channel that plays gets its next programme, too (%o)',
  (activeChannelId) => {
    const preferredLocale = 'fr_FR';
    const actions = actionsAfter(message, () => ({ activeChannelId, preferredLocale }));
    expect(actions).toEqual([
      ContentActions.updateLocalisedLiveProgramme({ ...message, preferredLocale }),
      ContentActions.updateProgrammingInfo({
        contentId: 8,
        programmes: [{ ...programmeOn(''), duration: 3_600_000, programme: 'Next on 8 (fr)' }],
      }),
    ]);
  },
);

test('what a message leaves open does not keep the rest from the guide', () => {
  const known = { liveEventId: 7, nextProgramme: programmeOn('Next') };
  const sent = { programmingInfo: [null, { ...known, defaultLocale: null }] };
  const listener = () => ({ activeChannelId: 7, preferredLocale: 'en_US' });
  expect(actionsAfter(JSON.stringify(sent), listener)).toMatchObject([
    { payload: { programmingInfo: [known] } },
    { payload: { contentId: 7 } },
  ]);
});

test.each([
  ['broken text', 'no JSON', '>>>WebSocketManager->unreadable message on guide'],
  ['no programmes', '{}', '>>>WebSocketManager->missing programmingInfo'],
])('%s is reported and changes nothing', (_, sent, words) => {
  const report = vi.spyOn(console, 'error').mockReturnValue();
  expect(actionsAfter(sent)).toEqual([]);
  expect(report).toHaveBeenCalledExactlyOnceWith(words);
});
