/*
 * Checks small controls by rendering them to static markup and comparing their text, their
 * outermost classes or their number of buttons. Effects don't run in this kind of rendering, so
 * only the first output for the given properties is tested. Rows without an expected value
 * describe controls that render nothing.
 */
import type { ElementType } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, test } from 'vitest';
import { CastStates } from '../../engine/core/constants';
import { ChromecastIcon, VolumeIcon } from '../icons/choosers';
import { AirPlayButton } from './AirPlayButton';
import { ControlBarSection } from './ControlBarSection';
import { Live } from './Live';
import { Modal } from './Modal';
import { Nudge } from './Nudge';
import { PictureInPictureButton } from './PictureInPictureButton';
import { PlayPause } from './PlayPause';
import { Time } from './Time';
import { VodAnnotations } from './VodAnnotations';

const HOUR = 3600;

// The duration decides the format of both times: 3599 seconds give "59:59", while 3600 seconds add
// hours even to a position of 5 seconds. The delimiter "$&" has a special meaning in replacement
// strings and must still appear unchanged.
test.each([
  ['minutes and seconds', { currentTime: 5, duration: HOUR - 1 }, '0:05 / 59:59'],
  ['hours in both times', { currentTime: 5, duration: HOUR }, '0:00:05 / 1:00:00'],
  ['a custom pattern', { labelPattern: '%DURATION% %DELIMITER%', delimiter: '$&' }, '0:09 $&'],
  [
    'each placeholder replaced once',
    { labelPattern: '%DURATION%, %DURATION%' },
    '0:09, %DURATION%',
  ],
  ['no text for live streams', { live: true }, undefined],
])('the time label has %s', (_, props, label) => {
  // The row's properties come last, so they override the position 1 and the duration 9. Rows
  // without times display "0:09" as the duration.
  const markup = renderToStaticMarkup(<Time currentTime={1} duration={9} {...props} />);
  // React escapes "&" in text, so the expected label needs the same escaping.
  expect(markup).toBe(
    label ? `<div class="tk-time-label">${label.replace('&', '&amp;')}</div>` : '',
  );
});

// An ended player keeps the playing class, and gets the ended class only if the restart icon is
// requested. For the volume icon, muting wins over a volume of 1, and a volume of 0 looks the same
// as muted.
test.each<[ElementType, props: object, classes?: string]>([
  [PlayPause, { paused: true }, 'tk-play-pause tk-paused'],
  [PlayPause, { hasEnded: true }, 'tk-play-pause tk-playing'],
  [
    PlayPause,
    { hasEnded: true, showRestartIconOnEnded: true, className: 'own' },
    'tk-play-pause own tk-playing tk-ended',
  ],
  [Live, {}],
  [Live, { live: true, disableSeek: true }, 'tk-live-label tk-control tk-live-label--no-seek'],
  [ControlBarSection, { position: 0 }, 'tk-control-bar__section tk-control-bar__section--main'],
  [ControlBarSection, { position: 3 }, 'tk-control-bar__section'],
  [Nudge, { time: 0 }],
  [PictureInPictureButton, {}],
  [AirPlayButton, { show: true }],
  [Modal, { isActive: false, title: 'Title' }],
  [VolumeIcon, { muted: true, volume: 1 }, 'tk-icon tk-icon__volume tk-icon__volume--muted'],
  [VolumeIcon, { volume: 0 }, 'tk-icon tk-icon__volume tk-icon__volume--muted'],
  [VolumeIcon, { volume: 0.25 }, 'tk-icon tk-icon__volume tk-icon__volume--mid'],
  [VolumeIcon, { volume: 0.75 }, 'tk-icon tk-icon__volume tk-icon__volume--high'],
  [ChromecastIcon, {}, 'tk-icon tk-icon--cast-disconnected'],
  [ChromecastIcon, { castState: CastStates.CONNECTED, className: 'own' }, 'own'],
])('the classes of %o depend on its properties: %o', (Control, props, classes) => {
  // Read the classes of the outermost element. They are undefined if nothing is rendered.
  const [, markup] = /class="([^"]*)"/.exec(renderToStaticMarkup(<Control {...props} />)) ?? [];
  // This compares the whole attribute, so the order of the classes matters too.
  expect(markup).toBe(classes);
});

test('chapters that begin after the end of the film are left out', () => {
  // With a duration of 90, the chapters at 0 and 60 remain. The one at exactly 90 is dropped as
  // well, because a chapter must start before the end.
  const annotations = [0, 60, 90, 95].map((start) => ({ start, label: '', thumbnailUrl: '' }));
  const markup = renderToStaticMarkup(<VodAnnotations annotations={annotations} duration={90} />);
  // Each chapter is one button, so counting the opening tags counts the chapters.
  expect(markup.match(/<button/g)).toHaveLength(2);
});
