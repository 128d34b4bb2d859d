import { memo } from 'react';
import { css } from '../helpers/css';
import { Pressable, type PressableProps } from './Pressable';

/** A round button with an icon. */
export const Button = memo(({ className, ...props }: PressableProps) => (
  <Pressable className={css('tk-button', className)} {...props} />
));
