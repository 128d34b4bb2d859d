/*
 * Shows the title and the description of a video in a box and reads the description aloud. Nothing
 * in the box can be pressed, so the function that `useClose` returns isn't used.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '../../components/icons/Icon';
import { IconName } from '../../components/icons/iconNames';
import { Text } from '../../components/Text';
import { TextToSpeech } from '../../focus/textToSpeech';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { type OverlayPayload, useClose } from './useClose';

interface Payload extends OverlayPayload {
  title?: string;
  description?: string;
}

export function VideoDescriptionOverlay({ payload }: { payload: Payload }) {
  const { title, description = '' } = payload;
  useClose(payload);
  // Stop the current speech before starting, so that the description isn't mixed with it. A new
  // description is read again.
  useEffect(() => {
    TextToSpeech.cancel();
    TextToSpeech.speak(description);
  }, [description]);
  // `a5` is appended as the alpha value: 165 / 255 makes the box about 65% opaque. This needs a
  // theme colour with six hex digits. The text is cut off after five lines, but the speech gets
  // all of it.
  return (
    <View style={[styles.box, { backgroundColor: `${getTheme().BACKGROUND_COLOR}a5` }]}>
      <View style={styles.heading}>
        <Text heading numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        <Icon name={IconName.DESCRIPTION} />
      </View>
      <Text subheading numberOfLines={5} style={styles.description}>
        {description}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    zIndex: 1,
    width: 0.6 * Styles.DEVICE_WIDTH,
    minHeight: 200,
    gap: Styles.GUTTER_MEDIUM,
    padding: Styles.GUTTER_BIGGER,
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
  },
  heading: { flexDirection: 'row', justifyContent: 'space-between', gap: Styles.GUTTER },
  // Remove the padding: when a long title is cut off, the top of its next line would be visible there.
  title: { flexShrink: 1, paddingBottom: 0 },
  description: { paddingBottom: 0, fontSize: Styles.FONT_SIZE_BIG, lineHeight: em(1.75) },
});
