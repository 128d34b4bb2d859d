/*
 * Wraps the fight card in the player's menu overlay if the video has any bouts.
 */
import { BUTTON_LABELS } from '../../../localisation/labelKeys';
import { MenuOverlayContainer } from '../menus/MenuOverlayContainer';
import type { PlayerMenuProps } from '../menus/PlayerMenu';
import { panelWidths } from '../menus/panelWidths';
import { SubEventsOverlay } from './SubEventsOverlay';

/**
 * A missing list and an empty one both give null. With && instead, an empty list would yield the
 * number 0.
 */
export const SubEventsOverlayContainer = ({ video, ...menu }: PlayerMenuProps) =>
  video.subEvents?.length ? (
    <MenuOverlayContainer {...menu} width={panelWidths.SUBEVENTS} label={BUTTON_LABELS.SUBEVENTS}>
      <SubEventsOverlay subEvents={video.subEvents} />
    </MenuOverlayContainer>
  ) : null;
