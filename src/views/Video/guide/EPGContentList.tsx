import { StyleSheet, type ViewStyle } from 'react-native';
import { FlatListWebCompatible } from '../../../focus/FlatListWebCompatible';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { fadingOut } from '../../../foundation/theme/fadingOut';
import { Styles } from '../../../foundation/theme/metrics';
import { noop } from '../../../foundation/values';
import { EPGContentRow, getBeginning } from './EPGContentRow';
import type { SidebarProgramme } from './sidebarProgramme';

const spokenTextOf = ({ startTime, title, description }: SidebarProgramme) =>
  [`${getBeginning(startTime)}, ${title ?? ''}`, description].filter(Boolean).join('. ');

const renderRow = ({ item, focused }: { item: SidebarProgramme; focused?: boolean }) => (
  <EPGContentRow event={item} focused={focused} />
);

/** The programmes of a day, one below the other. */
export const EPGContentList = ({ epgItems }: { epgItems: SidebarProgramme[] }) => (
  <FocusContainer focusKey={FocusKeys.EPG_OVERLAY_LIST}>
    <FlatListWebCompatible
      data={epgItems}
      renderItem={renderRow}
      // A video may be repeated on the same day.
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

// The frame of the picture with the focus shines beyond it.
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
