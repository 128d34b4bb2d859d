import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { LandingPicture } from '../../components/LandingPicture';
import { Logo } from '../../components/Logo';
import { Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { TRANSLATION_LABELS } from '../../localisation/labelKeys';
import { translate } from '../../localisation/service';
import { Gradient } from '../../platform/Gradient';
import { openLink } from '../../platform/links';
import { Text } from '../../platform/Text';
import { appStore } from './appStore';

/**
 * Colours of the gradient over the background image. Even the top is dark, so that the texts are
 * readable on every image.
 */
const gradientColors = ['rgba(0, 0, 0, 0.5)', 'rgba(0, 0, 0, 1)'];

/**
 * The screen that asks the viewer to update the client, because the service no longer supports this
 * version.
 */
export function Upgrade() {
  const [store] = useState(appStore);
  const [hasError, setHasError] = useState(false);
  const { name: platform, appName, page } = store;
  const textStyle = [styles.text, { fontFamily: getTheme().PRIMARY_FONT }];

  async function openStore(address: string) {
    try {
      await openLink(address);
      setHasError(false);
    } catch (error) {
      console.warn(error);
      setHasError(true);
    }
  }

  return (
    <View style={styles.screen}>
      <LandingPicture />
      <Gradient to="bottom" colors={gradientColors} style={styles.fill} />
      <View style={styles.column}>
        <Logo style={styles.logo} />
        <Text style={textStyle}>
          {translate(TRANSLATION_LABELS.APP_VERSION_OUTDATED, { appName })}
        </Text>
        <Text style={textStyle}>
          {translate(TRANSLATION_LABELS.APP_VERSION_UPDATE, { platform })}
        </Text>
        {page && (
          <View style={styles.button}>
            <Button
              focusKey="UPGRADE"
              backgroundColor={BackgroundColor.PRIMARY}
              forceFocus
              text={
                hasError
                  ? translate(TRANSLATION_LABELS.AN_ERROR_OCCURED)
                  : translate(TRANSLATION_LABELS.APP_UPDATE, { appName })
              }
              onPress={() => openStore(page)}
            />
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { width: Styles.DEVICE_WIDTH, height: Styles.DEVICE_HEIGHT, overflow: 'hidden' },
  fill: { position: 'absolute', inset: 0 },
  column: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 40,
    paddingBottom: 200,
  },
  logo: {
    height: 2.5 * Styles.FONT_SIZE_TITLE,
    marginTop: Styles.PADDING,
    marginBottom: Styles.PADDING + Styles.FONT_SIZE_TITLE,
  },
  text: { color: '#fff', fontSize: Styles.FONT_SIZE_BIG, marginBottom: 20, textAlign: 'center' },
  button: { marginTop: 2 * Styles.GUTTER_BIG },
});
