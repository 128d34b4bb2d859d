import { BackPressComponent } from '../../../focus/BackPressComponent';
import { useRemoteKey } from '../../../focus/useRemoteKey';

/** From the form, back leads to the code before it leads out. */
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
