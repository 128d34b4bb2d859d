/*
 * Shows the translated terms in a `ScrollablePagedView`, on top of a landing picture and a
 * gradient that fills the whole screen. The paged view does the scrolling and decides when its
 * second button confirms; this screen only supplies the texts and what the buttons do. Both
 * cancelling and agreeing call `goBack`, so neither choice is stored or passed on from here.
 */
import { StyleSheet, View } from 'react-native';
import { LandingPicture } from '../../../components/LandingPicture';
import { Text } from '../../../components/Text';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { em, Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { ALERTS, BUTTON_LABELS, TERMS_LABELS } from '../../../localisation/labelKeys';
import { goBack } from '../../../navigation/navigator';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { Gradient } from '../../../platform/Gradient';
import { ScrollablePagedView } from './ScrollablePagedView';

/** The screen with the terms under which plans are sold. */
export function LicenceTerms() {
  const { translate } = useTranslate();
  return (
    <ScreenContainer screenName={ROUTE_NAMES.LicenceTerms} hasSidebar>
      <LandingPicture />
      <Gradient to="bottom" colors={getTheme().BLACK_GRADIENT} style={StyleSheet.absoluteFill} />
      <View style={styles.page}>
        <ScrollablePagedView
          title={translate(TERMS_LABELS.TITLE)}
          buttonCancelLabel={translate(ALERTS.CANCEL)}
          buttonNextLabel={translate(BUTTON_LABELS.NEXT)}
          buttonConfirmLabel={translate(TERMS_LABELS.AGREE)}
          onCancel={goBack}
          onConfirm={goBack}
        >
          <Text style={styles.text}>{translate(TERMS_LABELS.CONTENT)}</Text>
        </ScrollablePagedView>
      </View>
    </ScreenContainer>
  );
}

/**
 * Read once when the module loads, unlike the gradient's colours, which are read at each render. A
 * theme set after this import would not reach these text styles.
 */
const { WHITE_COLOR, SECONDARY_FONT } = getTheme();
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', padding: Styles.GUTTER_LARGE },
  text: {
    color: WHITE_COLOR,
    fontFamily: SECONDARY_FONT,
    fontSize: Styles.FONT_SIZE_BIG,
    lineHeight: em(1.9),
  },
});
