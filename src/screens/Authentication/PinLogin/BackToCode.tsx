import { BackPressComponent } from '../../../focus/BackPressComponent';
import { useRemoteKey } from '../../../focus/useRemoteKey';

/**
 * Displays the code again when the viewer presses Back or Menu in the sign-in form that has replaced
 * it.
 */
export function BackToCode({ onBack }: { onBack: () => void }) {
  useRemoteKey('menu', onBack);
  return (
    <BackPressComponent
      callback={() => {
        onBack();
        return true;
      }}
    />
  );
}
