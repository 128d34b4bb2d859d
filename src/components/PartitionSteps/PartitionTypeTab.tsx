import { FocusableElement } from '../../focus/FocusableElement';
import { FocusKeys } from '../../focus/focusKeys';
import type { PartitionType } from '../../lib/store/partitions/actions';
import { TabTitle } from '../TabTitle';

interface Props {
  partition: PartitionType;
  /** Whether the options of this type are displayed. */
  isSelected: boolean;
  handlePress(): void;
}

/** A tab with the name of a partition type. A press displays the options of that type. */
export const PartitionTypeTab = ({ partition, isSelected, handlePress }: Props) => (
  <FocusableElement
    focusKey={`${FocusKeys.PARTITIONS}-${partition.name}`}
    accessibilityLabel={partition.displayName}
    onEnterPress={handlePress}
    disableZoom
  >
    {(focused) => (
      <TabTitle title={partition.displayName} focused={focused} isActiveTab={isSelected} />
    )}
  </FocusableElement>
);
