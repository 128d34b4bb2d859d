import { getState } from '../../../../../lib/store/core/holder';
import { formatDisplaySettings, formatToCCDisplaySetting } from '../../captionStyles';
import type { LanguageOverlayPayload } from './LanguageOverlayPayload';

/** Gives the captions on the video the whole look that is kept for them. */
export function applyKeptLook(closedCaption: LanguageOverlayPayload['closedCaption']) {
  const look = formatDisplaySettings(getState().subtitlesCustomisation);
  for (const option of Object.values(look)) {
    closedCaption.setDisplaySettings(formatToCCDisplaySetting(option, look));
  }
}
