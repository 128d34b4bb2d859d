import { Button } from '../../src/components/Button';
import { BackgroundColor } from '../../src/components/buttonColors';
import { ScreenContainer } from '../../src/focus/ScreenContainer';
import { STACK_NAMES } from '../../src/navigation/routes';
import { useOverlay } from '../../src/views/Overlay/OverlayContext';
import { showScreen } from './frame';

/** The functions that open and close overlays over the page's screen. */
export const overlays: Partial<ReturnType<typeof useOverlay>> = {};

function Screen() {
  Object.assign(overlays, useOverlay());
  return (
    <ScreenContainer screenName={STACK_NAMES.Main}>
      <Button focusKey="ONE" text="One" backgroundColor={BackgroundColor.DARK} forceFocus />
      <Button focusKey="TWO" text="Two" backgroundColor={BackgroundColor.DARK} />
    </ScreenContainer>
  );
}
await showScreen(Screen);
