import { useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useRetry } from '../../components/useRetry';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusGuide, useFocusGuideDestinationRef } from '../../focus/FocusGuide';
import { Styles } from '../../foundation/theme/metrics';
import type { Id } from '../../lib/store/content/model';
import { SlidingRow } from '../../platform/SlidingRow';
import { useKitTheme } from '../../uikit/theme';
import { openSeason } from '../Video/openItem';
import { AdjacentSeasons, type Season } from './AdjacentSeasons';
import { getTabFocusKey, RenderItem } from './RenderItem';
import { TABS_HEIGHT } from './tvKitTheme';

interface Props {
  seriesId: Id;
  currentSeason: Season;
}

function Tabs({ seriesId, currentSeason }: Props) {
  const [adjacent] = useState(() => new AdjacentSeasons(seriesId, currentSeason));
  const { seasons, ...more } = useSyncExternalStore(adjacent.subscribe, () => adjacent.snapshot);
  useRetry(more, adjacent.retry);
  const { ref, destinations } = useFocusGuideDestinationRef();
  const { gutter } = useKitTheme();
  const { id } = currentSeason;
  return (
    <View style={[styles.tabs, { marginStart: -gutter }]}>
      <FocusGuide isEnabledForAndroid destinations={destinations}>
        <FocusContainer preferredChildFocusKey={getTabFocusKey(id, currentSeason)}>
          <SlidingRow
            position={0.2}
            first={seasons.findIndex((season) => season.id === id)}
            contentContainerStyle={{
              paddingStart: gutter - Styles.PADDING_SMALL,
              paddingEnd: gutter / 2,
            }}
          >
            {seasons.map((season, index) => (
              <RenderItem
                key={season.id}
                index={index}
                item={season}
                seasonId={id}
                onFocus={adjacent.handleFocus}
                onEnterPress={openSeason}
                focusableRef={season.id === id ? ref : undefined}
              />
            ))}
          </SlidingRow>
        </FocusContainer>
      </FocusGuide>
    </View>
  );
}

/** Tabs with the seasons of a series. The row is as wide as the screen. */
export const ComposedTabs = (props: Props) => (
  <Tabs key={`${props.seriesId}-${props.currentSeason.id}`} {...props} />
);

const styles = StyleSheet.create({
  tabs: { width: Styles.DEVICE_WIDTH, height: TABS_HEIGHT },
});
