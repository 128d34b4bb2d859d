import { useState } from 'react';
import { getState, getStore } from '../../../../../lib/store/core/holder';
import {
  type CaptionDisplayOptions,
  type CaptionSettingOption,
  DisplaySettingFieldType,
  defaultDisplayOptions,
} from '../../../../../lib/store/subtitlesCustomisation/options';
import { SubtitlesCustomisationActions } from '../../../../../lib/store/subtitlesCustomisation/slice';
import { useTranslate } from '../../../../../localisation/context';
import { BUTTON_LABELS, TTS_LABELS } from '../../../../../localisation/labelKeys';
import {
  formatDisplaySettings,
  formatToCCDisplaySetting,
  getBackgroundStyles,
  getCurrentTabOptions,
  getFontStyles,
  getWindowStyles,
} from '../../captionStyles';
import { applySavedCaptionStyle } from './applySavedCaptionStyle';
import type { LanguageOverlayPayload } from './LanguageOverlayPayload';

/**
 * Provides the data for the settings of the caption style. Each change is applied and saved
 * immediately.
 */
export function useClosedCaptionOptionsData({ closedCaption }: LanguageOverlayPayload) {
  const { translate } = useTranslate();
  const [changedSettings, setChangedSettings] = useState(() =>
    formatDisplaySettings(getState().subtitlesCustomisation),
  );
  const [activeType, setActiveType] = useState<CaptionSettingOption['type']>(
    DisplaySettingFieldType.FONT_FAMILY,
  );
  const activeOption = changedSettings[activeType];

  function save(settings: CaptionDisplayOptions) {
    setChangedSettings(settings);
    getStore()?.dispatch(SubtitlesCustomisationActions.setSubtitlesCustomisation(settings));
  }

  return {
    activeOption,
    changedSettings,
    renderedOptions: getCurrentTabOptions(activeOption),
    titleLabel: translate(BUTTON_LABELS.CLOSED_CAPTION_CUSTOMISATION),
    previewLabel: translate(TTS_LABELS.CLOSED_CAPTION_PREVIEW),
    windowStyles: getWindowStyles(changedSettings),
    backgroundStyles: getBackgroundStyles(changedSettings),
    fontStyles: getFontStyles(changedSettings),
    onOptionSelect: ({ type }: CaptionSettingOption) => setActiveType(type),
    onTabOptionSelect(option: CaptionSettingOption) {
      closedCaption.setDisplaySettings(formatToCCDisplaySetting(option, changedSettings));
      // Save the selected value with the label of its setting, such as "Font size", because the list of
      // settings displays this label.
      const { label, shouldTranslateLabel } = activeOption;
      save({ ...changedSettings, [activeType]: { ...option, label, shouldTranslateLabel } });
    },
    handleReset() {
      save(formatDisplaySettings(defaultDisplayOptions));
      applySavedCaptionStyle(closedCaption);
    },
  };
}
