import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useKitTheme } from '../../theme';

interface Props {
  tags?: readonly ReactNode[];
  testID?: string;
}

/** A list of short texts with dots between them. */
export function Taglist({ tags = [], testID }: Props) {
  const { paragraphFontSize } = useKitTheme();
  if (tags.length === 0) return null;
  const size = Math.round(paragraphFontSize / 3);
  const separator = { width: size, height: size, borderRadius: size / 2, marginHorizontal: size };
  return (
    <View testID={testID} style={styles.frame}>
      {/* Hide the dot before the first tag of each line by moving it out of the frame. */}
      <View style={[styles.row, { marginStart: -3 * size }]}>
        {tags.map((tag, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: tags have no ID, so their position identifies them
          <View key={index} style={[styles.tag, { minHeight: paragraphFontSize }]}>
            <View
              testID={testID && index > 0 ? `${testID}_separator` : undefined}
              style={[styles.separator, separator]}
            />
            {tag}
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  tag: { flexDirection: 'row', alignItems: 'center', marginVertical: 5 },
  separator: { backgroundColor: '#ffffff44' },
});
