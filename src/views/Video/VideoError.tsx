import { ErrorView } from '../../components/ErrorView';
import { BUTTON_LABELS, ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { goBack } from '../../navigation/navigator';

/** In place of a video that cannot be had. The message is the key of a text. */
export const VideoError = ({ message, onRetry }: { message: string; onRetry(): void }) => (
  <ErrorView
    title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
    subtitle={message}
    buttons={[
      { text: BUTTON_LABELS.TRY_AGAIN, onPress: onRetry },
      { text: BUTTON_LABELS.BACK, onPress: goBack },
    ]}
  />
);
