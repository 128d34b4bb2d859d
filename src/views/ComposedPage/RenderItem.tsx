import { memo, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import { TabTitle } from '../../components/TabTitle';
import { FocusableElement } from '../../focus/FocusableElement';
import { FocusKeys } from '../../focus/focusKeys';
import { Styles } from '../../foundation/theme/metrics';
import type { Id } from '../../lib/store/content/model';
import type { Season } from './AdjacentSeasons';

export const getTabFocusKey = (currentSeasonId: Id, { seasonNumber }: Season) =>
  `${FocusKeys.COMPOSED_PAGE_PREFIX}${FocusKeys.TAB}-${currentSeasonId}-${seasonNumber}`;

interface Props {
  index: number;
  item: Season;
  /** Id of the season whose page is displayed. */
  seasonId: Id;
  onFocus(index: number): void;
  onEnterPress(season: Season): void;
  focusableRef?: Ref<View>;
}

/** The tab of a season. A press opens the season's page. */
export const RenderItem = memo(function RenderItem(props: Props) {
  const { index, item, seasonId, onFocus, onEnterPress, focusableRef } = props;
  const title = item.title ?? String(item.seasonNumber ?? index + 1);
  return (
    <View style={styles.tab}>
      <FocusableElement
        focusKey={getTabFocusKey(seasonId, item)}
        focusableRef={focusableRef}
        accessibilityLabel={title}
        onFocusChange={(focused) => focused && onFocus(index)}
        onEnterPress={() => onEnterPress(item)}
        disableZoom
      >
        {(focused) => (
          <TabTitle title={title} focused={focused} isActiveTab={item.id === seasonId} />
        )}
      </FocusableElement>
    </View>
  );
});

const styles = StyleSheet.create({ tab: { marginEnd: Styles.GUTTER } });
