import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { Text } from '../../../../../components/Text';
import { useFocusGuideDestinationRef } from '../../../../../focus/FocusGuide';
import { fadingOut } from '../../../../../foundation/theme/fadingOut';
import { Styles } from '../../../../../foundation/theme/metrics';
import { FocusView } from '../../../../../platform/FocusView';
import { List } from '../../../../../platform/List';
import type { NextFocus } from '../../../../../platform/Touchable';
import { ROW_HEIGHT, type RowPlace } from './ChoiceRow';

interface Props<Choice> {
  title?: string;
  choices: readonly Choice[];
  keyOf(choice: Choice, index: number): string;
  renderChoice(choice: Choice, place: RowPlace): ReactNode;
  /** Where an arrow leads from the last one. */
  below?: NextFocus['nextFocusDown'];
}

/** Things to choose from. All columns of a panel are equally high, so that an arrow finds them. */
export function ChoiceColumn<Choice>(props: Props<Choice>) {
  const { title, choices, keyOf, renderChoice, below = 'self' } = props;
  const { ref, destinations } = useFocusGuideDestinationRef();
  return (
    <FocusView destinations={destinations} style={styles.column}>
      {title !== undefined && (
        <Text heading level={2} numberOfLines={1} style={styles.title}>
          {title}
        </Text>
      )}
      <List
        data={choices}
        // The one in force may be the last.
        initialNumToRender={choices.length}
        keyExtractor={keyOf}
        renderItem={({ item, index }) =>
          renderChoice(item, {
            focusKey: keyOf(item, index),
            activeRow: ref,
            // The column beside this one may go on.
            nextFocusUp: index === 0 ? 'self' : undefined,
            nextFocusDown: index === choices.length - 1 ? below : undefined,
          })
        }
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
  list: {
    overflow: 'hidden',
    // Half a row says that there are more.
    maxHeight: 9.5 * ROW_HEIGHT + 2 * FADE,
    mask: fadingOut(FADE),
  } as ViewStyle,
  // The first and the last row come to rest where nothing fades.
  rows: { paddingVertical: FADE },
});
