import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { FocusKeys } from '../../../focus/focusKeys';
import { Styles } from '../../../foundation/theme/metrics';
import type { Held, Option } from './languageOptions';
import { OptionRow } from './OptionRow';

interface Props extends Option {
  index: number;
  forceFocus: boolean;
  /** Whether it is in force. */
  isChosen: boolean;
  onEnterPress(value: Held): void;
}

export const SlideoutItem = ({ label, value, index, isChosen, onEnterPress, ...row }: Props) => (
  <OptionRow
    {...row}
    focusKey={`${FocusKeys.SLIDEOUT_OPTION}-${value}-${index}`}
    name={label}
    isFocusRestorable={false}
    onEnterPress={() => onEnterPress(value)}
  >
    {(color) =>
      isChosen && (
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
