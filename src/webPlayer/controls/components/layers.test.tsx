/*
 * Renders the poster, the top bar and the logos to static markup and checks the result as text,
 * without a browser or a player. Each case passes just the state that matters, which is laid over
 * the initial state.
 */
import type { ReactNode } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { PlayerContext, type PlayerContextValue } from '../context/PlayerContext';
import { INITIAL_STATE, type PlayerUiState } from '../context/state';
import { ConnectedLogo } from './Logo';
import { ConnectedPoster } from './Poster';
import { ConnectedResizingLogo } from './ResizingLogo';
import { ConnectedTopBar } from './TopBar';

function render(state: Partial<PlayerUiState>, markup: ReactNode) {
  // The cast hides that the context holds nothing but the state. A component that reads the
  // controls or options here would get undefined.
  const context = { state: { ...INITIAL_STATE, ...state } } as PlayerContextValue;
  return renderToStaticMarkup(<PlayerContext value={context}>{markup}</PlayerContext>);
}

test.each([
  ['displayed before the video starts', {}, true],
  ['hidden while the video is playing', { hasPlayed: true }, false],
  ['displayed after the video has ended', { hasPlayed: true, hasEnded: true }, true],
  [
    'displayed while the video is playing on another device',
    { hasPlayed: true, isCasting: true },
    true,
  ],
])('the poster and the top bar are %s', (_, state, isSeen) => {
  const poster = render({ ...state, posterUrl: 'poster.jpg' }, <ConnectedPoster />);
  expect(poster.includes('poster.jpg')).toBe(isSeen);
  // Without a poster URL nothing is rendered, whichever of the four states applies.
  expect(render(state, <ConnectedPoster />)).toBe('');
  const bar = render(state, <ConnectedTopBar>Title</ConnectedTopBar>);
  expect(bar.includes('tk-top-bar--active')).toBe(isSeen);
});

test.each([
  ['at a position', { url: 'a.png', position: 'BOTTOM_RIGHT' }, 'tk-logo tk-logo--bottom-right'],
  ['without a position', { url: 'a.png', position: null }, 'tk-logo tk-logo--top-left'],
  ['without a URL', { alt: 'Channel' }, 'tk-logo tk-logo--top-left tk-logo--empty'],
])('a logo %s', (_, logo, classes) => {
  // Compares the whole attribute, so an additional class fails the test too.
  expect(render({ logo }, <ConnectedLogo />)).toContain(`class="${classes}"`);
});

test('a logo is requested in the size in which it is displayed', () => {
  // Joins its arguments with slashes, so the image source reveals each of them in order, starting
  // with "a.png".
  const transformUrl = (...parameters: unknown[]) => parameters.join('/');
  const markup = render(
    { logo: { url: 'a.png', width: 120 } },
    <ConnectedResizingLogo transformUrl={transformUrl} />,
  );
  expect(markup).toContain('src="a.png/0/0/true/false"');
});
