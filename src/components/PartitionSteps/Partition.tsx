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

/** Whether the options are displayed as tiles in a grid or as lines in one column. */
export type PartitionMode = 'GRID' | 'COLUMN';

interface Look {
  mode: PartitionMode;
  /**
   * Whether any option of this type has a logo. Options without a logo then get an empty space of the
   * same size.
   */
  hasLogo: boolean;
  isChosen: boolean;
  /** Whether a press on the option has an effect. */
  canBeSelected: boolean;
  /** Whether other options of the same type can be selected as well. */
  canSelectMultiple: boolean;
}

interface Props extends Look {
  type: PartitionType;
  option: PartitionOption;
  onPress(type: PartitionType, value: string): void;
  /**
   * Whether the option is near the end of the list, so that more options are loaded when it gets the
   * focus.
   */
  isNearEnd: boolean;
}

/**
 * The mark on an option: a tick if the option is selected, or an empty circle if a press adds it to the
 * selection.
 */
const CheckMark = ({ isChosen, isSelectable }: { isChosen: boolean; isSelectable: boolean }) => (
  <View style={[styles.mark, isSelectable && styles.selectable, isChosen && styles.ticked]}>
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
  const isHighlighted = isChosen || (focused && canBeSelected);
  const highlight = selectionHighlightColour ?? PRIMARY_COLOR;
  // Use a paler colour for an option that only has the focus, so that it doesn't look selected.
  const backgroundColor = isChosen ? highlight : $fade(highlight, 0.5);
  return (
    <View
      style={[
        frame,
        isHighlighted && { backgroundColor },
        !isChosen && !canBeSelected && styles.dim,
      ]}
    >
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
          isHighlighted && { color: $legible(backgroundColor, WHITE_COLOR, BLACK_COLOR) },
        ]}
      >
        {displayName}
      </Text>
      <CheckMark isChosen={isChosen} isSelectable={focused && canBeSelected && canSelectMultiple} />
    </View>
  );
}

/** An option that the viewer can select, such as a favourite team. */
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

const TILE_SIZE = Styles.CARD_WIDTH_SMALLER;
const CHECK_MARK_SIZE = Styles.ICON_SIZE_XLARGE;

const LINE_HEIGHT = em(1.25);

const styles = StyleSheet.create({
  /**
   * Reserve space for two lines of text, so that all tiles have the same height and their logos are
   * aligned.
   */
  roomy: { minHeight: 2 * LINE_HEIGHT, lineHeight: LINE_HEIGHT },
  mark: {
    position: 'absolute',
    top: Styles.GUTTER_SMALL,
    insetInlineEnd: Styles.GUTTER_SMALL,
    alignItems: 'center',
    justifyContent: 'center',
    width: CHECK_MARK_SIZE,
    height: CHECK_MARK_SIZE,
    borderRadius: CHECK_MARK_SIZE / 2,
  },
  selectable: { borderWidth: Styles.BORDER, borderColor: fixedColors.WHITE_COLOR },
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
      width: TILE_SIZE,
      minHeight: TILE_SIZE / 2,
      padding: Styles.GUTTER,
    },
    logo: { width: TILE_SIZE / 2, height: TILE_SIZE / 2 },
    name: { textAlign: 'center' },
  }),
  COLUMN: StyleSheet.create({
    frame: {
      ...common,
      flexDirection: 'row',
      alignItems: 'center',
      gap: Styles.GUTTER,
      height: 1.5 * CHECK_MARK_SIZE,
      paddingHorizontal: Styles.GUTTER,
    },
    logo: { width: CHECK_MARK_SIZE, height: CHECK_MARK_SIZE },
    name: { flex: 1 },
  }),
};
