import { getState } from '../../../../../lib/store/core/holder';
import { formatDisplaySettings, formatToCCDisplaySetting } from '../../captionStyles';
import type { LanguageOverlayPayload } from './LanguageOverlayPayload';

export function applySavedCaptionStyle(closedCaption: LanguageOverlayPayload['closedCaption']) {
  const captionStyle = formatDisplaySettings(getState().subtitlesCustomisation);
  for (const option of Object.values(captionStyle)) {
    closedCaption.setDisplaySettings(formatToCCDisplaySetting(option, captionStyle));
  }
}
