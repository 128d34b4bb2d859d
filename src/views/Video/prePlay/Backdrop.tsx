import { useEffect, useEffectEvent } from 'react';
import { HeroBackground } from '../../Hero/HeroBackground';

interface Props {
  imageUrl?: string;
  /** The picture is there, or nobody should wait for it any longer. */
  onSettled: () => void;
}

const PATIENCE = 1000;

/** The picture of a video over the whole screen. */
export function Backdrop({ imageUrl, onSettled }: Props) {
  const settle = useEffectEvent(onSettled);
  useEffect(() => {
    const timer = setTimeout(() => settle(), PATIENCE);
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
