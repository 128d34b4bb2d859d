import type { ReactNode } from 'react';
import { Pressable, type PressableProps } from '../components/Pressable';
import { translateText } from '../core/texts';
import { css } from '../helpers/css';
import { CheckIcon, ChevronLeft, ChevronRight } from '../icons/icons';

/**
 * Returns the properties of a button that opens another list. The button gets the focus again when the
 * viewer returns from that list.
 */
export const getOpenerProps = (listId: string) =>
  ({
    focusKey: `PLAYER_SETTINGS_${listId}`,
    role: 'menuitem',
    'aria-haspopup': 'menu',
  }) as const;

const BACK_BUTTON = 'PLAYER_SETTINGS_BACK';
export const findBackButton = (list: Element) =>
  list.querySelector<HTMLElement>(`[data-focus-key="${BACK_BUTTON}"]`);

interface ItemProps extends Omit<PressableProps, 'className'> {
  classNames?: string;
}

export const SettingsItem = ({ classNames, ...props }: ItemProps) => (
  <Pressable role="menuitem" className={css('tk-settings-menu__item', classNames)} {...props} />
);

/** The check mark of the selected choice. */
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
  listId: string;
}

/** An item of the settings menu that opens another list. */
export const SettingsEntry = ({ listId, children, ...props }: EntryProps) => (
  <SettingsItem {...getOpenerProps(listId)} {...props}>
    {children}
    <span>
      <ChevronRight />
    </span>
  </SettingsItem>
);

/** A button next to the heading of a list in the settings menu. It opens another list. */
export const SettingsPageButton = ({ listId, ...props }: Omit<EntryProps, 'classNames'>) => (
  <Pressable className="tk-settings-menu__page-button" {...getOpenerProps(listId)} {...props} />
);

interface BackButtonProps {
  onClick?: () => void;
  withIcon?: boolean;
  children: ReactNode;
}

const BackButton = ({ onClick, withIcon = true, children }: BackButtonProps) => (
  <Pressable
    role="menuitem"
    focusKey={BACK_BUTTON}
    className="tk-settings-menu__nav-back"
    onClick={onClick}
  >
    {withIcon && (
      <span className="icon-wrapper">
        <ChevronLeft />
      </span>
    )}
    {children}
  </Pressable>
);

interface HeadingProps extends BackButtonProps {
  classNames?: string;
}

/**
 * The heading of a list in the settings menu. With an icon or `onClick`, the whole heading is a button
 * that returns to the previous list.
 */
export const SettingsHeading = ({
  children,
  classNames,
  onClick,
  withIcon = true,
}: HeadingProps) => (
  <div className={css('tk-settings-menu__heading', classNames)}>
    {withIcon || onClick ? (
      <BackButton {...{ onClick, withIcon }}>{children}</BackButton>
    ) : (
      children
    )}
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
      <BackButton onClick={goBack}>{translateText(title)}</BackButton>
      {page}
    </SettingsHeading>
    {children}
  </div>
);
