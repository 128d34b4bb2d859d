/*
 * Renders one focusable tab per entry of ExternalEPGTabs and reports the chosen day to the parent.
 * It holds no state: the parent passes the selected day back in, which marks the active tab. Focus
 * and selection are separate, so moving across the tabs changes only the focused look until Enter
 * is pressed.
 */
import { StyleSheet, View } from 'react-native';
import { TabTitle } from '../../../components/TabTitle';
import { FocusableElement } from '../../../focus/FocusableElement';
import { FocusContainer } from '../../../focus/FocusContainer';
import { FocusGuide } from '../../../focus/FocusGuide';
import { FocusKeys } from '../../../focus/focusKeys';
import { Styles } from '../../../foundation/theme/metrics';
import { useTranslate } from '../../../localisation/context';
import { ExternalEPGTabs, type GuideDay } from './guideDays';

interface Props {
  selectedMenuItem: GuideDay;
  /**
   * Also called when the tab of the selected day is pressed again.
   */
  onSelectMenuItem(day: GuideDay): void;
}

/** The tabs above the guide beside a video: today, tomorrow and later. */
export function EPGMenu({ selectedMenuItem, onSelectMenuItem }: Props) {
  const { translate } = useTranslate();
  // The tabs appear in the order in which ExternalEPGTabs declares them. Each value serves as
  // React key, as label key and as the suffix that makes the focus key unique. The forced focus is
  // tied to today's tab, whichever day is selected.
  return (
    <FocusGuide isEnabledForAndroid autoFocus>
      <FocusContainer focusKey={FocusKeys.EPG_SIDEBAR}>
        <View style={styles.days}>
          {Object.values(ExternalEPGTabs).map((day) => (
            <FocusableElement
              key={day}
              focusKey={`${FocusKeys.EPG_HEADER_TAB}-${day}`}
              accessibilityLabel={translate(day)}
              forceFocus={day === ExternalEPGTabs.TODAY}
              isFocusRestorable={false}
              onEnterPress={() => onSelectMenuItem(day)}
            >
              {(focused) => (
                <TabTitle
                  title={translate(day)}
                  focused={focused}
                  isActiveTab={day === selectedMenuItem}
                />
              )}
            </FocusableElement>
          ))}
        </View>
      </FocusContainer>
    </FocusGuide>
  );
}

const styles = StyleSheet.create({
  // Shift the tabs by their padding, so that the first text is aligned with the list below.
  days: { flexDirection: 'row', gap: Styles.GUTTER_SMALL, marginStart: -Styles.PADDING_SMALL },
});
