import type { ReactNode } from 'react';
import { Pressable, type PressableProps } from '../components/Pressable';
import { translateText } from '../core/texts';
import { css } from '../helpers/css';
import { CheckIcon, ChevronLeft, ChevronRight } from '../icons/icons';

/** What leads to another list, and has the focus again when the viewer comes back from there. */
export const leadingTo = (place: string) =>
  ({
    focusKey: `PLAYER_SETTINGS_${place}`,
    role: 'menuitem',
    'aria-haspopup': 'menu',
  }) as const;

const WAY_BACK = 'PLAYER_SETTINGS_BACK';
export const findWayBack = (list: Element) =>
  list.querySelector<HTMLElement>(`[data-focus-key="${WAY_BACK}"]`);

interface ItemProps extends Omit<PressableProps, 'className'> {
  classNames?: string;
}

export const SettingsItem = ({ classNames, ...props }: ItemProps) => (
  <Pressable role="menuitem" className={css('tk-settings-menu__item', classNames)} {...props} />
);

/** The mark of the current choice. */
export const SettingsActiveItem = ({ isActive }: { isActive: boolean }) =>
  isActive && (
    <span className="tk-settings-menu__active-item">
      <CheckIcon />
    </span>
  );

interface ChoiceProps {
  isActive: boolean;
  onClick: () => void;
  children: ReactNode;
}

export const SettingsChoice = ({ isActive, onClick, children }: ChoiceProps) => (
  <SettingsItem role="menuitemradio" aria-checked={isActive} onClick={onClick}>
    <SettingsActiveItem isActive={isActive} />
    <span>{children}</span>
  </SettingsItem>
);

interface EntryProps extends ItemProps {
  place: string;
}

/** Opens a list of its own. */
export const SettingsEntry = ({ place, children, ...props }: EntryProps) => (
  <SettingsItem {...leadingTo(place)} {...props}>
    {children}
    <span>
      <ChevronRight />
    </span>
  </SettingsItem>
);

/** Beside the title of a list, it leads to something more. */
export const SettingsPageButton = ({ place, ...props }: Omit<EntryProps, 'classNames'>) => (
  <Pressable className="tk-settings-menu__page-button" {...leadingTo(place)} {...props} />
);

interface WayBackProps {
  onClick?: () => void;
  children: ReactNode;
}

/** To the list before. */
const WayBack = ({ onClick, children }: WayBackProps) => (
  <Pressable
    role="menuitem"
    focusKey={WAY_BACK}
    className="tk-settings-menu__nav-back"
    onClick={onClick}
  >
    <span className="icon-wrapper">
      <ChevronLeft />
    </span>
    {children}
  </Pressable>
);

interface HeadingProps extends WayBackProps {
  classNames?: string;
  /** Whether all of it leads back. */
  withIcon?: boolean;
}

export const SettingsHeading = ({
  children,
  classNames,
  onClick,
  withIcon = true,
}: HeadingProps) => (
  <div className={css('tk-settings-menu__heading', classNames)}>
    {withIcon ? <WayBack onClick={onClick}>{children}</WayBack> : children}
  </div>
);

export const SettingsSubHeading = ({ children }: { children: ReactNode }) => (
  <div className="tk-settings-menu__sub-heading">{children}</div>
);

interface ListProps {
  title: string;
  goBack: () => void;
  page?: ReactNode;
  children: ReactNode;
}

export const SettingsList = ({ title, goBack, page, children }: ListProps) => (
  <div className="tk-settings-menu__sub-menu" role="menu">
    <SettingsHeading classNames="tk-settings-menu__heading-space" withIcon={false}>
      <WayBack onClick={goBack}>{translateText(title)}</WayBack>
      {page}
    </SettingsHeading>
    {children}
  </div>
);
