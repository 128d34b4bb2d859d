/*
 * Shows the button that leads from the language options to the caption settings. A press first
 * applies the saved caption style to the captions on the video and then opens the settings overlay
 * with the same payload, which that overlay uses to control the video and to find its way back.
 */
import { IconName } from '../../../../../components/icons/iconNames';
import { FocusKeys } from '../../../../../focus/focusKeys';
import { Styles } from '../../../../../foundation/theme/metrics';
import { Overlays } from '../../../../../lib/store/overlay/overlays';
import { BUTTON_LABELS } from '../../../../../localisation/labelKeys';
import { useOverlay } from '../../../../Overlay/OverlayContext';
import { VideoControlsButton } from '../VideoControlsButton';
import { applySavedCaptionStyle } from './applySavedCaptionStyle';
import type { LanguageOverlayPayload } from './LanguageOverlayPayload';
import { sharedStyles } from './styles';

export function CaptionsSettingButton({ payload }: { payload: LanguageOverlayPayload }) {
  const { openOverlay } = useOverlay();
  return (
    <VideoControlsButton
      label={BUTTON_LABELS.CLOSED_CAPTION_CUSTOMISATION}
      iconName={IconName.SETTING}
      iconSize={Styles.VIDEO_HEADER_ICON_SIZE_BIG}
      focusKey={FocusKeys.OVERLAY_CAPTION_OPTIONS}
      isFocusRestorable={false}
      action={() => {
        // Apply the saved style, so that the captions on the video look like the example in the
        // settings.
        applySavedCaptionStyle(payload.closedCaption);
        // The copy is shallow: the overlay gets its own payload object, but nested values such as
        // `closedCaption` are shared.
        openOverlay(Overlays.CaptionSettings, { ...payload }, sharedStyles.overlayOverride);
      }}
    />
  );
}
