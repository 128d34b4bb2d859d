import { useEffect, useEffectEvent } from 'react';
import { HeroBackground } from '../../Hero/HeroBackground';

interface Props {
  imageUrl?: string;
  /** Called when the image has been loaded, can't be loaded, or takes too long. */
  onSettled: () => void;
}

const TIMEOUT_MS = 1000;

/** The image of a video in the background of its page. */
export function Backdrop({ imageUrl, onSettled }: Props) {
  const settleNow = useEffectEvent(onSettled);
  useEffect(() => {
    const timer = setTimeout(() => settleNow(), TIMEOUT_MS);
    return () => clearTimeout(timer);
  }, []);
  return (
    <HeroBackground
      activeHero={{ heroId: '', background: { imageUrl } }}
      hideImage
      onHeroImageLoadEnd={onSettled}
    />
  );
}
