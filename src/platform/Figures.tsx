import type { StyleProp, TextStyle } from 'react-native';
import { StyleSheet } from 'react-native';
import { Text } from './Text';

interface Props {
  children: string;
  style?: StyleProp<TextStyle>;
}

/**
 * A number that changes while it is read. Each figure takes the room of a zero: most fonts have a
 * narrow one, and the number would tremble.
 */
export const Figures = ({ children, style }: Props) => (
  <Text style={[styles.number, style]}>
    {Array.from(children, (figure, place) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a figure is known by its place
      <Text key={place} style={styles.figure}>
        {figure}
      </Text>
    ))}
  </Text>
);

const styles = StyleSheet.create({
  number: { writingDirection: 'ltr' },
  figure: { display: 'inline-block', width: '1ch', textAlign: 'center' } as object,
});
