import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsScreenFocused } from '../../focus/useIsScreenFocused';
import { getTheme } from '../../foundation/theme/theme';
import { getStore } from '../../lib/store/core/holder';
import { SearchActions } from '../../lib/store/search/actions';
import { goBack } from '../../navigation/navigator';
import { nativeSearch } from '../../platform/nativeSearch';

interface Props {
  onSearch: (text: string) => void;
  children: ReactNode;
}

function leave() {
  getStore()?.dispatch(SearchActions.empty());
  goBack();
}

/** The set's own field above the results, while nothing lies over them. */
export function NativeSearchField({ onSearch, children }: Props) {
  const [size, setSize] = useState<{ width: number; height: number }>();
  const isInFront = useIsScreenFocused();
  const content = useRef<View>(null);
  useEffect(() => {
    if (!isInFront || !content.current) return;
    return nativeSearch.present?.({
      content: content.current,
      backgroundColor: getTheme().BACKGROUND_COLOR,
      // It tells of its empty text, too, whenever it appears.
      onChangeText: (text) => text && onSearch(text),
      onLayout: setSize,
      onMenu: leave,
    });
  }, [isInFront, onSearch]);
  return (
    <View ref={content} style={[styles.content, size]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });
