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

function Shown({ route, payload }: { route: string; payload: unknown }) {
  // The view has the back key once it is loaded. Until then nobody below may have it either.
  useLayoutEffect(() => onBackKey(() => true), []);
  if (route === Overlays.Error) {
    return <ErrorOverlay payload={(payload as ErrorOverlayPayload) ?? defaultError} />;
  }
  const View = overlayViews[route];
  if (!View) throw new Error('Overlay not found');
  return <View payload={(payload as object) ?? {}} />;
}

/** Another number for each opening: another payload is another overlay, which starts anew. */
function useOpening(route: string | undefined, payload: unknown): number {
  const [last, setLast] = useState({ route, payload, number: 0 });
  if (last.route === route && last.payload === payload) return last.number;
  const number = last.number + 1;
  setLast({ route, payload, number });
  return number;
}

/** Draws what is open over all screens, and keeps the focus in it. */
export function Overlay() {
  const { route, payload, styleOverrides } = useStore(({ overlay }) => overlay, Object.is);
  const opening = useOpening(route, payload);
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
        <CrashBoundary key={opening} fallback={() => <FailedOverlay />}>
          <Shown route={route} payload={payload} />
        </CrashBoundary>
      </FocusView>
    </FocusContainer>
  );
}

const styles = StyleSheet.create({
  overlay: { alignItems: 'center', justifyContent: 'center' },
});
