import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { FocusKeys } from '../../../focus/focusKeys';
import { Styles } from '../../../foundation/theme/metrics';
import type { Option, OptionValue } from './languageOptions';
import { OptionRow } from './OptionRow';

interface Props extends Option {
  index: number;
  forceFocus: boolean;
  /** Whether the option is the current value of the field. */
  isSelected: boolean;
  onEnterPress(value: OptionValue): void;
}

export const SlideoutItem = ({ label, value, index, isSelected, onEnterPress, ...row }: Props) => (
  <OptionRow
    {...row}
    focusKey={`${FocusKeys.SLIDEOUT_OPTION}-${value}-${index}`}
    name={label}
    isFocusRestorable={false}
    onEnterPress={() => onEnterPress(value)}
  >
    {(color) =>
      isSelected && (
        <Icon
          name={IconName.CHECK_CIRCLE}
          width={Styles.ICON_SIZE_LARGE}
          height={Styles.ICON_SIZE_LARGE}
          fill={color}
        />
      )
    }
  </OptionRow>
);
