import { memo, type ReactNode, useRef, useState } from 'react';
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
import { elementOf, findControlByKey } from '../../../platform/focusEngine';
import type { EpgChannelRow } from '../Section/useSectionData';
import { CoveredNeighbour } from './CoveredNeighbour';
import { EPGEvent } from './EPGEvent';
import { EPGOfflineCard } from './EPGOfflineCard';
import type { EPGWindow } from './EPGWindow';
import { EPG_CHANNEL_HEIGHT, EPG_CONTAINER_WIDTH } from './layout';
import { pressProgramme } from './pressProgramme';
import { getCardStart, getVisibleTimeRange, isLiveBroadcast } from './timeModel';
import { useIsOnAir } from './useIsOnAir';
import { getVisibleProgrammes } from './visibleProgrammes';

interface ProgrammeProps {
  channel: EpgChannelRow;
  programme: EpgProgramme;
  /** All programmes that are visible in the row. */
  visibleProgrammes: EpgProgramme[];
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
  /** The period that the guide displays. */
  timeRange: TimeWindow;
  /** The placeholder in the list of programmes. Undefined if the row has no programmes. */
  placeholder?: EpgProgramme;
  epgWindow: EPGWindow;
  /**
   * Renders the card. `label` is the label key of the text that explains why there are no programmes.
   */
  children(label: string): ReactNode;
}

/**
 * A gap in a channel's row of the guide. It is dimmed while its programmes are loading. Failed requests
 * are retried automatically.
 */
function Gap({ channel, timeRange, placeholder, epgWindow, children }: GapProps) {
  const { bucketId, channelId = 0 } = channel;
  const from = Math.max(timeRange.fromTs, placeholder?.startDate ?? 0);
  const to = Math.min(timeRange.toTs, placeholder?.endDate ?? timeRange.toTs);
  const missingPart = useStore((state) =>
    ContentSelectors.getBucketById(state, bucketId)?.missing?.find(
      ({ part }) => part.channels.includes(channelId) && part.from < to && part.to > from,
    ),
  );
  const { hasFailed = false, isFetching = false } = missingPart ?? {};
  useRetry({ isMissing: hasFailed, isFetching }, epgWindow.retry);
  return (
    <View style={styles.opaque}>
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

/**
 * Returns the text for screen readers. Includes the time and the channel, which sighted viewers see
 * from the position of the card.
 */
function getAccessibilityLabel(
  channel: EpgChannelRow,
  programme: EpgProgramme,
  translated: typeof translate,
) {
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
  const { channel, programme, visibleProgrammes, section, timeRange, epgWindow, forceFocus } =
    props;
  const { live, placeholder, startDate, endDate } = programme;
  const { translate } = useTranslate();
  const [focused, setFocused] = useState(false);
  const handleFocusChange = (hasFocus: boolean) => {
    setFocused(hasFocus);
    if (hasFocus) epgWindow.handleProgrammeFocus(programme, visibleProgrammes.filter(isFocusable));
  };
  // Render again when the programme ends, so that its text for screen readers no longer says that it is
  // live.
  useIsOnAir(startDate, endDate);
  const visibleTimeRange = getVisibleTimeRange(timeRange);
  const insetInlineStart = getCardStart(startDate, visibleTimeRange);
  const card = (label?: string) => (
    <FocusableElement
      focusKey={keyOf(channel, programme)}
      accessibilityLabel={getAccessibilityLabel(channel, programme, translate)}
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
    // Place the focused card in front of the others: if its programme is short, the card becomes wider
    // and covers a part of the next or the previous one.
    <View style={[styles.programme, { insetInlineStart, zIndex: focused ? 1 : 0 }]}>
      {focused && <CoveredNeighbour {...{ programme, visibleProgrammes, visibleTimeRange }} />}
      {placeholder ? (
        <Gap {...{ channel, timeRange, epgWindow }} placeholder={programme}>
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
  /** Whether one of the programmes gets the focus when the row is rendered. */
  forceInitialFocus: boolean;
}

/** The visible programmes of a channel, each at the position of its time. */
export const EPGProgrammes = memo(function EPGProgrammes(props: Props) {
  const { channel, section, timeRange, epgWindow, forceInitialFocus } = props;
  const visibleProgrammes = getVisibleProgrammes(channel.programmes, timeRange);
  const findProgrammeToFocus = () =>
    epgWindow.findProgrammeToFocus(visibleProgrammes.filter(isFocusable));
  const group = useRef<View>(null);
  const findControl = () => {
    const programme = findProgrammeToFocus();
    // Search only this row: another guide on the page may contain the same channel.
    return programme && findControlByKey(keyOf(channel, programme), elementOf(group.current));
  };
  const isAwaited = epgWindow.isAwaited(channel.epgChannelNumber);
  // If the viewer has just loaded this channel with the button below the guide, focus the programme to
  // which the down key would lead.
  const initialProgramme = (isAwaited && findProgrammeToFocus()) || visibleProgrammes[0];
  return (
    // Keep the focus in this group when the programmes of other hours replace the focused one.
    <FocusContainer>
      <FocusView ref={group} style={styles.programmes} getReturnTarget={findControl}>
        {visibleProgrammes.map((programme) => (
          <Programme
            key={keyOf(channel, programme)}
            {...{ channel, programme, visibleProgrammes, section, timeRange, epgWindow }}
            forceFocus={forceInitialFocus && programme === initialProgramme}
          />
        ))}
        {visibleProgrammes.length === 0 && (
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
  // Make the card opaque, because it can cover its neighbours while it has the focus.
  opaque: { backgroundColor: getTheme().BACKGROUND_COLOR },
  gap: { opacity: Styles.EPG_PLACEHOLDER_OPACITY },
  loading: { opacity: 0.4 },
});
