import type { ComponentType } from 'react';
import { LazyComponent } from '../../components/LazyComponent';
import { restartIfPossible } from '../../platform/application';
import { FailedScreen } from './FailedScreen';

/**
 * Creates a screen whose code is loaded when the screen is first displayed. If loading fails twice,
 * restarts the client. Otherwise, further attempts may fail as well: some browsers remember that a file
 * was missing, and an update of the client removes the old files.
 */
export function lazyScreen<Props extends object>(load: () => Promise<ComponentType<Props>>) {
  let failures = 0;
  const loadOrRestart = async () => {
    try {
      return { default: await load() };
    } catch (error) {
      failures += 1;
      if (failures > 1) restartIfPossible();
      throw error;
    }
  };
  return LazyComponent(loadOrRestart, (retry) => <FailedScreen onRetry={retry} />);
}
