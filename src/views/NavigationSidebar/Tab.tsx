import { memo, type Ref, useEffect } from 'react';
import { View } from 'react-native';
import type { IconName } from '../../components/icons/iconNames';
import { Text } from '../../components/Text';
import { FocusableElement } from '../../focus/FocusableElement';
import { FocusGuide, useFocusGuideDestinationRef } from '../../focus/FocusGuide';
import { tabKeyOf } from '../../focus/focusKeys';
import { SIDEBAR_FIRST_TAB_KEY, useNodeContext } from './NodeContext';
import { styles } from './styles';
import { TabIcon } from './TabIcon';
import { useShouldHideTab } from './useShouldHideTab';

interface Props {
  title: string;
  /** Name of the section or screen that the tab opens. It is part of the focus key. */
  section: string;
  iconUrl?: string;
  iconName?: IconName;
  isActive: boolean;
  onPress: () => void;
  onFocusChange?: (focused: boolean) => void;
  focusRef?: Ref<View>;
  hasActiveIndicator?: boolean;
  forceFocus?: boolean;
  isFirstTab?: boolean;
  isLastTab?: boolean;
  isFocusRestorable?: boolean;
}

function PureTab(props: Props) {
  const { title, section, iconUrl, iconName, isActive, hasActiveIndicator = true } = props;
  const { isFirstTab = false, isLastTab = false, focusRef } = props;
  const { tabLabelSuffix } = useShouldHideTab(section);
  const { ref, destinations } = useFocusGuideDestinationRef(focusRef);
  const { setNode } = useNodeContext();
  const [node] = destinations;
  // biome-ignore lint/correctness/useExhaustiveDependencies: `setNode` is a new function after each call
  useEffect(() => {
    if (isFirstTab && node) setNode(SIDEBAR_FIRST_TAB_KEY, node);
  }, [isFirstTab, node]);

  const label = title + tabLabelSuffix;
  const indicator = isActive ? styles.activeIndicator : styles.inactiveIndicator;
  return (
    <View style={styles.sidebarTabFocusGuideContainer}>
      <FocusGuide destinations={destinations} style={styles.sidebarTabFocusGuide} />
      <FocusableElement
        focusKey={tabKeyOf(section)}
        focusableRef={ref}
        onEnterPress={props.onPress}
        onFocusChange={props.onFocusChange}
        forceFocus={props.forceFocus}
        isFocusRestorable={props.isFocusRestorable}
        nextFocusUp={isFirstTab ? 'self' : undefined}
        nextFocusDown={isLastTab ? 'self' : undefined}
        accessibilityLabel={label}
        disableZoom
      >
        {(focused) => (
          <View style={[styles.sidebarTabContainer, focused && styles.sidebarTabContainerFocused]}>
            <View style={styles.iconContainer}>
              <TabIcon
                iconUrl={iconUrl}
                iconName={iconName}
                indicatorStyle={hasActiveIndicator && indicator}
              />
            </View>
            <Text numberOfLines={1} style={styles.sidebarTabText}>
              {label}
            </Text>
          </View>
        )}
      </FocusableElement>
    </View>
  );
}

/**
 * An entry of a side menu. To avoid renders, it ignores changes of all props except for `isActive`,
 * `focusRef`, and whether it is the first or the last tab, which changes when another tab appears.
 */
export const Tab = memo(
  PureTab,
  (before, after) =>
    before.isActive === after.isActive &&
    before.focusRef === after.focusRef &&
    before.isFirstTab === after.isFirstTab &&
    before.isLastTab === after.isLastTab,
);
