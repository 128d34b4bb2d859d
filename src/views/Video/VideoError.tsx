import { ErrorView } from '../../components/ErrorView';
import { BUTTON_LABELS, ERROR_TITLE_LABELS } from '../../localisation/labelKeys';
import { goBack } from '../../navigation/navigator';

interface Props {
  /** Whatever failed, the viewer reads the same. */
  error: unknown;
  /** The key of a text. */
  message: string;
}

/** In place of a video that cannot be had. */
export const VideoError = ({ message }: Props) => (
  <ErrorView
    title={ERROR_TITLE_LABELS.DEFAULT_ERROR_MESSAGE}
    subtitle={message}
    buttons={[{ text: BUTTON_LABELS.BACK, onPress: goBack }]}
  />
);
