import type { RefObject } from 'react';
import { isAndroidtv, isWebBased } from '../platform/detection';
import type { ListHandle, ScrollFailure } from '../platform/List';

interface Options {
  ref: RefObject<ListHandle | null>;
  dataLength: number;
  /**
   * List to which the returned handler adds its timers. The component has to clear them when it is
   * unmounted.
   */
  timeoutIds: ReturnType<typeof setTimeout>[];
  /** Number of columns, if the list displays a grid. */
  breakpoint?: number;
  getOffset?: (offset: number) => number | undefined;
  viewPosition?: number;
}

/**
 * Delay between scrolling to the estimated position of an entry and scrolling to the entry itself. In
 * the meantime, the list renders the entries at the estimated position.
 */
const RETRY_DELAY_MS = 100;

/**
 * Returns a handler for lists that can't scroll to an entry because its position isn't known yet. The
 * handler scrolls to the estimated position first, and then to the entry itself.
 */
export function handleScrollToIndexFailed(options: Options) {
  const { ref, dataLength, timeoutIds, breakpoint = 1, getOffset, viewPosition } = options;
  return ({ index, averageItemLength }: ScrollFailure) => {
    if (!isWebBased && !isAndroidtv()) return;
    const offset = averageItemLength * index;
    ref.current?.scrollToOffset({ offset: getOffset?.(offset) ?? offset });
    const retry = () => {
      if (index < 0 || index >= dataLength) return;
      ref.current?.scrollToIndex({ index: Math.floor(index / breakpoint), viewPosition });
    };
    timeoutIds.push(setTimeout(retry, RETRY_DELAY_MS));
  };
}
