import { ErrorView } from '../../components/ErrorView';
import { BUTTON_LABELS, ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { goBack } from '../../navigation/navigator';

/** The error view in place of a video that can't be loaded. The message is a label key. */
export const VideoError = ({ message, onRetry }: { message: string; onRetry(): void }) => (
  <ErrorView
    title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
    subtitle={message}
    buttons={[
      { text: BUTTON_LABELS.TRY_AGAIN, onPress: onRetry, forceFocus: true },
      { text: BUTTON_LABELS.BACK, onPress: goBack },
    ]}
  />
);
