/*
 * Lets the viewer style the captions while the video is paused. `useClosedCaptionOptionsData`
 * holds the state: moving the focus in the left column selects a setting, the right column then
 * lists `renderedOptions`, and a press there picks a choice. The example caption at the top is
 * drawn with the styles from the same hook. The back key returns to the language options and
 * resumes the video if it was playing before.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Button } from '../../../../../components/Button';
import { BackgroundColor } from '../../../../../components/buttonColors';
import { Icon } from '../../../../../components/icons/Icon';
import { IconName } from '../../../../../components/icons/iconNames';
import { Text } from '../../../../../components/Text';
import { FocusContainer } from '../../../../../focus/FocusContainer';
import { FocusKeys } from '../../../../../focus/focusKeys';
import { Styles } from '../../../../../foundation/theme/metrics';
import { getTheme } from '../../../../../foundation/theme/theme';
import { Overlays } from '../../../../../lib/store/overlay/overlays';
import type { CaptionSettingOption } from '../../../../../lib/store/subtitlesCustomisation/options';
import { TTS_LABELS } from '../../../../../localisation/labelKeys';
import { useOverlay } from '../../../../Overlay/OverlayContext';
import { ChoiceColumn } from './ChoiceColumn';
import type { LanguageOverlayPayload } from './LanguageOverlayPayload';
import { StylingOptionTrack } from './StylingOptionTrack';
import { sharedStyles, styles } from './styles';
import { useBackStep } from './useBackStep';
import { useClosedCaptionOptionsData } from './useClosedCaptionOptionsData';

/**
 * The type tells the settings apart: the setting `fontColor` at index 1 gets a key that ends in
 * `-fontColor-1`.
 */
const getSettingKey = ({ type }: CaptionSettingOption, index: number) =>
  `${FocusKeys.OVERLAY_CAPTION_OPTIONS}-${type}-${index}`;
/**
 * Uses the identifier, since the choices of one setting share their type. This also keeps the keys
 * apart from those of the settings column, which has the same prefix.
 */
const getChoiceKey = ({ identifier }: CaptionSettingOption, index: number) =>
  `${FocusKeys.OVERLAY_CAPTION_OPTIONS}-${identifier}-${index}`;

/** The settings for the caption style, below an example caption. */
export function ClosedCaptionsOptionsOverlay({ payload }: { payload: LanguageOverlayPayload }) {
  const captionStyle = useClosedCaptionOptionsData(payload);
  const { activeOption } = captionStyle;
  const { openOverlay } = useOverlay();
  // The button is kept in state rather than in a ref, because the columns need it as a prop: when
  // it mounts, `setReset` causes another render, and the down key from the last rows can lead to
  // it. Until then the value is `null`, which doesn't trigger the column's default of `'self'`.
  const [reset, setReset] = useState<View | null>(null);
  const { isVideoPaused, pauseVideo, playVideo } = payload;
  // Remembers the value from the first render. It must be read before the effect below pauses the
  // video, as `isVideoPaused` could afterwards no longer tell who paused it.
  const [wasVideoPausedByUser] = useState(isVideoPaused);
  useEffect(pauseVideo, [pauseVideo]);
  // If the video was playing when the overlay opened, the flag is false and playback resumes here.
  // If the viewer had paused it, it stays paused.
  useBackStep(() => {
    if (!wasVideoPausedByUser) playVideo();
    openOverlay(Overlays.LanguageOptions, { ...payload }, styles.languageOverlayOverride);
  });
  return (
    <FocusContainer focusKey={FocusKeys.OVERLAY_CAPTION_OPTIONS} isFocusBoundary shouldStealFocus>
      <View style={ownStyles.preview}>
        <Text
          numberOfLines={1}
          style={[ownStyles.window, captionStyle.fontStyles, captionStyle.windowStyles]}
        >
          <Text style={[ownStyles.example, captionStyle.fontStyles, captionStyle.backgroundStyles]}>
            {captionStyle.previewLabel}
          </Text>
        </Text>
      </View>
      <View style={[sharedStyles.panel, styles.captions]}>
        <View style={ownStyles.heading}>
          <Text heading numberOfLines={2} style={ownStyles.title}>
            {captionStyle.titleLabel}
          </Text>
          <Icon name={IconName.SETTING} fill={getTheme().GREY_COLOR} />
        </View>
        <View style={sharedStyles.columns}>
          <ChoiceColumn
            choices={Object.values(captionStyle.changedSettings)}
            getKey={getSettingKey}
            controlBelow={reset}
            renderChoice={(option, focusProps) => (
              <StylingOptionTrack
                {...{ ...focusProps, option, activeOption }}
                isSelectOption
                onFocusChange={captionStyle.onOptionSelect}
              />
            )}
          />
          <ChoiceColumn
            choices={captionStyle.renderedOptions}
            getKey={getChoiceKey}
            controlBelow={reset}
            renderChoice={(option, focusProps) => (
              <StylingOptionTrack
                {...{ ...focusProps, option, activeOption }}
                onChange={captionStyle.onTabOptionSelect}
              />
            )}
          />
        </View>
        <Button
          label={TTS_LABELS.RESET}
          toUpperCase
          backgroundColor={BackgroundColor.SECONDARY}
          isFocusRestorable={false}
          focusableRef={setReset}
          onPress={captionStyle.handleReset}
          style={ownStyles.button}
          containerStyle={ownStyles.reset}
          testID="reset-settings"
        />
      </View>
    </FocusContainer>
  );
}

/**
 * The example needs the height of one line. At a font size of 6rem, the line height of 1.4em makes
 * 8.4rem, which fits in the 9rem of `preview`. A larger font size or line height needs a higher
 * `preview`.
 */
const ownStyles = StyleSheet.create({
  // Make the example high enough for the largest font size, so that the settings below it don't move
  // when the viewer changes the size.
  preview: {
    alignItems: 'center',
    justifyContent: 'center',
    width: Styles.DEVICE_WIDTH,
    height: '9rem',
  } as object as ViewStyle,
  // Use the line height, padding and corners of the captions on the video.
  window: { maxWidth: '100%', lineHeight: '1.4em' } as object,
  example: {
    paddingVertical: '0.08em',
    paddingHorizontal: '0.4em',
    borderRadius: '0.15em',
  } as object,
  heading: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Styles.GUTTER,
    marginBottom: Styles.GUTTER_SMALL,
    paddingHorizontal: Styles.GUTTER_MEDIUM,
  },
  reset: { width: 'auto', height: 'auto', marginTop: Styles.GUTTER, alignSelf: 'flex-start' },
  button: { marginBottom: 0 },
  title: { flex: 1, paddingBottom: 0, fontSize: Styles.FONT_SIZE_BIGGER },
});
