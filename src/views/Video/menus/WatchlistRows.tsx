import { useState } from 'react';
import { StyleSheet, type ViewStyle } from 'react-native';
import { Button } from '../../../components/Button';
import { BackgroundColor } from '../../../components/buttonColors';
import { FlatListWebCompatible } from '../../../focus/FlatListWebCompatible';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusKeys } from '../../../focus/focusKeys';
import { fadingOut } from '../../../foundation/theme/fadingOut';
import { Styles } from '../../../foundation/theme/metrics';
import type { Choice } from './useWatchlists';

interface Props {
  watchlists: Choice[];
  canFetchNext?: boolean;
  fetchNext(): void;
  add(watchlist: Choice): void;
}

/** A long name has a second line while the viewer is at it. */
function Row({ id, title, onPress }: Pick<Choice, 'id' | 'title'> & { onPress(): void }) {
  const [isFocused, setFocused] = useState(false);
  return (
    <Button
      focusKey={`${FocusKeys.ADD_TO_WATCHLIST}-${id}`}
      text={title}
      numberOfLines={isFocused ? 2 : 1}
      backgroundColor={BackgroundColor.TRANSPARENT}
      size="fullWidth"
      disableZoom
      isFocusRestorable={false}
      onFocusChange={setFocused}
      onPress={onPress}
      style={[styles.row, isFocused && styles.focused]}
      textStyle={styles.name}
    />
  );
}

export const WatchlistRows = ({ watchlists, canFetchNext = false, fetchNext, add }: Props) => (
  <FocusContainer focusKey={FocusKeys.WATCHLIST} isFocusBoundary shouldStealFocus>
    <FlatListWebCompatible
      data={watchlists}
      renderItem={({ item }) => <Row {...item} onPress={() => add(item)} />}
      focusKeyItemType={FocusKeys.ADD_TO_WATCHLIST}
      isVerticalParent
      shouldScroll
      canPaginate={canFetchNext}
      fetchNext={fetchNext}
      contentContainerStyle={styles.rows}
      style={styles.list}
    />
  </FocusContainer>
);

/** So much higher is the row with the focus, above and below. The others keep their places. */
const RISE = Styles.GUTTER_SMALLER;
const FADE = Styles.GUTTER_SMALLER;

const styles = StyleSheet.create({
  list: { overflow: 'hidden', mask: fadingOut(FADE) } as ViewStyle,
  // The first and the last row come to rest where nothing fades.
  rows: { paddingVertical: FADE + RISE },
  row: { marginBottom: 0 },
  focused: { height: Styles.BUTTON_HEIGHT + 2 * RISE, marginTop: -RISE, marginBottom: -RISE },
  name: { maxWidth: '80%', textTransform: 'none' },
});
