import { ErrorView } from '../../components/ErrorView';
import { FocusKeys } from '../../focus/focusKeys';
import {
  BUTTON_LABELS,
  ERROR_DESCRIPTION_LABELS,
  ERROR_TITLE_LABELS,
} from '../../localisation/labelKeys';
import { goBack } from '../../navigation/navigator';

/**
 * An error message in place of a page that can't be loaded. Without `onRetry`, its button navigates
 * back.
 */
export const MissingPage = ({ onRetry }: { onRetry?: () => void }) => (
  <ErrorView
    title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
    subtitle={ERROR_DESCRIPTION_LABELS.CONTENT_NOT_AVAILABLE}
    trapFocus
    buttons={[
      {
        text: onRetry ? BUTTON_LABELS.TRY_AGAIN : BUTTON_LABELS.GO_BACK,
        focusKey: FocusKeys.ERROR_BUTTON,
        onPress: onRetry ?? goBack,
      },
    ]}
  />
);
