/*
 * Picks the panel for the type of menu that is open and hands it the remaining props. Visibility
 * is passed on rather than checked here, so a panel stays mounted while it closes and can finish
 * its animation.
 */
import type { ComponentType } from 'react';
import type { SessionVideo } from '../../../lib/store/video/model';
import { SubEventsOverlayContainer } from '../fightCard/SubEventsOverlayContainer';
import { EPGOverlayContainer } from '../guide/EPGOverlayContainer';
import { OVERLAY_TYPE } from '../overlayTypes';
import { AnnotationsOverlayContainer } from './AnnotationsOverlayContainer';
import type { MenuOverlayProps } from './MenuOverlayContainer';
import type { OverlayType } from './useMenuOverlay';
import { WatchlistOverlayContainer } from './WatchlistOverlayContainer';

export interface PlayerMenuProps extends MenuOverlayProps {
  video: SessionVideo;
}

/**
 * Types without an entry have no panel here. A component added to this table has to accept
 * `PlayerMenuProps`, though it may ignore some of them, as the chapters panel does with `video`.
 */
const panels: Partial<Record<OverlayType, ComponentType<PlayerMenuProps>>> = {
  [OVERLAY_TYPE.ANNOTATIONS]: AnnotationsOverlayContainer,
  [OVERLAY_TYPE.EPG]: EPGOverlayContainer,
  [OVERLAY_TYPE.SUBEVENTS]: SubEventsOverlayContainer,
  [OVERLAY_TYPE.WATCHLIST]: WatchlistOverlayContainer,
};

/** The panel that the viewer has opened with a button of the player, if any. */
export function PlayerMenu({ type, ...panel }: PlayerMenuProps & { type: OverlayType }) {
  const Panel = panels[type];
  return Panel ? <Panel {...panel} /> : null;
}
