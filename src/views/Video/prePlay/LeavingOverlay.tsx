import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { FadeView } from '../../../platform/FadeView';
import { VideoOverlay, type VideoOverlayProps } from './VideoOverlay';

interface Props extends VideoOverlayProps {
  showVideoOverlay: boolean;
}

const FADE_MS = 300;

/**
 * The page of a video. It fades out when the video starts, to hide the moment that devices may need to
 * render the first frame.
 */
export function LeavingOverlay({ showVideoOverlay, ...page }: Props) {
  const [isMounted, setMounted] = useState(showVideoOverlay);
  if (showVideoOverlay && !isMounted) setMounted(true);
  useEffect(() => {
    if (showVideoOverlay) return;
    const timer = setTimeout(() => setMounted(false), FADE_MS);
    return () => clearTimeout(timer);
  }, [showVideoOverlay]);
  return (
    isMounted && (
      <FadeView
        opacity={showVideoOverlay ? 1 : 0}
        duration={showVideoOverlay ? 0 : FADE_MS}
        style={StyleSheet.absoluteFill}
      >
        <VideoOverlay {...page} videoIsLoading={page.videoIsLoading || !showVideoOverlay} />
      </FadeView>
    )
  );
}
