/*
 * Lets the viewer choose a text track, turn the captions off or change how they look. The lists
 * form three levels: the tracks, the caption settings and the choices for one of these settings.
 * `TextTracks` keeps the id of the displayed list and reports each change to the menu around it.
 * Going back leads up one level at a time, and from the tracks it leaves this setting.
 */
import { useState } from 'react';
import type { PlayerTextTrack } from '../../engine/core/types';
import { isTextTrackEqual } from '../captions/isTextTrackEqual';
import { SubMenuOption, type TextTrackOption } from '../captions/options';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { CaptionStyle } from './CaptionStyle';
import { captionStyles } from './captionStyles';
import {
  SettingsChoice,
  SettingsEntry,
  SettingsItem,
  SettingsList,
  SettingsPageButton,
} from './items';

const { SHOW_TEXT_TRACK_OPTIONS } = SubMenuOption;

interface ListProps {
  goBack: () => void;
  openSubMenu: () => void;
}

/**
 * The button for the caption settings appears only if the player renders the captions as HTML and
 * isn't casting.
 */
function TextTracksList({ goBack, openSubMenu }: ListProps) {
  const { controls, state } = usePlayerContext();
  const { currentTextTrack, isCasting, textTracks, useHtmlTextTracks } = state;
  // Returns a click handler for a track. Without a track, as in the row 'Off', the handler sets
  // undefined, which leaves no track selected.
  const choose = (track?: PlayerTextTrack) => () => {
    controls.setTextTrack(track);
    goBack();
  };
  return (
    <SettingsList
      title="Subtitles/CC"
      goBack={goBack}
      page={
        useHtmlTextTracks &&
        !isCasting && (
          <SettingsPageButton listId={SHOW_TEXT_TRACK_OPTIONS} onClick={openSubMenu}>
            {translateText('Options')}
          </SettingsPageButton>
        )
      }
    >
      <SettingsChoice isActive={!currentTextTrack} onClick={choose()}>
        {translateText('Off')}
      </SettingsChoice>
      {textTracks.map((track) => (
        <SettingsChoice
          key={[track.kind, track.lang, track.label].join()}
          isActive={isTextTrackEqual(track, currentTextTrack)}
          onClick={choose(track)}
        >
          {track.label}
        </SettingsChoice>
      ))}
    </SettingsList>
  );
}

interface OptionsProps {
  goBack: () => void;
  setActiveTextTrackOption: (option: TextTrackOption) => void;
}

/** The list of all caption settings. */
function TextTrackOptions({ goBack, setActiveTextTrackOption }: OptionsProps) {
  // The reset is passed directly as a click handler, so the list stays open after it.
  const { controls } = usePlayerContext();
  return (
    <SettingsList title="Options" goBack={goBack}>
      {captionStyles.map(({ option, name }) => (
        <SettingsEntry
          key={option}
          listId={option}
          classNames="tk-settings-menu__item-space"
          onClick={() => setActiveTextTrackOption(option)}
        >
          {translateText(name)}
        </SettingsEntry>
      ))}
      <SettingsItem
        classNames="tk-settings-menu__item-space"
        onClick={controls.resetHtmlTextTrackDisplaySettings}
      >
        {translateText('Reset')}
      </SettingsItem>
    </SettingsList>
  );
}

interface Props {
  goBack: () => void;
  /**
   * Called when this setting displays another of its lists, such as the caption settings. Receives the
   * id of that list, or undefined for the first one.
   */
  selectSubMenuItem: (item?: string) => void;
}

export function TextTracks({ goBack, selectSubMenuItem }: Props) {
  // Undefined stands for the list of tracks. Other values are the id of the caption settings or of
  // a single one, such as FONT_COLOR.
  const [listId, setListId] = useState<SubMenuOption | TextTrackOption>();
  // Changes both copies of the id together. If the menu didn't receive it, its navigation and its
  // scrolling would still work with the previous list.
  const openList = (listId?: SubMenuOption | TextTrackOption) => {
    selectSubMenuItem(listId);
    setListId(listId);
  };
  const showOptions = () => openList(SHOW_TEXT_TRACK_OPTIONS);
  if (!listId) return <TextTracksList goBack={goBack} openSubMenu={showOptions} />;
  if (listId === SHOW_TEXT_TRACK_OPTIONS) {
    return <TextTrackOptions goBack={() => openList()} setActiveTextTrackOption={openList} />;
  }
  // Here, going back leads to the caption settings and not to the tracks, so that the viewer can
  // go on with another setting.
  return <CaptionStyle option={listId} goBack={showOptions} />;
}
