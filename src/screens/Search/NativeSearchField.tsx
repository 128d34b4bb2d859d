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

function leaveSearch() {
  getStore()?.dispatch(SearchActions.empty());
  goBack();
}

/**
 * The search field of Apple TV's operating system, above the results. It is hidden while another screen
 * is open, but not behind an overlay.
 */
export function NativeSearchField({ onSearch, children }: Props) {
  const [size, setSize] = useState<{ width: number; height: number }>();
  const isCurrentScreen = useIsScreenFocused();
  const content = useRef<View>(null);
  useEffect(() => {
    if (!isCurrentScreen || !content.current) return;
    return nativeSearch.present?.({
      content: content.current,
      backgroundColor: getTheme().BACKGROUND_COLOR,
      // Ignore empty texts: the device also sends one each time that its search field appears, which
      // must not remove the results.
      onChangeText: (text) => text && onSearch(text),
      onLayout: setSize,
      onMenu: leaveSearch,
    });
  }, [isCurrentScreen, onSearch]);
  return (
    <View ref={content} style={[styles.content, size]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });
