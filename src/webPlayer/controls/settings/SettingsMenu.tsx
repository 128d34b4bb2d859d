import { useLayoutEffect, useRef, useState } from 'react';
import { sameNames, type ValueOf } from '../../../foundation/sameNames';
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
import { useWayThroughLists } from './useWayThroughLists';

export const MenuOption = sameNames('PLAYBACK_SPEED', 'TEXT_TRACKS', 'QUALITY', 'AUDIO_TRACKS');
export type MenuOption = ValueOf<typeof MenuOption>;

/** What can be set at present, in the order shown. */
function useMenuOptions() {
  const { hideAudioTracks, hideTextTracks, playbackSpeeds, qualityLevelsOptions } =
    useSettingsContext();
  const { hideQualityLevels, showBandwidthUsageOptions } = qualityLevelsOptions;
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

export const MenuItems = ({ onClick }: { onClick: (option: MenuOption) => void }) => (
  <div className="tk-settings-menu__menu-items" role="menu">
    {useMenuOptions().map(({ option, name }) => (
      <SettingsEntry key={option} place={option} onClick={() => onClick(option)}>
        {translateText(name)}
      </SettingsEntry>
    ))}
  </div>
);

interface SubMenuProps {
  activeMenu?: MenuOption;
  goBack: () => void;
  /** Told where in the list the viewer is. */
  selectSubMenuItem: (item?: string) => void;
}

export function SubMenu({ activeMenu, ...ways }: SubMenuProps) {
  const { playbackSpeeds, qualityLevelsOptions } = useSettingsContext();
  const { hideQualityLevels, ...qualityOptions } = qualityLevelsOptions;
  switch (activeMenu) {
    case MenuOption.PLAYBACK_SPEED:
      return (
        playbackSpeeds && <PlaybackSpeed goBack={ways.goBack} playbackSpeeds={playbackSpeeds} />
      );
    case MenuOption.AUDIO_TRACKS:
      return <AudioTracks goBack={ways.goBack} />;
    case MenuOption.TEXT_TRACKS:
      return <TextTracks {...ways} />;
    case MenuOption.QUALITY:
      if (hideQualityLevels) return <BandwidthUsageOptions />;
      return <QualityLevels {...ways} {...qualityOptions} />;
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
  const [chosen, setChosen] = useState<MenuOption>();
  const [item, selectSubMenuItem] = useState<string>();
  const choose = (option?: MenuOption) => {
    setChosen(option);
    selectSubMenuItem(undefined);
  };
  const goBack = () => choose();
  // It may end while the viewer looks at it: a receiver knows no speeds.
  if (chosen && !options.some(({ option }) => option === chosen)) goBack();

  useOpenMenu(panel, isOpen, onClose);
  useScrollable({ parentElement: controls.getRootElement(), targetElement: panel }, [
    isOpen,
    chosen,
    item,
  ]);
  useWayThroughLists({ panel, isOpen, place: item ?? chosen, leave: goBack });
  useLayoutEffect(() => {
    if (!panel.current) return;
    setFocusRole(panel.current, { onFocus: (row) => row.scrollIntoView({ block: 'nearest' }) });
  }, []);

  return (
    <div
      ref={panel}
      className={css('tk-settings-menu', {
        'tk-settings-menu--open': isOpen,
        'tk-settings-menu--item-selected': chosen,
      })}
    >
      <div className="tk-settings-menu__content">
        <MenuItems onClick={choose} />
        <SubMenu activeMenu={chosen} goBack={goBack} selectSubMenuItem={selectSubMenuItem} />
      </div>
    </div>
  );
}

/** Each time that it opens, the viewer begins at the first list. */
export const SettingsMenu = (props: Props) => <Panel key={String(props.isOpen)} {...props} />;
