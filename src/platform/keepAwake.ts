import { appState, onAppStateChange } from './appState';

let requestCount = 0;
let lock: Promise<WakeLockSentinel | undefined> | undefined;

async function requestLock(): Promise<WakeLockSentinel | undefined> {
  try {
    return await navigator.wakeLock.request('screen');
  } catch {
    // Ignore the error: the device may then turn off its screen, but playback continues.
    return undefined;
  }
}

function updateLock() {
  const isWanted = requestCount > 0 && appState() !== 'background';
  if (isWanted && !lock) lock = requestLock();
  if (!isWanted && lock) {
    lock.then((sentinel) => sentinel?.release());
    lock = undefined;
  }
}

onAppStateChange(updateLock);

/** Keeps the screen on while the client is visible, until the returned function is called. */
export function keepAwake(): () => void {
  let isActive = true;
  requestCount += 1;
  updateLock();
  return () => {
    if (isActive) requestCount -= 1;
    isActive = false;
    updateLock();
  };
}
