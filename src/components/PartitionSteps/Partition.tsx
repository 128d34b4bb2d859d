import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { FocusableElement } from '../../focus/FocusableElement';
import { FocusKeys } from '../../focus/focusKeys';
import { $fade, $legible, fixedColors } from '../../foundation/theme/colors';
import { generateImageUrlWithDimension } from '../../foundation/theme/imageUrls';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { PartitionOption, PartitionType } from '../../lib/store/partitions/actions';
import { fetchMoreOptions } from '../../lib/store/partitions/paging';
import { useTranslate } from '../../localisation/context';
import { TTS_LABELS } from '../../localisation/labelKeys';
import { Picture } from '../../platform/Picture';
import { FocusIndicator } from '../cards/FocusIndicator';
import { Icon } from '../icons/Icon';
import { IconName } from '../icons/iconNames';
import { Text } from '../Text';

/** Tiles beside each other, or one line an option. */
export type PartitionMode = 'GRID' | 'COLUMN';

interface Look {
  mode: PartitionMode;
  /** Its type has logos. The place of one that is missing stays free. */
  hasLogo: boolean;
  isChosen: boolean;
  /** Whether a press changes anything. */
  canBeSelected: boolean;
  /** Others can be chosen beside it. */
  canSelectMultiple: boolean;
}

interface Props extends Look {
  type: PartitionType;
  option: PartitionOption;
  onPress(type: PartitionType, value: string): void;
  /** More options are asked for when the focus comes. */
  isNearEnd: boolean;
}

/** A tick; while the focus is on an option that can be added, the place for one. */
const Mark = ({ isChosen, isOffered }: { isChosen: boolean; isOffered: boolean }) => (
  <View style={[styles.mark, isOffered && styles.offered, isChosen && styles.ticked]}>
    {isChosen && (
      <Icon
        name={IconName.TICK}
        width={Styles.ICON_SIZE}
        height={Styles.ICON_SIZE}
        fill={fixedColors.BLACK_COLOR}
        viewBox="-1 -4 24 24"
      />
    )}
  </View>
);

function Tile({ option, focused, ...look }: Look & { option: PartitionOption; focused: boolean }) {
  const { displayName, selectionLogoUri, selectionHighlightColour } = option;
  const { mode, hasLogo, isChosen, canBeSelected, canSelectMultiple } = look;
  const { frame, logo, name } = looks[mode];
  const { PRIMARY_COLOR, WHITE_COLOR, BLACK_COLOR } = getTheme();
  const isLit = isChosen || (focused && canBeSelected);
  const highlight = selectionHighlightColour ?? PRIMARY_COLOR;
  // The focus alone does not look like a choice.
  const backgroundColor = isChosen ? highlight : $fade(highlight, 0.5);
  return (
    <View style={[frame, isLit && { backgroundColor }, !isChosen && !canBeSelected && styles.dim]}>
      {hasLogo && (
        <Picture
          source={generateImageUrlWithDimension(selectionLogoUri, logo.width, logo.height)}
          style={logo}
        />
      )}
      <Text
        numberOfLines={2}
        style={[
          name,
          hasLogo && mode === 'GRID' && styles.roomy,
          isLit && { color: $legible(backgroundColor, WHITE_COLOR, BLACK_COLOR) },
        ]}
      >
        {displayName}
      </Text>
      <Mark isChosen={isChosen} isOffered={focused && canBeSelected && canSelectMultiple} />
    </View>
  );
}

/** An option that the viewer can choose. */
export const Partition = memo(function Partition({ type, onPress, isNearEnd, ...tile }: Props) {
  const { translate } = useTranslate();
  const { value, displayName = '' } = tile.option;
  return (
    <FocusableElement
      focusKey={`${FocusKeys.PARTITIONS}-${value}`}
      accessibilityLabel={
        tile.isChosen ? translate(TTS_LABELS.TTS_SELECTED, { character: displayName }) : displayName
      }
      onEnterPress={() => onPress(type, value)}
      onFocusChange={(focused) => focused && isNearEnd && fetchMoreOptions(type.name)}
    >
      {(focused) => (
        <FocusIndicator focused={focused} disableZoom={tile.mode === 'COLUMN'}>
          <Tile {...tile} focused={focused} />
        </FocusIndicator>
      )}
    </FocusableElement>
  );
});

const SIZE = Styles.CARD_WIDTH_SMALLER;
const MARK = Styles.ICON_SIZE_XLARGE;

const LINE_HEIGHT = em(1.25);

const styles = StyleSheet.create({
  /** Room for two lines, so that all tiles are as high and their logos stand in line. */
  roomy: { minHeight: 2 * LINE_HEIGHT, lineHeight: LINE_HEIGHT },
  mark: {
    position: 'absolute',
    top: Styles.GUTTER_SMALL,
    insetInlineEnd: Styles.GUTTER_SMALL,
    alignItems: 'center',
    justifyContent: 'center',
    width: MARK,
    height: MARK,
    borderRadius: MARK / 2,
  },
  offered: { borderWidth: Styles.BORDER, borderColor: fixedColors.WHITE_COLOR },
  ticked: { backgroundColor: fixedColors.WHITE_COLOR },
  dim: { opacity: 0.5 },
});

const common = { backgroundColor: fixedColors.TAB_NAV_COLOR, borderRadius: Styles.BORDER_RADIUS };

const looks = {
  GRID: StyleSheet.create({
    frame: {
      ...common,
      alignItems: 'center',
      justifyContent: 'center',
      gap: Styles.GUTTER_SMALL,
      width: SIZE,
      minHeight: SIZE / 2,
      padding: Styles.GUTTER,
    },
    logo: { width: SIZE / 2, height: SIZE / 2 },
    name: { textAlign: 'center' },
  }),
  COLUMN: StyleSheet.create({
    frame: {
      ...common,
      flexDirection: 'row',
      alignItems: 'center',
      gap: Styles.GUTTER,
      height: 1.5 * MARK,
      paddingHorizontal: Styles.GUTTER,
    },
    logo: { width: MARK, height: MARK },
    name: { flex: 1 },
  }),
};
