import { HoverMenu, type HoverMenuItem, HoverMenuItems, type HoverMenuProps } from './HoverMenu';

interface Props extends HoverMenuProps {
  sections: HoverMenuItem[][];
  /** One for each section; those beyond the last have none. */
  headings: string[];
}

/** Several lists beside each other. */
export const MultiMenu = ({ sections, headings, ...props }: Props) => (
  <HoverMenu {...props}>
    {sections.map((items, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a section is its place
      <div key={index} className="tk-menu__section">
        <div className="tk-menu__heading">{headings[index]}</div>
        <HoverMenuItems items={items} />
      </div>
    ))}
  </HoverMenu>
);
