import { useEffect, useState } from 'react';
import { labels } from '../../config/fewTexts';
import { exit } from '../platform/application';
import { showDialog } from '../platform/dialog';
import { onUnclaimedBackKey } from '../platform/remote';
import { Home } from '../screens/Main/Home/Home';
import { startUp } from './startUp';

function askToExit() {
  showDialog({
    title: labels.exitConfirmation,
    buttons: [{ text: labels.ok, onPress: exit }, { text: labels.cancel }],
  });
  return true;
}

export function BaseApp() {
  const [isReady, setIsReady] = useState(false);

  useEffect(() => onUnclaimedBackKey(askToExit), []);
  useEffect(() => {
    startUp()
      .catch((error) => console.warn('Failed to start a session', error))
      .finally(() => setIsReady(true));
  }, []);

  return isReady ? <Home /> : null;
}
