import { StyleSheet, type ViewStyle } from 'react-native';
import { FlatListWebCompatible } from '../../../focus/FlatListWebCompatible';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { fadingOut } from '../../../foundation/theme/fadingOut';
import { Styles } from '../../../foundation/theme/metrics';
import { noop } from '../../../foundation/values';
import { EPGContentRow, formatStartTime } from './EPGContentRow';
import type { SidebarProgramme } from './sidebarProgramme';

const spokenTextOf = ({ startTime, title, description }: SidebarProgramme) =>
  [`${formatStartTime(startTime)}, ${title ?? ''}`, description].filter(Boolean).join('. ');

const renderRow = ({ item, focused }: { item: SidebarProgramme; focused?: boolean }) => (
  <EPGContentRow event={item} focused={focused} />
);

/** The programmes of the selected day in the guide beside a video. */
export const EPGContentList = ({ epgItems }: { epgItems: SidebarProgramme[] }) => (
  <FocusContainer focusKey={FocusKeys.EPG_OVERLAY_LIST}>
    <FlatListWebCompatible
      data={epgItems}
      renderItem={renderRow}
      // Use the index as the key, because a programme may be repeated on the same day.
      keyExtractor={(_, index) => String(index)}
      focusKeyItemType={FocusKeys.EPG_CARD}
      buildAccessibilityLabel={spokenTextOf}
      canPaginate={false}
      fetchNext={noop}
      disableZoom
      initialNumToRender={8}
      style={styles.list}
      contentContainerStyle={styles.rows}
      cardStyle={styles.row}
    />
  </FocusContainer>
);

/** Space around the rows for the glow of the focused image, in pixels. */
const GLOW = Styles.GUTTER;

const styles = StyleSheet.create({
  list: {
    flex: 1,
    marginHorizontal: -GLOW,
    overflow: 'hidden',
    mask: fadingOut(GLOW),
  } as ViewStyle,
  rows: { padding: GLOW },
  row: { flexDirection: 'column', marginBottom: Styles.GUTTER },
});
