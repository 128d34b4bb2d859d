import type { ComponentProps } from 'react';
import { PartitionSteps } from '../../src/components/PartitionSteps/PartitionSteps';
import { Partitions } from '../../src/screens/Account/Partitions/Partitions';
import { control, records, render, screen } from './focus';

import './platform';

const menu = control('SIDE_NAV_BAR-PARTITIONS');

export const openPartitions = () => render(menu, <Partitions key="page" />);

/** Writes down what is sent; the service takes everything. */
export const openSteps = (props: Omit<ComponentProps<typeof PartitionSteps>, 'submitPartitions'>) =>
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
