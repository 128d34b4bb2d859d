import type { ReactNode, Ref } from 'react';
import { StyleSheet, type View, type ViewStyle } from 'react-native';
import { Text } from '../../../../../components/Text';
import { useFocusGuideDestinationRef } from '../../../../../focus/FocusGuide';
import { fadingOut } from '../../../../../foundation/theme/fadingOut';
import { Styles } from '../../../../../foundation/theme/metrics';
import { FocusView } from '../../../../../platform/FocusView';
import { List } from '../../../../../platform/List';
import { ROW_HEIGHT } from './ChoiceRow';

interface Props<Choice> {
  title?: string;
  choices: readonly Choice[];
  keyOf(choice: Choice, index: number): string;
  /** `activeRow` is for the one in force: there the arrows lead that come from beside. */
  renderChoice(choice: Choice, focusKey: string, activeRow: Ref<View>): ReactNode;
}

/** Things to choose from. All columns of a panel are equally high, so that an arrow finds them. */
export function ChoiceColumn<Choice>({ title, choices, keyOf, renderChoice }: Props<Choice>) {
  const { ref, destinations } = useFocusGuideDestinationRef();
  return (
    <FocusView destinations={destinations} style={styles.column}>
      {title !== undefined && (
        <Text heading numberOfLines={1} style={styles.title}>
          {title}
        </Text>
      )}
      <List
        data={choices}
        // The one in force may be the last.
        initialNumToRender={choices.length}
        keyExtractor={keyOf}
        renderItem={({ item, index }) => renderChoice(item, keyOf(item, index), ref)}
        style={styles.list}
        contentContainerStyle={styles.rows}
      />
    </FocusView>
  );
}

const FADE = Styles.GUTTER_SMALLER;

const styles = StyleSheet.create({
  column: { flex: 1 },
  title: { fontSize: Styles.FONT_SIZE_BIGGER, paddingHorizontal: Styles.GUTTER_MEDIUM },
  // Half a row says that there are more.
  list: { overflow: 'hidden', maxHeight: 9.5 * ROW_HEIGHT, mask: fadingOut(FADE) } as ViewStyle,
  // The first and the last row come to rest where nothing fades.
  rows: { paddingVertical: FADE },
});
