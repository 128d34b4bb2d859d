import type { ComponentProps } from 'react';
import { PartitionSteps } from '../../src/components/PartitionSteps/PartitionSteps';
import { Partitions } from '../../src/screens/Account/Partitions/Partitions';
import { control, records, render, screen } from './focus';

import './service';

const menu = control('SIDE_NAV_BAR-PARTITIONS');

export const renderPartitions = () => render(menu, <Partitions key="page" />);

/** Renders the choice of teams and a region in steps. Changes are recorded, and always succeed. */
export const renderSteps = (
  props: Omit<ComponentProps<typeof PartitionSteps>, 'submitPartitions'>,
) =>
  render(
    screen(
      { screenName: 'Partitions' },
      <PartitionSteps
        key="steps"
        {...props}
        submitPartitions={(change, onEnd) => {
          records.push(JSON.stringify(change));
          onEnd?.(true);
        }}
      />,
    ),
  );
