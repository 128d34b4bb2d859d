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
import { applyKeptLook } from './applyKeptLook';
import type { LanguageOverlayPayload } from './LanguageOverlayPayload';

/** The look of captions while the viewer changes it: it is seen and kept at once. */
export function useClosedCaptionOptionsData({ closedCaption }: LanguageOverlayPayload) {
  const { translate } = useTranslate();
  const [changedSettings, setChangedSettings] = useState(() =>
    formatDisplaySettings(getState().subtitlesCustomisation),
  );
  const [activeType, setActiveType] = useState<CaptionSettingOption['type']>(
    DisplaySettingFieldType.FONT_FAMILY,
  );
  const activeOption = changedSettings[activeType];

  function keep(settings: CaptionDisplayOptions) {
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
      // It goes by the name of what it belongs to.
      const { label, shouldTranslateLabel } = activeOption;
      keep({ ...changedSettings, [activeType]: { ...option, label, shouldTranslateLabel } });
    },
    handleReset() {
      keep(formatDisplaySettings(defaultDisplayOptions));
      applyKeptLook(closedCaption);
    },
  };
}
