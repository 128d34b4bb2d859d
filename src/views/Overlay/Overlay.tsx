import { useLayoutEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { CrashBoundary } from '../../focus/CrashBoundary';
import { FocusContainer } from '../../focus/FocusContainer';
import { FocusKeys } from '../../focus/focusKeys';
import { getTheme } from '../../foundation/theme/theme';
import { ERROR_CODES } from '../../lib/store/overlay/errors';
import { Overlays } from '../../lib/store/overlay/overlays';
import { useStore } from '../../lib/store/useStore';
import { FocusView } from '../../platform/FocusView';
import { onBackKey } from '../../platform/remote';
import { ErrorOverlay, type ErrorOverlayPayload } from './ErrorOverlay';
import { FailedOverlay } from './FailedOverlay';
import { overlayViews } from './overlayViews';

const defaultError: ErrorOverlayPayload = {
  code: ERROR_CODES.ERROR,
  goBackButton: false,
  closeButton: true,
};

function OverlayContent({ route, payload }: { route: string; payload: unknown }) {
  // Ignore the back key until the content of the overlay handles it. Otherwise the screen below would
  // react.
  useLayoutEffect(() => onBackKey(() => true), []);
  if (route === Overlays.Error) {
    return <ErrorOverlay payload={(payload as ErrorOverlayPayload) ?? defaultError} />;
  }
  const View = overlayViews[route];
  if (!View) throw new Error('Overlay not found');
  return <View payload={(payload as object) ?? {}} />;
}

/**
 * Returns a number that changes each time an overlay is opened. As a React key, it gives each overlay a
 * new state.
 */
function useOpeningNumber(route: string | undefined, payload: unknown): number {
  const [lastOpening, setLastOpening] = useState({ route, payload, number: 0 });
  if (lastOpening.route === route && lastOpening.payload === payload) return lastOpening.number;
  const number = lastOpening.number + 1;
  setLastOpening({ route, payload, number });
  return number;
}

/** The open overlay, displayed above all screens. It keeps the focus inside. */
export function Overlay() {
  const { route, payload, styleOverrides } = useStore(({ overlay }) => overlay, Object.is);
  const openingNumber = useOpeningNumber(route, payload);
  if (!route) return null;
  return (
    <FocusContainer focusKey={FocusKeys.OVERLAY} isFocusBoundary>
      <FocusView
        isLayer
        trapFocusUp
        trapFocusDown
        trapFocusLeft
        trapFocusRight
        style={[
          styles.overlay,
          { backgroundColor: getTheme().OVERLAY_BACKGROUND_COLOR },
          styleOverrides,
        ]}
      >
        <CrashBoundary key={openingNumber} fallback={() => <FailedOverlay />}>
          <OverlayContent route={route} payload={payload} />
        </CrashBoundary>
      </FocusView>
    </FocusContainer>
  );
}

const styles = StyleSheet.create({
  overlay: { alignItems: 'center', justifyContent: 'center' },
});
