import type { ComponentType } from 'react';
import { LazyComponent } from '../../components/LazyComponent';
import { restartIfPossible } from '../../platform/application';
import { FailedScreen } from './FailedScreen';

/**
 * Creates a screen whose code is loaded when the screen is first displayed. If loading fails twice,
 * restarts the client: an update may have removed the old files, or the browser may not request a
 * missing file again.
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
  return LazyComponent(loadOrRestart, {
    renderFailure: (retry) => <FailedScreen onRetry={retry} />,
  });
}
