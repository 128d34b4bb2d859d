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
  /** How many tiles a line of the grid has. */
  columns: number;
  /** The type whose options are listed, if one is open. */
  type?: PartitionType;
  /** All of them, where the open one stands among the others. */
  tabs?: PartitionType[];
  marks: SelectionChanges;
  terms: SelectionRules;
  isFetchingOptions: boolean;
  onPress(type: PartitionType, value: string): void;
  onPressTab(index: number): void;
}

interface Line {
  id: string;
  partition: PartitionType;
  /** A line without one is the tab of its type. */
  option?: PartitionOption;
  /** Among the lines of its kind. */
  index: number;
}

/** How near to the last option more are asked for. */
const NEAR = 5;

const linesOf = (type: PartitionType): Line[] =>
  type.options.items.map((option, index) => ({
    id: `${type.name}/${option.value}`,
    partition: type,
    option,
    index,
  }));

/** The options of a type. Only those that are near are drawn. */
export function PartitionList(props: Props) {
  const { mode, columns, type, tabs, marks, terms, isFetchingOptions, onPress, onPressTab } = props;
  const lines = useMemo(() => {
    if (!tabs) return type ? linesOf(type) : [];
    return tabs.flatMap((tab, index) => [
      { id: tab.name, partition: tab, index },
      ...(tab === type ? linesOf(tab) : []),
    ]);
  }, [tabs, type]);
  const chosen = type ? getSelected(type, marks) : [];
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
              canBeSelected={toggleOption(partition, chosen, option.value, terms) !== undefined}
              canSelectMultiple={allowsMultiple(partition)}
              onPress={onPress}
              isNearEnd={index >= partition.options.items.length - NEAR}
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
  // Four of them end where three cards do.
  tiles: { gap: Styles.GUTTER_BIGGER },
  GRID: { marginBottom: Styles.GUTTER_BIG },
  COLUMN: { marginBottom: Styles.GUTTER_SMALL },
  more: { height: Styles.GUTTER_LARGER },
});
