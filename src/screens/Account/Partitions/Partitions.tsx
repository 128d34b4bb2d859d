import { StyleSheet, View } from 'react-native';
import { PartitionSteps } from '../../../components/PartitionSteps/PartitionSteps';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { PARTITIONS_PAGE_CARDS_PER_ROW } from '../../../foundation/theme/cards';
import { Styles } from '../../../foundation/theme/metrics';
import { usePartitionUpdates } from './usePartitionUpdates';

/**
 * The screen on which the viewer chooses partitions of the content, such as favourite teams. Each press
 * is saved at once.
 */
export function Partitions() {
  const { onFocusChange, submitPartitions } = usePartitionUpdates();
  return (
    <FocusContainer
      focusKey={FocusKeys.PARTITIONS}
      // Give the focus to the options first, not to the tabs above them.
      preferredChildFocusKey={`row-${FocusKeys.PARTITIONS}-0`}
      onFocusChange={onFocusChange}
    >
      <View style={styles.page}>
        <PartitionSteps
          mode="GRID"
          columns={PARTITIONS_PAGE_CARDS_PER_ROW}
          isEditingMode
          showFooter={false}
          submitPartitions={submitPartitions}
        />
      </View>
    </FocusContainer>
  );
}

const styles = StyleSheet.create({
  // Leave space for the frame of a focused option, which would be cut off at the menu.
  page: { height: '100%', paddingStart: Styles.GUTTER_SMALL },
});
