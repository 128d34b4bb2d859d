import { memo, type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TimeWindow } from '../../../cardkit/guideTime';
import { useRetry } from '../../../components/useRetry';
import { cardLabelOf } from '../../../focus/cardLabel';
import { FocusableElement } from '../../../focus/FocusableElement';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { customisation } from '../../../foundation/customisation';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { EpgProgramme } from '../../../lib/store/content/model';
import { ContentSelectors } from '../../../lib/store/content/selectors';
import { useStore } from '../../../lib/store/useStore';
import { useTranslate } from '../../../localisation/context';
import { getLocalisedTime } from '../../../localisation/dates';
import {
  EPG_MENU_LABELS,
  ERROR_TITLE_LABELS,
  TRANSLATION_LABELS,
} from '../../../localisation/labelKeys';
import type { translate } from '../../../localisation/service';
import { FocusView } from '../../../platform/FocusView';
import { findControlByKey } from '../../../platform/focusEngine';
import type { EpgChannelRow } from '../Section/useSectionData';
import { CoveredNeighbour } from './CoveredNeighbour';
import { EPGEvent } from './EPGEvent';
import { EPGOfflineCard } from './EPGOfflineCard';
import type { EPGWindow } from './EPGWindow';
import { EPG_CHANNEL_HEIGHT, EPG_CONTAINER_WIDTH } from './layout';
import { pressProgramme } from './pressProgramme';
import { shownProgrammes } from './shownProgrammes';
import { getCardStart, getVisibleTimeRange, isLiveBroadcast } from './timeModel';
import { useIsOnAir } from './useIsOnAir';

interface ProgrammeProps {
  channel: EpgChannelRow;
  programme: EpgProgramme;
  /** All programmes that are visible in the row. */
  shown: EpgProgramme[];
  section: string;
  timeRange: TimeWindow;
  epgWindow: EPGWindow;
  forceFocus: boolean;
}

const { EPG_CHANNEL_NO_MESSAGE, EPG_CHANNEL_PROGRAMME } = FocusKeys;

function keyOf({ id: channelId }: EpgChannelRow, { id, endDate, placeholder }: EpgProgramme) {
  const name = placeholder ? `${EPG_CHANNEL_NO_MESSAGE}-${endDate}` : id;
  return `${EPG_CHANNEL_PROGRAMME}-${channelId}-${name}`;
}

const isFocusable = ({ placeholder }: EpgProgramme) =>
  !placeholder || Boolean(customisation().focusableEPGPlaceholder);

interface GapProps {
  channel: EpgChannelRow;
  /** The window of the guide. */
  timeRange: TimeWindow;
  /** The placeholder that fills the gap. Undefined if the whole row is empty. */
  filler?: EpgProgramme;
  epgWindow: EPGWindow;
  /** Renders the card with the key of a text that says why there are no programmes. */
  children(label: string): ReactNode;
}

/**
 * A part of a row without programmes, which is dimmed while they load. Programmes that failed to load are requested
 * again.
 */
function Gap({ channel, timeRange, filler, epgWindow, children }: GapProps) {
  const { bucketId, channelId = 0 } = channel;
  const from = Math.max(timeRange.fromTs, filler?.startDate ?? 0);
  const to = Math.min(timeRange.toTs, filler?.endDate ?? timeRange.toTs);
  const missing = useStore((state) =>
    ContentSelectors.getBucketById(state, bucketId)?.missing?.find(
      ({ part }) => part.channels.includes(channelId) && part.from < to && part.to > from,
    ),
  );
  const { hasFailed = false, isFetching = false } = missing ?? {};
  useRetry({ isMissing: hasFailed, isFetching }, epgWindow.retry);
  return (
    <View style={styles.ground}>
      <View style={isFetching ? styles.loading : styles.gap}>
        {children(
          hasFailed
            ? ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE
            : TRANSLATION_LABELS.NO_PROGRAMME_GUIDE,
        )}
      </View>
    </View>
  );
}

/** Returns the spoken label of a programme. It adds the time and the channel, which only the position shows. */
function labelOf(channel: EpgChannelRow, programme: EpgProgramme, translated: typeof translate) {
  const { episode, startDate } = programme;
  if (!episode) return undefined;
  const isLive = isLiveBroadcast(programme);
  const parts = [
    episode,
    getLocalisedTime(startDate),
    isLive && translated(EPG_MENU_LABELS.LIVE),
    cardLabelOf(channel, translated),
  ];
  return parts.filter(Boolean).join(', ');
}

function Programme(props: ProgrammeProps) {
  const { channel, programme, shown, section, timeRange, epgWindow, forceFocus } = props;
  const { live, placeholder, startDate, endDate } = programme;
  const { translate } = useTranslate();
  const [focused, setFocused] = useState(false);
  const handleFocusChange = (hasFocus: boolean) => {
    setFocused(hasFocus);
    if (hasFocus) epgWindow.followFocus(programme, shown.filter(isFocusable));
  };
  // Render again when the programme starts and ends: the label says whether it is live.
  useIsOnAir(startDate, endDate);
  const visibleTimeRange = getVisibleTimeRange(timeRange);
  const insetInlineStart = getCardStart(startDate, visibleTimeRange);
  const card = (label?: string) => (
    <FocusableElement
      focusKey={keyOf(channel, programme)}
      accessibilityLabel={labelOf(channel, programme, translate)}
      disabled={!isFocusable(programme)}
      disableZoom
      forceFocus={forceFocus}
      onFocusChange={handleFocusChange}
      onEnterPress={() => pressProgramme(channel, programme, section)}
    >
      {() => (
        <EPGEvent
          {...programme}
          isLiveContent={live}
          isFocused={focused}
          label={label}
          visibleTimeRange={visibleTimeRange}
        />
      )}
    </FocusableElement>
  );
  return (
    // A short programme grows over its neighbours while it has the focus.
    <View style={[styles.programme, { insetInlineStart, zIndex: focused ? 1 : 0 }]}>
      {focused && <CoveredNeighbour {...{ programme, shown, visibleTimeRange }} />}
      {placeholder ? (
        <Gap {...{ channel, timeRange, epgWindow }} filler={programme}>
          {card}
        </Gap>
      ) : (
        card()
      )}
    </View>
  );
}

interface Props {
  channel: EpgChannelRow;
  section: string;
  timeRange: TimeWindow;
  epgWindow: EPGWindow;
  /**
   * Whether a programme takes the focus: the first one or, in a channel that the viewer has requested, the one that
   * Up and Down lead to.
   */
  forceInitialFocus: boolean;
}

/** The programmes of a channel in the window of the guide, each at the position of its time. */
export const EPGProgrammes = memo(function EPGProgrammes(props: Props) {
  const { channel, section, timeRange, epgWindow, forceInitialFocus } = props;
  const shown = shownProgrammes(channel.programmes, timeRange);
  const findInColumn = () => epgWindow.findInColumn(shown.filter(isFocusable));
  const findControl = () => {
    const programme = findInColumn();
    return programme && findControlByKey(keyOf(channel, programme));
  };
  const isAwaited = epgWindow.isAwaited(channel.epgChannelNumber);
  const initialProgramme = (isAwaited && findInColumn()) || shown[0];
  return (
    // Keep the focus in this group when the programmes of other hours replace the focused one.
    <FocusContainer>
      <FocusView style={styles.programmes} getReturnTarget={findControl}>
        {shown.map((programme) => (
          <Programme
            key={keyOf(channel, programme)}
            {...{ channel, programme, shown, section, timeRange, epgWindow }}
            forceFocus={forceInitialFocus && programme === initialProgramme}
          />
        ))}
        {shown.length === 0 && (
          <Gap {...{ channel, timeRange, epgWindow }}>
            {(label) => (
              <EPGOfflineCard focusKey={`${EPG_CHANNEL_NO_MESSAGE}-${channel.id}`} label={label} />
            )}
          </Gap>
        )}
      </FocusView>
    </FocusContainer>
  );
});

const styles = StyleSheet.create({
  programmes: { width: EPG_CONTAINER_WIDTH, height: EPG_CHANNEL_HEIGHT, overflow: 'hidden' },
  programme: { position: 'absolute' },
  // Opaque, since a focused short programme covers its neighbours.
  ground: { backgroundColor: getTheme().BACKGROUND_COLOR },
  gap: { opacity: Styles.EPG_PLACEHOLDER_OPACITY },
  loading: { opacity: 0.4 },
});
