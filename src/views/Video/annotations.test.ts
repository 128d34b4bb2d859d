/*
 * Checks how the files with titles and thumbnails are combined into chapters, and which inputs
 * make loading fail. Both files are generated as text and served by a stubbed `fetch`.
 */
import { expect, test, vi } from 'vitest';
import { fetchChapters } from './annotations';

/**
 * Gives each text a cue of one minute: the second runs from 00:01:00.000 to 00:02:00.000, which is
 * 60,000 to 120,000 ms. The minutes have one variable digit, so this works for up to nine texts.
 */
const track = (...texts: string[]) =>
  ['WEBVTT', ...texts.map((text, at) => `00:0${at}:00.000 --> 00:0${at + 1}:00.000\n${text}`)].join(
    '\n\n',
  );

/** Loads chapters from two files with these texts. An undefined text stands for a missing file. */
function chaptersOf(files: Record<'titles' | 'thumbnails', string | undefined>) {
  // The keys of `files` double as URLs, so the stub can look up the text by the requested name.
  vi.stubGlobal('fetch', async (name: keyof typeof files) => {
    const text = files[name];
    return new Response(text, { status: text === undefined ? 404 : 200 });
  });
  return fetchChapters({ titles: 'titles', thumbnails: 'thumbnails' });
}

test('chapters and thumbnails are matched by their order, not by their times', async () => {
  // Moves the first thumbnail's start to 7 seconds. The expected chapter still starts at 0,
  // because times come from the titles alone.
  const thumbnails = track('harbour.jpg', '').replace('00:00:00.000', '00:00:07.000');
  expect(
    await chaptersOf({ titles: track('The harbour\nAt night', 'The storm'), thumbnails }),
  ).toEqual([
    { start: 0, end: 60_000, part: ['The harbour', 'At night'], thumbnailUrl: 'harbour.jpg' },
    { start: 60_000, end: 120_000, part: ['The storm'], thumbnailUrl: '' },
  ]);
});

test.each([
  ['a file is missing', undefined],
  ['a file has another format', '<html>'],
  ['there are fewer thumbnails than chapters', track('harbour.jpg')],
])('loading fails when %s', async (_, thumbnails) => {
  const titles = track('The harbour', 'The storm');
  await expect(chaptersOf({ titles, thumbnails })).rejects.toBeDefined();
});
