import type { RefObject } from 'react';
import { isAndroidtv, isWebBased } from '../platform/detection';
import type { ListHandle, ScrollFailure } from '../platform/List';

interface Options {
  ref: RefObject<ListHandle | null>;
  dataLength: number;
  /** The timers that run; whoever owns the list ends them with it. */
  timeoutIds: ReturnType<typeof setTimeout>[];
  /** How many entries stand in one line. */
  breakpoint?: number;
  getOffset?: (offset: number) => number | undefined;
  viewPosition?: number;
}

/** What came into reach is drawn by then. */
const RETRY_DELAY = 100;

/**
 * For a list that was sent to an entry which was never near: goes about as far as the entry must be,
 * and from there to the entry itself.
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
    timeoutIds.push(setTimeout(retry, RETRY_DELAY));
  };
}
