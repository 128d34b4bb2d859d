import { StyleSheet, View } from 'react-native';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { Loader } from '../../components/Loader';
import { Text } from '../../components/Text';
import { useIsOffline } from '../../components/useIsOffline';
import { FocusKeys } from '../../focus/focusKeys';
import { em, Styles } from '../../foundation/theme/metrics';
import { useTranslate } from '../../localisation/context';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../../localisation/labelKeys';
import { navigateToHome } from '../../navigation/navigator';
import type { Results } from './searchRows';

interface Props {
  notice: NonNullable<Results['notice']>;
  /**
   * Whether there are no rows below the notice. If so, the notice that nothing was found has a button
   * to Home, so that the viewer has something to focus.
   */
  isOnlyContent: boolean;
  onRetry: () => void;
}

/**
 * The message or loader above the rows. Displayed while a search is running, after it has failed, or if
 * it has no results.
 */
export function SearchNotice({ notice, isOnlyContent, onRetry }: Props) {
  const { translate } = useTranslate();
  const errorDescription = useIsOffline()
    ? ERROR_DESCRIPTION_LABELS.OFFLINE
    : ERROR_DESCRIPTION_LABELS.APPLE_TV_ERROR_MESSAGE;
  if (notice === 'loading') {
    return (
      <View style={styles.box}>
        <Loader />
      </View>
    );
  }
  const hasFailed = notice === 'failed';
  const button = hasFailed
    ? { label: BUTTON_LABELS.TRY_AGAIN, onPress: onRetry }
    : isOnlyContent && { label: BUTTON_LABELS.HOME, onPress: navigateToHome };
  return (
    <View role="alert" style={styles.box}>
      <Text heading>
        {translate(
          hasFailed ? ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE : ERROR_TITLE_LABELS.NO_RESULTS,
        )}
      </Text>
      <Text subheading>
        {translate(hasFailed ? errorDescription : ERROR_DESCRIPTION_LABELS.NO_RESULTS_SUBTITLE)}
      </Text>
      {button && (
        <View style={styles.button}>
          <Button
            focusKey={FocusKeys.ERROR_BUTTON}
            toUpperCase
            size="small"
            backgroundColor={BackgroundColor.PRIMARY}
            {...button}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { justifyContent: 'center', height: em(11.5), paddingHorizontal: Styles.GUTTER },
  button: { alignSelf: 'flex-start', marginTop: Styles.GUTTER_SMALL },
});
