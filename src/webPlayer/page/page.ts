import './page.css';
import { noop } from '../../foundation/values';
import { isShortcutPressed } from '../engine/core/browser/shortcuts';
import { type ErrorType, ErrorTypes } from '../engine/core/constants';
import { EventTypes, type PlayerEvents } from '../engine/core/events';
import { Player } from '../engine/core/Player';
import { VelmoraAdvertisingPlugin } from '../engine/core/plugins/advertising/VelmoraAdvertisingPlugin';
import { addVelmoraSourceResolver } from '../engine/sourceResolver/addVelmoraSourceResolver';
import { createVelmoraSource } from '../engine/sourceResolver/createVelmoraSource';
import { cases, engines } from './choices';
import { listsFor } from './lists';
import { takeUpSession } from './session';

const asked = new URLSearchParams(location.search);

/** What the address asks for, else the first one. */
function chosenFrom<Choice>(choices: Record<string, Choice>, name: string): [string, Choice] {
  const entries = Object.entries(choices);
  const [first] = entries;
  if (!first) throw new Error(`There is nothing to choose for "${name}"`);
  return entries.find(([key]) => key === asked.get(name)) ?? first;
}

const [caseName, video] = chosenFrom(cases, 'case');
const [engineName, engine] = chosenFrom(engines, 'engine');

function linksTo(choices: Record<string, { name: string }>, name: string, chosen: string) {
  const group = document.createElement('div');
  for (const [key, choice] of Object.entries(choices)) {
    const link = document.createElement('a');
    link.textContent = choice.name;
    const query = { case: caseName, engine: engineName, [name]: key };
    link.href = `?${new URLSearchParams(query)}`;
    if (key === chosen) link.setAttribute('aria-current', 'true');
    group.append(link);
  }
  return group;
}

const status = document.querySelector('[role=status]');
function say(text: string) {
  if (status && status.textContent !== text) status.textContent = text;
}

const player = new Player('videoplayer', [
  addVelmoraSourceResolver(),
  engine.config ?? {},
  video.config ?? {},
  { debug: { enabled: true } },
]);

document
  .querySelector('nav')
  ?.append(
    linksTo(cases, 'case', caseName),
    linksTo(engines, 'engine', engineName),
    listsFor(player),
  );

function caption() {
  const advert = player.getPluginByType(VelmoraAdvertisingPlugin)?.getBreakStatus();
  if (!advert) return video.caption ?? '';
  return `Advertisement ${advert.breakClipIndex + 1} of ${advert.breakClipCount}`;
}

const reasons: Partial<Record<ErrorType, string>> = {
  [ErrorTypes.TOTAL_FAILURE]: 'This video cannot be played',
  [ErrorTypes.SOURCE_ERROR]: 'A part of this video did not arrive',
};

function explain({ type, message }: PlayerEvents['ERROR']) {
  if (type === ErrorTypes.AUTO_PLAY_FAILURE) return 'Press the space bar to play';
  return `${reasons[type] ?? 'Something went wrong'}: ${message}`;
}

const follow = (isPlaying: boolean) => document.body.classList.toggle('playing', isPlaying);

const WAIT = 'One moment…';

player.on(EventTypes.WAITING, () => say(WAIT));
player.on(EventTypes.PLAYING, () => {
  follow(true);
  say(caption());
});
player.on(EventTypes.PAUSE, () => {
  follow(false);
  say(caption());
});
player.on(EventTypes.TIME_UPDATE, () => {
  // What ended a video is still to be read.
  if (player.getIsPlaying()) say(caption());
});
player.on(EventTypes.ERROR, (error) => {
  follow(false);
  say(explain(error));
});

const toggle = () => void (player.getIsPaused() ? player.play().catch(noop) : player.pause());
const STEP = 10;
const keys: Record<string, () => void> = {
  ' ': toggle,
  ArrowLeft: () => void player.nudge(-STEP),
  ArrowRight: () => void player.nudge(STEP),
};

player.getRootElement().addEventListener('click', toggle);
document.addEventListener('keydown', (event) => {
  const [, act] = Object.entries(keys).find(([key]) => isShortcutPressed(event, { key })) ?? [];
  // Lists and buttons have a use of their own for them.
  if (!act || document.activeElement?.matches('select, button')) return;
  event.preventDefault();
  const isHeld = event.repeat && act === toggle;
  if (!isHeld) act();
});

async function start() {
  say(WAIT);
  // Without a session the platform refuses the video, and the player tells of that.
  await takeUpSession().catch(noop);
  const { id, isLive } = video;
  await player.load({ source: createVelmoraSource(id, { isLive, ...engine.streams }) }).catch(noop);
}
start();
