export {
  TEXT_CONTAINER_CLASSNAME,
  TEXT_TRACK_TEXT_CLASSNAME,
  TEXT_WRAPPER_CLASSNAME,
  TEXT_WRAPPER_CLASSNAME_DEFAULT,
} from '../engine/core/captions/classNames';
export { ConnectedAudioLang } from './audioOnly/AudioLang';
export { ConnectedAudioOnlyOverlay } from './audioOnly/AudioOnlyOverlay';
export { COUNTDOWN_DEFAULT_LABELS, CountDown } from './audioOnly/CountDown';
export { Image } from './audioOnly/Image';
export { ConnectedThumbnail } from './audioOnly/Thumbnail';
export { TextTrack } from './captions/TextTrack';
export { AdsLearnMore } from './components/AdsLearnMore';
export { AdsSkipAd } from './components/AdsSkipAd';
export { AirPlayButton } from './components/AirPlayButton';
export { Annotations } from './components/Annotations';
export { AudioMenu } from './components/AudioMenu';
export {
  BreakStatus,
  BreakStatusVariables,
  DEFAULT_LABEL_PATTERN,
} from './components/BreakStatus';
export { BreakStatusContainer } from './components/BreakStatusContainer';
export { Button } from './components/Button';
export { ChromecastButton } from './components/ChromecastButton';
export { ChromecastModal } from './components/ChromecastModal';
export { ControlBar } from './components/ControlBar';
export { ControlBarSection, ControlBarSectionPosition } from './components/ControlBarSection';
export { ErrorModal } from './components/ErrorModal';
export { Forward } from './components/Forward';
export { Fullscreen } from './components/Fullscreen';
export { InstantReplayButton } from './components/InstantReplayButton';
export { InstantReplayTitle } from './components/InstantReplayTitle';
export { LevelsMenu } from './components/LevelsMenu';
export { Live } from './components/Live';
export { Loader } from './components/Loader';
export { Logo } from './components/Logo';
export { Menu } from './components/Menu';
export { Modal } from './components/Modal';
export { MultiMenu } from './components/MultiMenu';
export { Nudge } from './components/Nudge';
export { Overlay, OverlayLite } from './components/Overlay';
export { PictureInPictureButton } from './components/PictureInPictureButton';
export { PictureInPictureModal } from './components/PictureInPictureModal';
export { PlayPause } from './components/PlayPause';
export { Poster } from './components/Poster';
export { ReplayPlayer } from './components/ReplayPlayer';
export { ReplayWrapper } from './components/ReplayWrapper';
export { Rewind } from './components/Rewind';
export { SeekBar } from './components/SeekBar';
export { TextTrackMenu } from './components/TextTrackMenu';
export {
  DEFAULT_DELIMITER,
  DEFAULT_TIME_LABEL_PATTERN,
  Time,
  TimeVariables,
} from './components/Time';
export { Title } from './components/Title';
export { Tooltip, TooltipPosition } from './components/Tooltip';
export { TopBar } from './components/TopBar';
export { VodAnnotations } from './components/VodAnnotations';
export { Volume } from './components/Volume';
export * from './connected';
export { ContextMenu, DEFAULT_OPTIONS } from './contextMenu/ContextMenu';
export { ContextMenuIcon, ContextMenuItem } from './contextMenu/ContextMenuItem';
export { CopyImaStreamId } from './contextMenu/CopyImaStreamId';
export { CopyStreamUrl } from './contextMenu/CopyStreamUrl';
export { LoopVideo } from './contextMenu/LoopVideo';
export { ToggleStats } from './contextMenu/ToggleStats';
export { Slider } from './core/Slider';
export * from './icons/choosers';
export * from './icons/icons';
export { AudioTracks } from './settings/AudioTracks';
export {
  SettingsActiveItem,
  SettingsHeading,
  SettingsItem,
  SettingsSubHeading,
} from './settings/items';
export { PlaybackSpeed } from './settings/PlaybackSpeed';
export { QualityLevels } from './settings/QualityLevels';
export { Settings } from './settings/Settings';
export {
  SettingsContext,
  SettingsContextProvider,
  useSettingsContext,
} from './settings/SettingsContext';
export { MenuItems, SettingsMenu, SubMenu } from './settings/SettingsMenu';
export { TextTracks } from './settings/TextTracks';
