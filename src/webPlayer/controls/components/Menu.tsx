/*
 * Renders one list of items in a `HoverMenu`, below a heading if `header` is given, and passes the
 * remaining props on.
 */
import { HoverMenu, type HoverMenuItem, HoverMenuItems, type HoverMenuProps } from './HoverMenu';

interface Props extends HoverMenuProps {
  header?: string;
  items: HoverMenuItem[];
}

/** A menu with a single list. */
export const Menu = ({ header, items, ...props }: Props) => (
  <HoverMenu {...props}>
    {header && <div className="tk-menu__heading">{header}</div>}
    <HoverMenuItems items={items} />
  </HoverMenu>
);
