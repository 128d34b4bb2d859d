export { TextTrack } from './captions/TextTrack';
export { AirPlayButton } from './components/AirPlayButton';
export { ChromecastButton } from './components/ChromecastButton';
export { ChromecastModal } from './components/ChromecastModal';
export { ControlBar } from './components/ControlBar';
export { ControlBarSection, ControlBarSectionPosition } from './components/ControlBarSection';
export { Forward } from './components/Forward';
export { Fullscreen } from './components/Fullscreen';
export { Live } from './components/Live';
export { Modal } from './components/Modal';
export { Nudge } from './components/Nudge';
export { PictureInPictureButton } from './components/PictureInPictureButton';
export { PictureInPictureModal } from './components/PictureInPictureModal';
export { PlayPause } from './components/PlayPause';
export { Rewind } from './components/Rewind';
export { SeekBar } from './components/SeekBar';
export {
  DEFAULT_DELIMITER,
  DEFAULT_TIME_LABEL_PATTERN,
  Time,
  TimeVariables,
} from './components/Time';
export * from './connected';
export { Slider } from './core/Slider';
export * from './icons/choosers';
export * from './icons/icons';
