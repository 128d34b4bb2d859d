import { HoverMenu, type HoverMenuItem, HoverMenuItems, type HoverMenuProps } from './HoverMenu';

interface Props extends HoverMenuProps {
  sections: HoverMenuItem[][];
  headings: string[];
}

/** A menu with several lists next to each other. */
export const MultiMenu = ({ sections, headings, ...props }: Props) => (
  <HoverMenu {...props}>
    {sections.map((items, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a section has no other identity than its position
      <div key={index} className="tk-menu__section">
        <div className="tk-menu__heading">{headings[index]}</div>
        <HoverMenuItems items={items} />
      </div>
    ))}
  </HoverMenu>
);
