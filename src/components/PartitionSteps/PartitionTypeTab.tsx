import { FocusableElement } from '../../focus/FocusableElement';
import { FocusKeys } from '../../focus/focusKeys';
import type { PartitionType } from '../../lib/store/partitions/actions';
import { TabTitle } from '../TabTitle';

interface Props {
  partition: PartitionType;
  /** Its options are shown. */
  isSelected: boolean;
  handlePress(): void;
}

/** Shows the options of a type. */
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
