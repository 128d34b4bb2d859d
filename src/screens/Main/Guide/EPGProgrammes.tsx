import { memo, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TimeWindow } from '../../../cardkit/guideTime';
import { FocusableElement } from '../../../focus/FocusableElement';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { customisation } from '../../../foundation/customisation';
import { Styles } from '../../../foundation/theme/metrics';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { useStore } from '../../../lib/store/useStore';
import type { EpgChannelRow } from '../Section/useSectionData';
import { EPGEvent } from './EPGEvent';
import { EPGOfflineCard } from './EPGOfflineCard';
import { EPG_CHANNEL_HEIGHT, EPG_CONTAINER_WIDTH } from './layout';
import { pressProgramme } from './pressProgramme';
import { shownProgrammes } from './shownProgrammes';
import { getCardWidth, getVisibleTimeRange, type VisibleTimeRange } from './timeModel';

interface ProgrammeProps {
  channel: EpgChannelRow;
  programme: EpgProgramme;
  section: string;
  visibleTimeRange: VisibleTimeRange;
  forceFocus: boolean;
}

const { EPG_CHANNEL_NO_MESSAGE, EPG_CHANNEL_PROGRAMME } = FocusKeys;

function keyOf({ id: channelId }: EpgChannelRow, { id, endDate, placeholder }: EpgProgramme) {
  const name = placeholder ? `${EPG_CHANNEL_NO_MESSAGE}-${endDate}` : id;
  return `${EPG_CHANNEL_PROGRAMME}-${channelId}-${name}`;
}

/** What stands where nothing is known; faint as long as programmes are on their way. */
function Gap({ bucketId, children }: { bucketId: string; children: ReactNode }) {
  const isAwaited = useStore(
    (state) => ContentSelectors.getBucketById(state, bucketId)?.isFetchingNext,
  );
  return <View style={isAwaited ? styles.awaited : styles.gap}>{children}</View>;
}

function Programme(props: ProgrammeProps) {
  const { channel, programme, section, visibleTimeRange, forceFocus } = props;
  const { episode, live, placeholder, startDate } = programme;
  const [focused, setFocused] = useState(false);
  const insetInlineStart = Math.max(0, getCardWidth(0, startDate, visibleTimeRange));
  const card = (
    <FocusableElement
      focusKey={keyOf(channel, programme)}
      accessibilityLabel={episode}
      disabled={placeholder && !customisation().focusableEPGPlaceholder}
      disableZoom
      forceFocus={forceFocus}
      onFocusChange={setFocused}
      onEnterPress={() => pressProgramme(channel, programme, section)}
    >
      {() => (
        <EPGEvent
          {...programme}
          isLiveContent={live}
          isFocused={focused}
          visibleTimeRange={visibleTimeRange}
        />
      )}
    </FocusableElement>
  );
  return (
    // A short one grows over its neighbours.
    <View style={[styles.programme, { insetInlineStart, zIndex: focused ? 1 : 0 }]}>
      {placeholder ? <Gap bucketId={channel.bucketId}>{card}</Gap> : card}
    </View>
  );
}

interface Props {
  channel: EpgChannelRow;
  section: string;
  timeRange: TimeWindow;
  /** The first one takes the focus. */
  forceInitialFocus: boolean;
}

/** What a channel shows in two hours, each where its time stands in the row. */
export const EPGProgrammes = memo(function EPGProgrammes(props: Props) {
  const { channel, section, timeRange, forceInitialFocus } = props;
  const visibleTimeRange = getVisibleTimeRange(timeRange);
  const shown = shownProgrammes(channel.programmes, timeRange);
  return (
    // A group of their own: when others take their place, the focus stays here.
    <FocusContainer>
      <View style={styles.programmes}>
        {shown.map((programme, index) => (
          <Programme
            key={keyOf(channel, programme)}
            {...{ channel, programme, section, visibleTimeRange }}
            forceFocus={forceInitialFocus && index === 0}
          />
        ))}
        {shown.length === 0 && (
          <Gap bucketId={channel.bucketId}>
            <EPGOfflineCard focusKey={`${EPG_CHANNEL_NO_MESSAGE}-${channel.id}`} />
          </Gap>
        )}
      </View>
    </FocusContainer>
  );
});

const styles = StyleSheet.create({
  programmes: { width: EPG_CONTAINER_WIDTH, height: EPG_CHANNEL_HEIGHT, overflow: 'hidden' },
  programme: { position: 'absolute' },
  gap: { opacity: Styles.EPG_PLACEHOLDER_OPACITY },
  awaited: { opacity: 0.4 },
});
