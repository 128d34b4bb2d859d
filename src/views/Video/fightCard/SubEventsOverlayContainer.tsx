import { Text } from '../../../components/Text';
import { MenuOverlayContainer } from '../menus/MenuOverlayContainer';
import type { PlayerMenuProps } from '../menus/PlayerMenu';

export const SubEventsOverlayContainer = ({ video, ...menu }: PlayerMenuProps) => (
  <MenuOverlayContainer {...menu}>
    <Text>{video.title}</Text>
  </MenuOverlayContainer>
);
