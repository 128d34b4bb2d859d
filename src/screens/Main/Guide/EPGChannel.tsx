import { memo, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import type { TimeWindow } from '../../../cardkit/guideTime';
import { everySecond } from '../../../components/everySecond';
import { IconName } from '../../../components/icons/iconNames';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { Styles } from '../../../foundation/theme/metrics';
import { AccessTypes } from '../../../lib/store/content/vocabulary';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import type { EpgChannelRow } from '../Section/useSectionData';
import { EPGBoundaryLine } from './EPGBoundaryLine';
import { EPGChannelLogo } from './EPGChannelLogo';
import { EPGLiveIndicator } from './EPGLiveIndicator';
import { EPGProgrammes } from './EPGProgrammes';
import type { EPGWindow } from './EPGWindow';
import { EPG_CHANNEL_HEIGHT } from './layout';
import { getLiveIndicatorPosition, getVisibleTimeRange } from './timeModel';

/**
 * The line at the present time. All rows move their lines at the same time, so that they look like one.
 */
function NowLine({ timeRange }: { timeRange: TimeWindow }) {
  const position = useSyncExternalStore(everySecond, () =>
    getLiveIndicatorPosition(getVisibleTimeRange(timeRange)),
  );
  return position ? <EPGLiveIndicator liveIndicatorPosition={position} /> : null;
}

interface Props {
  channel: EpgChannelRow;
  section: string;
  timeRange: TimeWindow;
  epgWindow: EPGWindow;
  forceInitialFocus: boolean;
}

/** The logo and the programmes of a channel, with buttons for earlier and later hours at both ends. */
export const EPGChannel = memo(function EPGChannel(props: Props) {
  const { channel, section, timeRange, epgWindow, forceInitialFocus } = props;
  const { id, channelId, accessLevel, favourite = false } = channel;
  const [isBrokenImage, setIsBrokenImage] = useState(false);
  const isLocked = accessLevel === AccessTypes.DENIED;
  const handleError = () => setIsBrokenImage(true);
  // Create these elements outside the render function below, so that they aren't rendered again when
  // the focus enters or leaves the row.
  const nowLine = <NowLine timeRange={timeRange} />;
  const programmes = (
    <EPGProgrammes {...{ channel, section, timeRange, epgWindow, forceInitialFocus }} />
  );
  const backButton = (
    <EPGBoundaryLine
      icon={IconName.LEFT_ARROW}
      label={TRANSLATION_LABELS.EPG_GO_BACK}
      focusKey={`${FocusKeys.EPG_LEFT_BOUNDARY}_${channelId}`}
      showBoundary
      onEnterPress={() => epgWindow.isFetching || epgWindow.moveBack()}
    />
  );
  const forwardButton = (
    <EPGBoundaryLine
      icon={IconName.RIGHT_ARROW}
      label={TRANSLATION_LABELS.EPG_GO_FORWARD}
      focusKey={`${FocusKeys.EPG_RIGHT_BOUNDARY}_${channelId}`}
      showBoundary
      onEnterPress={() => epgWindow.isFetching || epgWindow.moveForward()}
    />
  );
  return (
    <FocusContainer focusKey={`${FocusKeys.EPG_CHANNEL}-${id}`} trackFocus>
      {(hasFocus) => (
        <View style={[styles.row, isLocked && styles.locked]}>
          {nowLine}
          <EPGChannelLogo
            focused={hasFocus}
            {...{ channel, handleError, isBrokenImage, isFavourite: favourite, isLocked }}
          />
          <View style={!hasFocus && styles.hidden}>{backButton}</View>
          {programmes}
          <View style={!hasFocus && styles.hidden}>{forwardButton}</View>
        </View>
      )}
    </FocusContainer>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', height: EPG_CHANNEL_HEIGHT },
  // Hide the buttons instead of making them transparent. Otherwise the up and down keys could focus
  // them from another row.
  hidden: { visibility: 'hidden' } as object,
  locked: { opacity: Styles.EPG_EVENT_OPACITY },
});
