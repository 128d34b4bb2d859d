/*
 * Lays out an optional heading, a description and the controls passed as children, one below the
 * other. It translates both texts itself, so callers pass label keys.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';

interface Props {
  /** `heading` and `description` are label keys. */
  heading?: string;
  description: string;
  children: ReactNode;
}

/** A group of settings on the Preferences screen. */
export function Section({ heading, description, children }: Props) {
  const { translate } = useTranslate();
  return (
    <View style={styles.section}>
      {heading && (
        <Text level={2} style={styles.heading}>
          {translate(heading)}
        </Text>
      )}
      <Text style={styles.description}>{translate(description)}</Text>
      <View style={styles.buttons}>{children}</View>
    </View>
  );
}

/**
 * Read once, when the module is loaded. `Section` can use the constants below it because it reads
 * them only when it renders.
 */
const { WHITE_COLOR } = getTheme();

/**
 * The margin of `buttons` adds to the gap of `section`, so the controls are two small gutters
 * below the description, while the heading is only one above it.
 */
const styles = StyleSheet.create({
  section: { gap: Styles.GUTTER_SMALL },
  heading: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_X_BIGGER },
  description: { color: WHITE_COLOR },
  buttons: { gap: Styles.GUTTER, marginTop: Styles.GUTTER_SMALL },
});
