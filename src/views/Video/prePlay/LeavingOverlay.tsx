import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { FadeView } from '../../../platform/FadeView';
import { VideoOverlay, type VideoOverlayProps } from './VideoOverlay';

interface Props extends VideoOverlayProps {
  showVideoOverlay: boolean;
}

const FADE = 300;

/** Lets the page before a video pass into its first picture, which a set may need a moment to draw. */
export function LeavingOverlay({ showVideoOverlay, ...page }: Props) {
  const [isThere, setThere] = useState(showVideoOverlay);
  if (showVideoOverlay && !isThere) setThere(true);
  useEffect(() => {
    if (showVideoOverlay) return;
    const timer = setTimeout(() => setThere(false), FADE);
    return () => clearTimeout(timer);
  }, [showVideoOverlay]);
  return (
    isThere && (
      <FadeView
        opacity={showVideoOverlay ? 1 : 0}
        duration={showVideoOverlay ? 0 : FADE}
        style={StyleSheet.absoluteFill}
      >
        <VideoOverlay {...page} videoIsLoading={page.videoIsLoading || !showVideoOverlay} />
      </FadeView>
    )
  );
}
