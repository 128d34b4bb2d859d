import type { ReactNode } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { Text } from '../../../../../components/Text';
import { useFocusGuideDestinationRef } from '../../../../../focus/FocusGuide';
import { fadingOut } from '../../../../../foundation/theme/fadingOut';
import { Styles } from '../../../../../foundation/theme/metrics';
import { FocusView } from '../../../../../platform/FocusView';
import { List } from '../../../../../platform/List';
import type { NextFocus } from '../../../../../platform/Touchable';
import { ROW_HEIGHT, type RowFocusProps } from './ChoiceRow';

interface Props<Choice> {
  title?: string;
  choices: readonly Choice[];
  getKey(choice: Choice, index: number): string;
  renderChoice(choice: Choice, focusProps: RowFocusProps): ReactNode;
  /** Control to which the down key leads from the last row. By default, the focus stays on the row. */
  controlBelow?: NextFocus['nextFocusDown'];
}

/**
 * A column of options, such as all font colours. The columns of a panel have the same height, so that
 * the left and right keys work from each row.
 */
export function ChoiceColumn<Choice>(props: Props<Choice>) {
  const { title, choices, getKey, renderChoice, controlBelow = 'self' } = props;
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
        // Render all rows at first: the selected one may be the last, and it gets the focus.
        initialNumToRender={choices.length}
        keyExtractor={getKey}
        renderItem={({ item, index }) =>
          renderChoice(item, {
            focusKey: getKey(item, index),
            selectedRowRef: ref,
            // Keep the focus in this column when the viewer presses up in the first row. The focus
            // could otherwise move to a longer column.
            nextFocusUp: index === 0 ? 'self' : undefined,
            nextFocusDown: index === choices.length - 1 ? controlBelow : undefined,
          })
        }
        style={styles.list}
        contentContainerStyle={styles.rows}
      />
    </FocusView>
  );
}

const FADE_HEIGHT = Styles.GUTTER_SMALLER;

const styles = StyleSheet.create({
  column: { flex: 1 },
  title: { fontSize: Styles.FONT_SIZE_BIGGER, paddingHorizontal: Styles.GUTTER_MEDIUM },
  list: {
    overflow: 'hidden',
    // Leave half of the next row visible, as a sign that the list continues.
    maxHeight: 9.5 * ROW_HEIGHT + 2 * FADE_HEIGHT,
    mask: fadingOut(FADE_HEIGHT),
  } as ViewStyle,
  // Keep the first and the last row out of the area where the list fades out.
  rows: { paddingVertical: FADE_HEIGHT },
});
