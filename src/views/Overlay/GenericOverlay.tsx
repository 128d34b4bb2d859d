import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { findReason } from '../../alerts/getErrorLabel';
import { Button } from '../../components/Button';
import { BackgroundColor } from '../../components/buttonColors';
import { Loader } from '../../components/Loader';
import { Text } from '../../components/Text';
import { FocusKeys } from '../../focus/focusKeys';
import { em, Styles } from '../../foundation/theme/metrics';
import { failureOf } from '../../lib/store/core/failures';
import { useTranslate } from '../../localisation/context';
import { ALERTS, ERROR_DESCRIPTION_LABELS } from '../../localisation/labelKeys';
import { type OverlayPayload, useClose } from './useClose';
import { useMutedRootBackButton } from './useMutedRootBackButton';

interface Payload extends OverlayPayload {
  /**
   * Label key of the heading. The overlay translates only this text; `description` and the others are
   * translated already.
   */
  label?: string;
  description?: string;
  /**
   * Called when the viewer confirms the message. The viewer can't confirm it again, even if the action
   * fails.
   */
  action?: () => Promise<unknown>;
  actionButtonLabel?: string;
  closeLabel?: string;
  closeOnSuccess?: boolean;
  successLabel?: string;
  /**
   * Whether the buttons that confirm the action and that close its result ignore hasty presses, for
   * example because the action spends money.
   */
  isGuarded?: boolean;
}

type Progress = 'unconfirmed' | 'running' | 'done' | 'failed';

/**
 * Returns the label key of an error message: the reason that the service has sent, or a general
 * message.
 */
const getReasonLabel = (error: unknown) =>
  findReason(failureOf(error)) ?? ERROR_DESCRIPTION_LABELS.DEFAULT_ERROR_MESSAGE;

/** A message to the viewer. If it has an action, the viewer can confirm or cancel it. */
export function GenericOverlay({ payload }: { payload: Payload }) {
  const { action, actionButtonLabel, closeLabel, closeOnSuccess, successLabel, isGuarded } =
    payload;
  const { translate } = useTranslate();
  const [progress, setProgress] = useState<Progress>('unconfirmed');
  const [reason, setReason] = useState('');
  const close = useClose(payload);
  useMutedRootBackButton();

  async function runAction() {
    setProgress('running');
    try {
      await action?.();
    } catch (error) {
      console.warn('The action that the viewer confirmed has failed', error);
      setReason(getReasonLabel(error));
      setProgress('failed');
      return;
    }
    setProgress('done');
    if (closeOnSuccess) close();
  }

  const failure = progress === 'failed' && translate(reason);
  const success = progress === 'done' && successLabel;
  const hasQuestion = action && actionButtonLabel && progress === 'unconfirmed';
  return (
    <View style={styles.column}>
      <Text heading style={styles.text}>
        {failure || success || translate(payload.label ?? '')}
      </Text>
      {payload.description && !failure && (
        <Text subheading style={[styles.text, styles.description]}>
          {payload.description}
        </Text>
      )}
      <View style={styles.buttons}>
        {progress === 'running' && <Loader />}
        {hasQuestion && (
          <Button
            focusKey={FocusKeys.OVERLAY_GENERIC_MESSAGE}
            text={actionButtonLabel}
            backgroundColor={BackgroundColor.PRIMARY}
            forceFocus
            isFocusRestorable={false}
            isGuarded={isGuarded}
            onPress={runAction}
            style={styles.button}
          />
        )}
        {progress !== 'running' && (
          <Button
            focusKey={FocusKeys.OVERLAY_GENERIC_ACTION}
            text={closeLabel ?? translate(ALERTS.OK)}
            backgroundColor={
              action && progress !== 'failed' ? BackgroundColor.SECONDARY : BackgroundColor.PRIMARY
            }
            forceFocus={!hasQuestion}
            isGuarded={isGuarded && !hasQuestion}
            onPress={close}
            style={styles.button}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { width: '60%', alignItems: 'center' },
  text: { textAlign: 'center' },
  description: { fontSize: Styles.FONT_SIZE_BIG, lineHeight: em(1.75) },
  buttons: {
    flexDirection: 'row',
    justifyContent: 'center',
    gap: Styles.GUTTER,
    minWidth: Styles.LARGE_BUTTON_WIDTH,
    minHeight: Styles.BUTTON_HEIGHT,
    marginTop: Styles.GUTTER_BIG,
  },
  button: { minWidth: em(9), marginBottom: 0, paddingHorizontal: Styles.PADDING },
});
