import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { FlatListWebCompatible } from '../../focus/FlatListWebCompatible';
import { FocusKeys } from '../../focus/focusKeys';
import { Styles } from '../../foundation/theme/metrics';
import { noop } from '../../foundation/values';
import type { PartitionOption, PartitionType } from '../../lib/store/partitions/actions';
import { Loader } from '../Loader';
import { Partition, type PartitionMode } from './Partition';
import { PartitionTypeTab } from './PartitionTypeTab';
import {
  allowsMultiple,
  getSelected,
  type SelectionChanges,
  type SelectionRules,
  toggleOption,
} from './rules';

interface Props {
  mode: PartitionMode;
  /** Number of tiles in each row of the grid. */
  columns: number;
  /** The partition type whose options are displayed. Undefined if the viewer has closed its tab. */
  type?: PartitionType;
  /**
   * Partition types that are displayed as tabs. The options of `type` are displayed below its tab.
   * Without `tabs`, the list contains the options of `type` alone.
   */
  tabs?: PartitionType[];
  changes: SelectionChanges;
  rules: SelectionRules;
  isFetchingOptions: boolean;
  onPress(type: PartitionType, value: string): void;
  onPressTab(index: number): void;
}

interface Line {
  id: string;
  partition: PartitionType;
  /** The option on this line, or undefined if the line is the tab of a partition type. */
  option?: PartitionOption;
  /** Index of the option in `partition`, or of the tab in `tabs`. */
  index: number;
}

/**
 * Number of options at the end of the list. When one of them gets the focus, the next page of options
 * is requested.
 */
const FETCH_MARGIN = 5;

const getLines = (type: PartitionType): Line[] =>
  type.options.items.map((option, index) => ({
    id: `${type.name}/${option.value}`,
    partition: type,
    option,
    index,
  }));

/**
 * The options of a partition type, such as all teams. Only options near the visible area are rendered.
 */
export function PartitionList(props: Props) {
  const { mode, columns, type, tabs, changes, rules, isFetchingOptions, onPress, onPressTab } =
    props;
  const lines = useMemo(() => {
    if (!tabs) return type ? getLines(type) : [];
    return tabs.flatMap((tab, index) => [
      { id: tab.name, partition: tab, index },
      ...(tab === type ? getLines(tab) : []),
    ]);
  }, [tabs, type]);
  const chosen = type ? getSelected(type, changes) : [];
  const hasLogos = type?.options.items.some(({ selectionLogoUri }) => selectionLogoUri) ?? false;
  return (
    <FlatListWebCompatible
      data={lines}
      keyExtractor={({ id }) => id}
      numColumns={mode === 'GRID' ? columns : 1}
      isVerticalParent
      shouldScroll
      focusKeyItemType={FocusKeys.PARTITIONS}
      canPaginate={false}
      fetchNext={noop}
      contentContainerStyle={styles.lines}
      columnWrapperStyle={styles.tiles}
      renderItem={({ item: { partition, option, index } }) => (
        <View style={styles[mode]}>
          {option ? (
            <Partition
              type={partition}
              option={option}
              mode={mode}
              hasLogo={hasLogos}
              isChosen={chosen.includes(option.value)}
              canBeSelected={toggleOption(partition, chosen, option.value, rules) !== undefined}
              canSelectMultiple={allowsMultiple(partition)}
              onPress={onPress}
              isNearEnd={index >= partition.options.items.length - FETCH_MARGIN}
            />
          ) : (
            <PartitionTypeTab
              partition={partition}
              isSelected={partition === type}
              handlePress={() => onPressTab(index)}
            />
          )}
        </View>
      )}
      ListFooterComponent={
        isFetchingOptions && (
          <View style={styles.more}>
            <Loader />
          </View>
        )
      }
    />
  );
}

const styles = StyleSheet.create({
  lines: { padding: Styles.GUTTER },
  // Choose the gap so that a row of four tiles is as wide as a row of three cards.
  tiles: { gap: Styles.GUTTER_BIGGER },
  GRID: { marginBottom: Styles.GUTTER_BIG },
  COLUMN: { marginBottom: Styles.GUTTER_SMALL },
  more: { height: Styles.GUTTER_LARGER },
});
