import { BackPressComponent } from '../../../focus/BackPressComponent';
import { useRemoteKey } from '../../../focus/useRemoteKey';

/** Replaces the sign-in form with the sign-in code when the viewer presses the back or the menu key. */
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
