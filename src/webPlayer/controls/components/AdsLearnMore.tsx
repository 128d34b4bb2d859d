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

/** A viewer whose set opens a page in place of the client may find no way back. */
const isOnSet = isWebBased && !isPlatformWeb;

/** What the vendor's script draws over the picture, and where it waits for clicks. */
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

/** Clicks on the block and below it reach the vendor's script, and all others the controls. */
function liftAbove({ offsetLeft, offsetWidth }: HTMLElement, frame: HTMLElement) {
  const place = { left: `${offsetLeft}px`, width: `${offsetWidth}px`, height: '75%' };
  updateStyle(frame, { position: 'absolute', zIndex: '2', ...place });
}

/** Leads to the page of the advertiser. */
export function AdsLearnMore({
  label = translateText('Learn More'),
  player,
  isPlayingBreak = false,
  clickThroughUrl,
  isHidden = false,
  icon = <OpenInNewIcon />,
}: Props) {
  const block = useRef<HTMLButtonElement>(null);
  // The address comes from whoever sells the advertisement.
  const canOpen = /^https?:/i.test(clickThroughUrl ?? '');

  useLayoutEffect(() => {
    if (!player || !block.current) return;
    const { classList } = block.current;
    const isShown = isPlayingBreak && !isHidden;
    classList.toggle('tk-ad__info--in', isShown);
    if (!isShown) return;
    const frame = findAdFrame(player);
    if (frame) liftAbove(block.current, frame);
    classList.toggle('tk-ad__info--clickthrough', canOpen);
  }, [player, isHidden, isPlayingBreak, canOpen]);

  function open() {
    player?.findPlugin(isYospaceSsaiPlugin)?.onClickThroughClicked();
    // Where the browser refuses, the advertisement goes on.
    if (clickThroughUrl) openLink(clickThroughUrl).catch(noop);
  }

  return (
    <Pressable ref={block} className="tk-ad__info" isDisabled={!canOpen} onClick={open}>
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
      isHidden={isOnSet || (isCasting && !clickThroughUrl)}
      isPlayingBreak={isPlayingClickableBreak}
      clickThroughUrl={clickThroughUrl}
      {...props}
    />
  );
}
