import type { ReactNode } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { PlayerContext, type PlayerContextValue } from '../context/PlayerContext';
import { INITIAL_STATE, type PlayerUiState } from '../context/state';
import { ConnectedLogo } from './Logo';
import { ConnectedPoster } from './Poster';
import { ConnectedResizingLogo } from './ResizingLogo';
import { ConnectedTopBar } from './TopBar';

function draw(state: Partial<PlayerUiState>, drawn: ReactNode) {
  const context = { state: { ...INITIAL_STATE, ...state } } as PlayerContextValue;
  return renderToStaticMarkup(<PlayerContext value={context}>{drawn}</PlayerContext>);
}

test.each([
  ['before it begins', {}, true],
  ['not while it plays', { hasPlayed: true }, false],
  ['after its end', { hasPlayed: true, hasEnded: true }, true],
  ['while it plays elsewhere', { hasPlayed: true, isCasting: true }, true],
])('a poster and the bar above stand for a video %s', (_, state, isSeen) => {
  const poster = draw({ ...state, posterUrl: 'poster.jpg' }, <ConnectedPoster />);
  expect(poster.includes('poster.jpg')).toBe(isSeen);
  expect(draw(state, <ConnectedPoster />)).toBe('');
  const bar = draw(state, <ConnectedTopBar>Title</ConnectedTopBar>);
  expect(bar.includes('tk-top-bar--active')).toBe(isSeen);
});

test.each([
  ['at its place', { url: 'a.png', position: 'BOTTOM_RIGHT' }, 'tk-logo tk-logo--bottom-right'],
  ['where it has none', { url: 'a.png', position: null }, 'tk-logo tk-logo--top-left'],
  ['that is missing', { alt: 'Channel' }, 'tk-logo tk-logo--top-left tk-logo--empty'],
])('a logo %s', (_, logo, classes) => {
  expect(draw({ logo }, <ConnectedLogo />)).toContain(`class="${classes}"`);
});

test('a logo is asked for in the size in which it is seen', () => {
  const transformUrl = (...given: unknown[]) => given.join('/');
  const drawn = draw(
    { logo: { url: 'a.png', width: 120 } },
    <ConnectedResizingLogo transformUrl={transformUrl} />,
  );
  expect(drawn).toContain('src="a.png/0/0/true/false"');
});
