import { expect, test } from 'vitest';
import { openPlayer } from '../../../test/player';
import { withTelevision } from '../../../test/television';
import type { NativePlayerViewProps } from './contract';
import type { PlaybackTrack } from './Playback';

withTelevision();

test('the client selects the first subtitles, and the viewer can change them', async () => {
  const { page, streamUrl, load } = await openPlayer();
  const subtitles = ['en-US', 'de-DE'].map((language) => ({
    language,
    type: 'text/vtt' as const,
    uri: streamUrl('film', 'texts', `subtitles-${language.slice(0, 2)}.vtt`),
  }));
  const source = {
    uri: streamUrl('film'),
    contentType: 'application/x-mpegURL',
    alternatives: [],
    subtitles,
    selectedSubtitleTrack: 'de-DE',
    preferredAudioTracks: ['fr-FR', 'de_AT'],
    tracksPolicy: { items: [{ audio: 'ENG', subtitle: 'GER' }] },
    limitedSeekableRange: {},
    config: { muxData: {} },
  };
  const module = await load<typeof import('./createPlayer')>('platform/player/createPlayer');
  const player = await module.evaluateHandle(({ createPlayer }, source) => {
    const player = createPlayer();
    const chosen: string[] = [];
    document.body.append(player.element);
    player.setProps({
      source,
      onSubtitleTrackChanged: ({ nativeEvent }: { nativeEvent: { language: string } }) =>
        chosen.push(nativeEvent.language),
    } as unknown as NativePlayerViewProps);
    return { ...player.playback, chosen };
  }, source);

  const state = () =>
    player.evaluate(({ state }) => {
      const nameOf = (tracks: readonly PlaybackTrack[]) =>
        tracks.find(({ isChosen }) => isChosen)?.label ?? 'none';
      return [nameOf(state().audioTracks), nameOf(state().subtitles)];
    });
  const text = () => page.textContent('.player-texts');

  await expect.poll(state).toEqual(['Deutsch', 'Deutsch']);
  await expect.poll(text).toBe('Guten Morgen, hier ist das Hafenradio.');

  await player.evaluate(({ pause }) => pause());
  await player.evaluate(({ state, chooseSubtitles }) => chooseSubtitles(state().subtitles[0]));
  await expect.poll(text).toBe('Good morning from Harbour Radio.');
  await player.evaluate(({ chooseSubtitles }) => chooseSubtitles());
  await expect.poll(text).toBe('');

  // Select English audio. The client's policy then selects German subtitles, which must not be reported
  // as a choice of the viewer.
  await player.evaluate(({ state, chooseAudio }) => {
    const [english] = state().audioTracks.filter(({ language }) => language === 'en');
    if (english) chooseAudio(english);
  });
  await expect.poll(state).toEqual(['English', 'Deutsch']);
  expect(await player.evaluate(({ chosen }) => chosen)).toEqual(['en-US', '']);
});
