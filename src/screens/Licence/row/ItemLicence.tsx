/*
 * Renders the card of one plan as a focusable element: title, description and price above a band
 * at the bottom. `usePlanTexts` derives all variable texts from the props, and its `action` has
 * two uses: a press reaches `onPress` only if there is one, and the band shows it in place of the
 * status while the card has the focus. The height of the card comes from outside, so the
 * description takes whatever space the title and the price leave.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AccessibilityLabels } from '../../../components/accessibilityLabels';
import { FocusIndicator } from '../../../components/cards/FocusIndicator';
import { Text } from '../../../components/Text';
import { FocusableElement } from '../../../focus/FocusableElement';
import { FocusKeys } from '../../../focus/focusKeys';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import type { LicenceEntry } from '../../../lib/store/licence/model';
import { isLicenceActive } from '../../../lib/store/licence/planRules';
import { LicenceBand } from './LicenceBand';
import { Price } from './Price';
import { type ShownPlan, usePlanTexts } from './usePlanTexts';

/** The description of a plan, cut off after the last line that fits completely. */
function Description({ text }: { text?: string }) {
  // Starts at 0, so no text is rendered before the first layout. The view has `flex: 1`, so its
  // height doesn't depend on the text, and setting the lines can't trigger another measurement. A
  // height of 3.5 line heights gives 3 lines. 0 must not reach `numberOfLines`, where it means "no
  // limit".
  const [lines, setLines] = useState(0);
  return (
    <View
      onLayout={({ nativeEvent }) => setLines(Math.floor(nativeEvent.layout.height / LINE_HEIGHT))}
      style={styles.description}
    >
      {lines > 0 && (
        <Text numberOfLines={lines} style={styles.text}>
          {text}
        </Text>
      )}
    </View>
  );
}

interface Props extends ShownPlan {
  onPress(entry: LicenceEntry): void;
  /**
   * Called when the card gains the focus, not when it loses it, so a caller that stores the entry
   * keeps the last focused plan.
   */
  onFocus?: (entry: LicenceEntry) => void;
}

/**
 * The card of a plan, with its price and the viewer's status. A press on it buys the plan if that is
 * possible on this device.
 */
export const ItemLicence = memo(function ItemLicence(props: Props) {
  const { entry, priceIsLoading, onPress, onFocus } = props;
  // The default keeps "undefined" out of the accessibility label of a plan without a name.
  const { id, name = '', description } = entry.licence;
  // Without an `action`, the card can still have the focus, but a press does nothing.
  const { status, action, price, spokenText } = usePlanTexts(props);
  return (
    <FocusableElement
      focusKey={`${FocusKeys.LICENSES_ROW}-${id}`}
      accessibilityLabel={spokenText}
      disableZoom
      onEnterPress={() => action && onPress(entry)}
      onFocusChange={(focused) => focused && onFocus?.(entry)}
      style={styles.fill}
    >
      {(focused) => (
        <FocusIndicator focused={focused} disableZoom style={styles.card}>
          <View style={styles.content}>
            <Text
              numberOfLines={2}
              accessibilityLabel={`${AccessibilityLabels.LICENSE_TITLE} ${name}`}
              style={styles.title}
            >
              {name}
            </Text>
            <Description text={description} />
            {price && <Price {...price} priceIsLoading={priceIsLoading} />}
          </View>
          <LicenceBand
            status={status}
            action={focused ? action : undefined}
            isActive={isLicenceActive(entry)}
          />
        </FocusIndicator>
      )}
    </FocusableElement>
  );
});

const { WHITE_COLOR, TEXT_COLOR, TAB_NAV_COLOR } = getTheme();
/**
 * `Description` divides by this value and the text style uses it as its line height. If the two
 * differed, the last line could be cut through.
 */
const LINE_HEIGHT = em(1.4);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  card: {
    flex: 1,
    overflow: 'hidden',
    borderRadius: Styles.BORDER_RADIUS_BIGGER,
    backgroundColor: TAB_NAV_COLOR,
  },
  content: { flex: 1, padding: Styles.GUTTER },
  title: { color: WHITE_COLOR, fontSize: Styles.FONT_SIZE_BIG, fontWeight: 'bold' },
  description: { flex: 1, marginVertical: Styles.GUTTER_SMALL },
  text: { color: TEXT_COLOR, fontSize: Styles.FONT_SIZE, lineHeight: LINE_HEIGHT },
});
