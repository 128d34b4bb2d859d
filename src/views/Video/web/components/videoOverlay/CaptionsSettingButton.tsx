import { IconName } from '../../../../../components/icons/iconNames';
import { FocusKeys } from '../../../../../focus/focusKeys';
import { Styles } from '../../../../../foundation/theme/metrics';
import { Overlays } from '../../../../../lib/store/overlay/overlays';
import { BUTTON_LABELS } from '../../../../../localisation/labelKeys';
import { useOverlay } from '../../../../Overlay/OverlayContext';
import { VideoControlsButton } from '../VideoControlsButton';
import { applyKeptLook } from './applyKeptLook';
import type { LanguageOverlayPayload } from './LanguageOverlayPayload';
import { sharedStyles } from './styles';

/** Leads to the look of captions. */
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
        // Now they look like the example.
        applyKeptLook(payload.closedCaption);
        openOverlay(Overlays.CaptionSettings, { ...payload }, sharedStyles.overlayOverride);
      }}
    />
  );
}
