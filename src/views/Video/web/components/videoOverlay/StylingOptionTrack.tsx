import type { TextStyle } from 'react-native';
import {
  type CaptionSettingOption,
  DisplaySettingFieldType,
} from '../../../../../lib/store/subtitlesCustomisation/options';
import { useTranslate } from '../../../../../localisation/context';
import { ChoiceRow, type RowFocusProps } from './ChoiceRow';

interface Props extends RowFocusProps {
  option: CaptionSettingOption;
  activeOption: CaptionSettingOption;
  /**
   * Whether the row represents a setting, such as "Font size". Otherwise, it represents one of the
   * setting's values.
   */
  isSelectOption?: boolean;
  onChange?(option: CaptionSettingOption): void;
  onFocusChange?(option: CaptionSettingOption): void;
}

/** A row in the settings for the caption style. */
export function StylingOptionTrack(props: Props) {
  const { option, activeOption, isSelectOption = false, onChange, onFocusChange, ...row } = props;
  const { translate } = useTranslate();
  const { label, type, value, fontVariant, shouldTranslateLabel } = option;
  const isFont = !isSelectOption && type === DisplaySettingFieldType.FONT_FAMILY;
  return (
    <ChoiceRow
      {...row}
      text={shouldTranslateLabel ? translate(label) : label}
      isActive={isSelectOption ? type === activeOption.type : value === activeOption.value}
      hasTick={isSelectOption ? false : undefined}
      font={isFont ? ({ fontFamily: value, fontVariant: [fontVariant] } as TextStyle) : undefined}
      onPress={() => onChange?.(option)}
      onFocus={() => onFocusChange?.(option)}
    />
  );
}
