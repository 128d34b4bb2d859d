/*
 * Displays the text "Available on", followed by one logo or name for each broadcaster. All entries
 * share one flag: the first logo that fails sets it, and the next render replaces every logo by a
 * name, so that the list doesn't mix logos with the names of failed ones.
 */
import { memo, useState } from 'react';
import {
  type ImageStyle,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import type { ValueOf } from '../../foundation/stringEnum';
import { generateImageUrlWithDimension } from '../../foundation/theme/imageUrls';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import type { LocalBroadcaster } from '../../lib/store/content/model';
import { useTranslate } from '../../localisation/context';
import { Picture } from '../../platform/Picture';
import { Text } from '../Text';

/**
 * The values are also the keys of the styles below, which are looked up by position, so both have
 * to change together.
 */
export const BroadcasterPosition = { HORIZONTAL: 'horizontal', VERTICAL: 'vertical' } as const;

interface Props {
  localBroadcasters?: LocalBroadcaster[];
  /** Where the broadcasters are displayed: beside the text "Available on" or below it. */
  position?: ValueOf<typeof BroadcasterPosition>;
  /** Width of each broadcaster's logo. */
  imageWidth?: number;
  /**
   * The width of a logo is applied after this style, so it can be changed only through
   * `imageWidth`.
   */
  imageStyle?: StyleProp<ImageStyle>;
  textStyle?: StyleProp<TextStyle>;
  wrapperStyle?: StyleProp<ViewStyle>;
}

/**
 * The broadcasters that show a title in the viewer's region. If one logo fails to load, all
 * broadcasters are displayed by name.
 */
export const WhereToWatch = memo(function WhereToWatch({
  localBroadcasters = [],
  position = BroadcasterPosition.VERTICAL,
  imageWidth = em(4.5),
  imageStyle,
  textStyle,
  wrapperStyle,
}: Props) {
  const { translate } = useTranslate();
  // Nothing resets this flag, so the names remain even if the component gets other broadcasters
  // later. An entry with a logo but no name disappears once the flag is set.
  const [hasMissingLogo, setHasMissingLogo] = useState(false);
  const color = { color: getTheme().WHITE_COLOR };
  return (
    <View style={[styles.strip, styles[position], wrapperStyle]}>
      <Text style={[color, textStyle]}>{translate('availableOn')}</Text>
      {localBroadcasters.map(({ name, logo }) =>
        logo && !hasMissingLogo ? (
          <Picture
            key={`${name} ${logo}`}
            source={generateImageUrlWithDimension(logo, imageWidth, 'AUTO')}
            accessibilityLabel={name}
            onError={() => setHasMissingLogo(true)}
            style={[styles.logo, imageStyle, { width: imageWidth }]}
          />
        ) : (
          name && (
            <Text
              key={name}
              style={[position === BroadcasterPosition.VERTICAL && styles.name, color, textStyle]}
            >
              {name}
            </Text>
          )
        ),
      )}
    </View>
  );
});

/**
 * `vertical` is empty because views stack their children in a column anyway, but the lookup by
 * position needs the entry.
 */
const styles = StyleSheet.create({
  strip: { alignItems: 'center' },
  vertical: {},
  horizontal: { flexDirection: 'row', flexWrap: 'wrap', gap: Styles.GUTTER },
  logo: { height: em(2.5), objectFit: 'contain' },
  name: { marginTop: Styles.GUTTER_SMALL },
});
