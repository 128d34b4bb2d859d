import type { ComponentType } from 'react';
import { LazyComponent } from '../LazyComponent';
import type { DrawingProps } from './drawing';
import { IconName } from './iconNames';

type Drawing = ComponentType<DrawingProps>;

const lazy = (load: () => Promise<Drawing>) =>
  LazyComponent(async () => ({ default: await load() }));

/** The drawings by name, each loaded when it is first shown. */
export const iconComponents: Partial<Record<IconName, Drawing>> = {
  [IconName.PLAY]: lazy(async () => (await import('./artwork/Play')).Play),
};
