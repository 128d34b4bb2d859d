/*
 * Shows the settings button and keeps whether its menu is open. The provider works out which
 * settings are available from the options and the player state, and has to surround the control,
 * which reads the result. The menu closes by the button, by its own `onClose`, by a click outside
 * or when the overlay becomes inactive.
 */
import { useEffect, useRef, useState } from 'react';
import { focusedElement, takeFocus } from '../../../platform/focusEngine';
import { Button } from '../components/Button';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { useOutsideClick } from '../core/useOutsideClick';
import { css } from '../helpers/css';
import { CogIcon } from '../icons/icons';
import { CLASSNAME, isSettingsNode } from './isSettingsNode';
import {
  SettingsContextProvider,
  type SettingsOptions,
  useSettingsContext,
} from './SettingsContext';
import { SettingsMenu } from './SettingsMenu';

function SettingsControl() {
  const { isOverlayActive } = usePlayerContext().state;
  const { showSettingsControl } = useSettingsContext();
  const [isOpen, setIsOpen] = useState(false);
  const cog = useRef<HTMLButtonElement>(null);

  // Without this, the menu would still be open when the overlay becomes active again.
  useEffect(() => {
    if (!isOverlayActive) setIsOpen(false);
  }, [isOverlayActive]);

  useOutsideClick(isOpen, isSettingsNode, () => {
    // Move the focus to the settings button, unless the viewer has clicked on another control. In that
    // case, `focusedElement()` returns undefined, because the control is outside of the open menu.
    if (focusedElement() && cog.current) takeFocus(cog.current);
    setIsOpen(false);
  });

  // This return has to stay below all hooks, because React needs the same hooks in each render,
  // even when no setting is available.
  if (!showSettingsControl) return null;
  return (
    <div className={css(CLASSNAME, 'tk-control', { [`${CLASSNAME}--open`]: isOpen })}>
      <SettingsMenu isOpen={isOpen} onClose={() => setIsOpen(false)} />
      <Button
        ref={cog}
        focusKey="PLAYER_CONTROL_SETTINGS"
        className="tk-menu__icon"
        label={translateText('Settings')}
        aria-haspopup="menu"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      >
        <CogIcon />
      </Button>
    </div>
  );
}

/** The settings button and its menu. */
export const Settings = (props: SettingsOptions) => (
  <SettingsContextProvider {...props}>
    <SettingsControl />
  </SettingsContextProvider>
);
