import type { ComponentType } from 'react';
import { LazyComponent } from '../../components/LazyComponent';
import { restartIfPossible } from '../../platform/application';
import { FailedScreen } from './FailedScreen';

/**
 * A screen that is loaded when it is first shown, and again when that fails. When it fails twice, only
 * the client's next start helps: some engines remember for good that a file was missing, and an update
 * takes the old ones away.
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
