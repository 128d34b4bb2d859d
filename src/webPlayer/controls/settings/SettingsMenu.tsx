/*
 * Displays the first list of the settings menu and, next to it, the setting that was selected
 * there. `Panel` holds two levels of state: the selected setting, and the id of a nested list that
 * this setting reports through `selectSubMenuItem`. Together they tell the navigation and the
 * scrolling which list is displayed. The available settings come from the context and can change
 * while the menu is open, so the selection is checked in each render.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { stringEnum, type ValueOf } from '../../../foundation/stringEnum';
import { setFocusRole } from '../../../platform/focusEngine';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { useOpenMenu } from '../core/useOpenMenu';
import { useScrollable } from '../core/useScrollable';
import { css } from '../helpers/css';
import { AudioTracks } from './AudioTracks';
import { BandwidthUsageOptions } from './BandwidthUsageOptions';
import { SettingsEntry } from './items';
import { PlaybackSpeed } from './PlaybackSpeed';
import { QualityLevels } from './QualityLevels';
import { useSettingsContext } from './SettingsContext';
import { TextTracks } from './TextTracks';
import { useListNavigation } from './useListNavigation';

/**
 * These values also serve as list ids: an entry carries the id of the list that it opens, and the
 * navigation receives the same id.
 */
export const MenuOption = stringEnum('PLAYBACK_SPEED', 'TEXT_TRACKS', 'QUALITY', 'AUDIO_TRACKS');
export type MenuOption = ValueOf<typeof MenuOption>;

/** Returns the settings that are available now, in the order in which they are displayed. */
function useMenuOptions() {
  const { hideAudioTracks, hideTextTracks, playbackSpeeds, qualityLevelsOptions } =
    useSettingsContext();
  const { hideQualityLevels, showBandwidthUsageOptions } = qualityLevelsOptions;
  // `isOffered` is used as a condition only, so the array of speeds can stand for true and
  // undefined for false. Quality also remains if its levels are hidden by an option but the
  // bandwidth choices are still available.
  const options = [
    { option: MenuOption.PLAYBACK_SPEED, name: 'Playback speed', isOffered: playbackSpeeds },
    { option: MenuOption.AUDIO_TRACKS, name: 'Audio', isOffered: !hideAudioTracks },
    { option: MenuOption.TEXT_TRACKS, name: 'Subtitles/CC', isOffered: !hideTextTracks },
    {
      option: MenuOption.QUALITY,
      name: 'Quality',
      isOffered: !hideQualityLevels || showBandwidthUsageOptions,
    },
  ];
  return options.filter(({ isOffered }) => isOffered);
}

/**
 * This list stays rendered while a setting is open. `Panel` then marks itself with the class
 * `tk-settings-menu--item-selected`.
 */
export const MenuItems = ({ onClick }: { onClick: (option: MenuOption) => void }) => (
  <div className="tk-settings-menu__menu-items" role="menu">
    {useMenuOptions().map(({ option, name }) => (
      <SettingsEntry key={option} listId={option} onClick={() => onClick(option)}>
        {translateText(name)}
      </SettingsEntry>
    ))}
  </div>
);

interface SubMenuProps {
  activeMenu?: MenuOption;
  goBack: () => void;
  /**
   * Called when the open setting displays another of its lists. Receives the id of that list, or
   * undefined for the first one.
   */
  selectSubMenuItem: (subMenuItem?: string) => void;
}

export function SubMenu({ activeMenu, ...callbacks }: SubMenuProps) {
  const { playbackSpeeds, qualityLevelsOptions } = useSettingsContext();
  // Separates the flag that is used here from the options that `QualityLevels` takes as props.
  const { hideQualityLevels, ...qualityOptions } = qualityLevelsOptions;
  switch (activeMenu) {
    case MenuOption.PLAYBACK_SPEED:
      return (
        playbackSpeeds && (
          <PlaybackSpeed goBack={callbacks.goBack} playbackSpeeds={playbackSpeeds} />
        )
      );
    case MenuOption.AUDIO_TRACKS:
      return <AudioTracks goBack={callbacks.goBack} />;
    case MenuOption.TEXT_TRACKS:
      return <TextTracks {...callbacks} />;
    case MenuOption.QUALITY:
      // Without a list of qualities, the bandwidth choices are the whole setting. They get no
      // `goBack`, so they have no heading and stay open after a choice.
      if (hideQualityLevels) return <BandwidthUsageOptions />;
      return <QualityLevels {...callbacks} {...qualityOptions} />;
    default:
      return null;
  }
}

interface Props {
  isOpen: boolean;
  onClose: () => void;
}

function Panel({ isOpen, onClose }: Props) {
  const { controls } = usePlayerContext();
  const options = useMenuOptions();
  const panel = useRef<HTMLDivElement>(null);
  const [selected, setSelected] = useState<MenuOption>();
  const [subMenuItem, selectSubMenuItem] = useState<string>();
  // Selects a setting, or the first list if called without one. The nested id has to be cleared as
  // well, or it would hide the new selection from the navigation, which prefers it.
  const select = (option?: MenuOption) => {
    setSelected(option);
    selectSubMenuItem(undefined);
  };
  const goBack = () => select();
  // Return to the first list if the selected setting isn't available any longer: a Chromecast receiver,
  // for example, doesn't support other speeds.
  if (selected && !options.some(({ option }) => option === selected)) goBack();

  useOpenMenu(panel, isOpen, onClose);
  // Each of these values changes which rows are displayed, and so the height that has to be
  // measured.
  useScrollable({ parentElement: controls.getRootElement(), targetElement: panel }, [
    isOpen,
    selected,
    subMenuItem,
  ]);
  // Passes the innermost list. In the caption settings, for example, the id goes from TEXT_TRACKS
  // to the id of the options and then to FONT_COLOR. It is undefined for the first list.
  useListNavigation({ panel, isOpen, listId: subMenuItem ?? selected, goToFirstList: goBack });
  // Runs once for each mounted panel, which is enough because its element stays the same until the
  // key changes.
  useLayoutEffect(() => {
    if (!panel.current) return;
    // With 'nearest', a row that is already fully visible doesn't move the list.
    setFocusRole(panel.current, { onFocus: (row) => row.scrollIntoView({ block: 'nearest' }) });
  }, []);

  return (
    <div
      ref={panel}
      className={css('tk-settings-menu', {
        'tk-settings-menu--open': isOpen,
        'tk-settings-menu--item-selected': selected,
      })}
    >
      <div className="tk-settings-menu__content">
        <MenuItems onClick={select} />
        <SubMenu activeMenu={selected} goBack={goBack} selectSubMenuItem={selectSubMenuItem} />
      </div>
    </div>
  );
}

/**
 * The settings menu. Its React key changes when it opens, so that it starts with the first list again.
 */
export const SettingsMenu = (props: Props) => <Panel key={String(props.isOpen)} {...props} />;
