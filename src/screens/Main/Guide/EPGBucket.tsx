import { memo, useDeferredValue, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { Styles } from '../../../foundation/theme/metrics';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { useStore } from '../../../lib/store/useStore';
import type { EpgChannelRow } from '../Section/useSectionData';
import { EPGChannel } from './EPGChannel';
import { EPGLoadMore } from './EPGLoadMore';
import { EPGTimebar } from './EPGTimebar';
import { EPGTimeSelector } from './EPGTimeSelector';
import type { EPGWindow } from './EPGWindow';
import { TimeSelectHandlerAction } from './layout';
import { getVisibleTimeRange } from './timeModel';
import { type EPGWindows, useEPGBucket } from './useEPGBucket';

interface Props {
  channel: EpgChannelRow;
  /** Index among all rows of the screen, including those that aren't channels. */
  index: number;
  section: string;
  windows: EPGWindows;
  /** Whether one of the row's programmes gets the focus when the row is rendered. */
  forceFocus: boolean;
  onRowFocusChange(index: number): void;
}

function MoreChannels({ channel, epgWindow }: { channel: EpgChannelRow; epgWindow: EPGWindow }) {
  const { bucketId, channelId, epgChannelNumber } = channel;
  const bucket = useStore((state) => ContentSelectors.getBucketById(state, bucketId));
  if (!bucket?.paging?.moreDataAvailable || bucket.isFetchingNext) return null;
  return (
    <EPGLoadMore
      focusKey={`${FocusKeys.EPG_LOAD_MORE}_${channelId}`}
      // Focus the button again when it reappears after a failed request.
      forceFocus={epgWindow.isAwaited(epgChannelNumber + 1)}
      onPress={() => epgWindow.handleEPGVerticalPagination(epgChannelNumber)}
    />
  );
}

/**
 * The row of one channel in the guide. The first row also has the time selector above it, and the last
 * one the button that loads more channels.
 */
export const EPGBucket = memo(function EPGBucket(props: Props) {
  const { channel, index, section, windows, forceFocus, onRowFocusChange } = props;
  const { epgChannelNumber, showHeader, showFooter } = channel;
  const { epgWindow, timeRange } = useEPGBucket(windows, section, channel);
  const visibleTimeRange = getVisibleTimeRange(timeRange);
  const [from, to] = visibleTimeRange;
  // Display the new times immediately, and render the programmes afterwards, which takes longer.
  const deferredTimeRange = useDeferredValue(timeRange);
  // Whether the row has had the focus. Programmes that are loaded later must not take the focus again.
  const hasBeenFocused = useRef(false);

  function handleFocusChange(hasFocus: boolean) {
    if (!hasFocus) return epgWindow.stopWaiting();
    hasBeenFocused.current = true;
    // Wait until the list has rendered the row. Otherwise, the list couldn't scroll to a new row that
    // gets the focus immediately.
    queueMicrotask(() => onRowFocusChange(index));
  }

  return (
    <FocusContainer onFocusChange={handleFocusChange}>
      {showHeader && (
        <View style={styles.header}>
          <FocusContainer focusKey={`${FocusKeys.EPG_CHANNEL}-${channel.id}_time-selector`}>
            <EPGTimeSelector
              visibleTimeRange={visibleTimeRange}
              handleFetchRequest={(direction) =>
                direction === TimeSelectHandlerAction.NEXT
                  ? epgWindow.moveForward
                  : epgWindow.moveBack
              }
              goToToday={epgWindow.getAndUpdateTimeRange}
            />
          </FocusContainer>
          <EPGTimebar from={from} to={to} />
        </View>
      )}
      <EPGChannel
        {...{ channel, section, epgWindow }}
        timeRange={deferredTimeRange}
        forceInitialFocus={
          !hasBeenFocused.current && (forceFocus || epgWindow.isAwaited(epgChannelNumber))
        }
      />
      {showFooter && (
        <View style={styles.footer}>
          <MoreChannels channel={channel} epgWindow={epgWindow} />
        </View>
      )}
    </FocusContainer>
  );
});

const styles = StyleSheet.create({
  header: { marginTop: Styles.PADDING_BIG },
  footer: { marginBottom: Styles.GUTTER_BIG },
});
