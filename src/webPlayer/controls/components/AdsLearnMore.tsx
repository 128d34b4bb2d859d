import { type ReactNode, useLayoutEffect, useRef } from 'react';
import { noop } from '../../../foundation/values';
import { isPlatformWeb, isWebBased } from '../../../platform/detection';
import { openLink } from '../../../platform/links';
import type { Player } from '../../engine/core/Player';
import { isGoogleImaClientSidePlugin } from '../../engine/core/plugins/advertising/GoogleImaClientSidePlugin';
import { isGoogleImaDaiPlugin } from '../../engine/core/plugins/advertising/GoogleImaDaiPlugin';
import { isYospaceSsaiPlugin } from '../../engine/core/plugins/advertising/YospaceSsaiPlugin';
import { usePlayerContext } from '../context/PlayerContext';
import { translateText } from '../core/texts';
import { updateStyle } from '../helpers/updateStyle';
import { OpenInNewIcon } from '../icons/icons';
import { Pressable } from './Pressable';

interface Props {
  label?: string;
  player?: Player;
  isPlayingBreak?: boolean;
  clickThroughUrl?: string;
  isHidden?: boolean;
  icon?: ReactNode;
}

/**
 * Whether the client runs in a device's browser, where the advertiser's page would replace the client.
 */
const isTelevision = isWebBased && !isPlatformWeb;

/**
 * Returns the frame that Google's advertising SDK displays over the video. The SDK handles clicks on
 * this frame.
 */
function findAdFrame(player: Player) {
  const plugins = [
    player.findPlugin(isGoogleImaDaiPlugin),
    player.findPlugin(isGoogleImaClientSidePlugin),
  ];
  return plugins
    .find((plugin) => plugin?.getIsActive())
    ?.getAdContainer()
    ?.querySelector('iframe');
}

/**
 * Places the frame of the advertising SDK over the button, so that the SDK receives the clicks on it.
 */
function placeFrameOver({ offsetLeft, offsetWidth }: HTMLElement, frame: HTMLElement) {
  const position = { left: `${offsetLeft}px`, width: `${offsetWidth}px`, height: '75%' };
  updateStyle(frame, { position: 'absolute', zIndex: '2', ...position });
}

/** The button that opens the advertiser's page during an advertisement. */
export function AdsLearnMore({
  label = translateText('Learn More'),
  player,
  isPlayingBreak = false,
  clickThroughUrl,
  isHidden = false,
  icon = <OpenInNewIcon />,
}: Props) {
  const button = useRef<HTMLButtonElement>(null);
  // Open only web addresses: the URL comes from a third party and could contain a script.
  const canOpen = /^https?:/i.test(clickThroughUrl ?? '');

  useLayoutEffect(() => {
    if (!player || !button.current) return;
    const { classList } = button.current;
    const isShown = isPlayingBreak && !isHidden;
    classList.toggle('tk-ad__info--in', isShown);
    if (!isShown) return;
    const frame = findAdFrame(player);
    if (frame) placeFrameOver(button.current, frame);
    classList.toggle('tk-ad__info--clickthrough', canOpen);
  }, [player, isHidden, isPlayingBreak, canOpen]);

  function open() {
    player?.findPlugin(isYospaceSsaiPlugin)?.onClickThroughClicked();
    // If the browser blocks the new page, do nothing: the advertisement continues.
    if (clickThroughUrl) openLink(clickThroughUrl).catch(noop);
  }

  return (
    <Pressable ref={button} className="tk-ad__info" isDisabled={!canOpen} onClick={open}>
      <span className="tk-ad__info-label">{label}</span>
      {icon}
    </Pressable>
  );
}

export function ConnectedAdsLearnMore(props: Props) {
  const { player, state } = usePlayerContext();
  const { clickThroughUrl, isCasting, isPlayingClickableBreak } = state;
  return (
    <AdsLearnMore
      player={player}
      isHidden={isTelevision || (isCasting && !clickThroughUrl)}
      isPlayingBreak={isPlayingClickableBreak}
      clickThroughUrl={clickThroughUrl}
      {...props}
    />
  );
}
