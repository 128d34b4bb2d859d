import { BackPressComponent } from '../../../focus/BackPressComponent';
import { useRemoteKey } from '../../../focus/useRemoteKey';

/** Replaces the sign-in form by the code again when the viewer presses the back key or the menu key. */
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
