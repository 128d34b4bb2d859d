import type { TextStyle } from 'react-native';
import {
  type CaptionSettingOption,
  DisplaySettingFieldType,
} from '../../../../../lib/store/subtitlesCustomisation/options';
import { useTranslate } from '../../../../../localisation/context';
import { ChoiceRow, type RowPlace } from './ChoiceRow';

interface Props extends RowPlace {
  option: CaptionSettingOption;
  activeOption: CaptionSettingOption;
  /** It stands for all the choices of its type. */
  isSelectOption?: boolean;
  onChange?(option: CaptionSettingOption): void;
  onFocusChange?(option: CaptionSettingOption): void;
}

/** A part of the look of captions, or one of the choices for it. */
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
