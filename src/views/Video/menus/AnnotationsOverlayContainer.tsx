import { use } from 'react';
import { useAnnotationsContext } from '../annotations';
import { VideoContextNative } from '../playerContexts';
import { AnnotationsOverlay } from './AnnotationsOverlay';
import { MenuOverlayContainer } from './MenuOverlayContainer';
import type { PlayerMenuProps } from './PlayerMenu';
import { panelWidths } from './panelWidths';

export function AnnotationsOverlayContainer({ isMenuVisible, closeMenu }: PlayerMenuProps) {
  const { chapters } = useAnnotationsContext();
  const { seekTo, getPosition } = use(VideoContextNative).controls;
  return (
    <MenuOverlayContainer
      isMenuVisible={isMenuVisible}
      closeMenu={closeMenu}
      width={panelWidths.ANNOTATIONS}
    >
      {/* Keep the panel open even if there are no chapters, so that the back key closes the panel and
          not the player. */}
      {chapters.length > 0 && (
        <AnnotationsOverlay chapters={chapters} seekTo={seekTo} getPosition={getPosition} />
      )}
    </MenuOverlayContainer>
  );
}
