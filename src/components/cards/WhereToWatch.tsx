import { memo, useState } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, type TextStyle, View } from 'react-native';
import { generateImageUrlWithDimension } from '../../foundation/theme/imageUrls';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { LocalBroadcaster } from '../../lib/store/content/model';
import { useTranslate } from '../../localisation/context';
import { Picture } from '../../platform/Picture';
import { Text } from '../Text';

interface Props {
  localBroadcasters?: LocalBroadcaster[];
  textStyle?: StyleProp<TextStyle>;
  imageStyle?: StyleProp<ImageStyle>;
}

const WIDTH = em(4.5);

/** Who shows what the platform may not. One logo that is missing turns all of them into names. */
export const WhereToWatch = memo(function WhereToWatch({
  localBroadcasters = [],
  textStyle,
  imageStyle,
}: Props) {
  const { translate } = useTranslate();
  const [hasMissingLogo, setHasMissingLogo] = useState(false);
  const color = { color: getTheme().WHITE_COLOR };
  return (
    <View style={styles.strip}>
      <Text style={[color, textStyle]}>{translate('availableOn')}</Text>
      {localBroadcasters.map(({ name, logo }) =>
        logo && !hasMissingLogo ? (
          <Picture
            key={`${name} ${logo}`}
            source={generateImageUrlWithDimension(logo, WIDTH, 'AUTO')}
            onError={() => setHasMissingLogo(true)}
            style={[styles.logo, imageStyle]}
          />
        ) : (
          name && (
            <Text key={name} style={[styles.name, color]}>
              {name}
            </Text>
          )
        ),
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  strip: { alignItems: 'center', justifyContent: 'center' },
  logo: { width: WIDTH, height: em(2.5), objectFit: 'contain' },
  name: { marginTop: Styles.GUTTER_SMALL },
});
