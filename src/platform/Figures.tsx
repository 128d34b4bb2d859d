import type { StyleProp, TextStyle } from 'react-native';
import { StyleSheet } from 'react-native';
import { Text } from './Text';

interface Props {
  children: string;
  style?: StyleProp<TextStyle>;
}

/**
 * A number that changes while it is visible, such as a countdown. Every character is as wide as a zero,
 * so that the text doesn't shift when a digit changes.
 */
export const Figures = ({ children, style }: Props) => (
  <Text style={[styles.number, style]}>
    {Array.from(children, (character, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: characters are identified by their position
      <Text key={index} style={styles.figure}>
        {character}
      </Text>
    ))}
  </Text>
);

const styles = StyleSheet.create({
  number: { writingDirection: 'ltr' },
  figure: { display: 'inline-block', width: '1ch', textAlign: 'center' } as object,
});
