import { appState, onAppStateChange } from './appState';

let wishes = 0;
let lock: Promise<WakeLockSentinel | undefined> | undefined;

async function request(): Promise<WakeLockSentinel | undefined> {
  try {
    return await navigator.wakeLock.request('screen');
  } catch {
    // A set that refuses goes dark by its own rules; playback does not depend on it.
    return undefined;
  }
}

function follow() {
  const wanted = wishes > 0 && appState() !== 'background';
  if (wanted && !lock) lock = request();
  if (!wanted && lock) {
    lock.then((sentinel) => sentinel?.release());
    lock = undefined;
  }
}

onAppStateChange(follow);

/** Keeps the screen on until the returned function is called. */
export function keepAwake(): () => void {
  let isHeld = true;
  wishes += 1;
  follow();
  return () => {
    if (isHeld) wishes -= 1;
    isHeld = false;
    follow();
  };
}
