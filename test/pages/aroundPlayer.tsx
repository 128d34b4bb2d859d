/*
 * Builds the elements of views that lie over or beside a video, and gives tests the means to feed
 * them. The element functions only return keyed elements, which appear once a test passes them to
 * `render`; the setters dispatch to the store instead. Loading this module also replaces the
 * channel subscription and the token read behind the viewer's id, so tests decide when a message
 * arrives and when a read completes.
 */
import type { ComponentProps } from 'react';
import { Text } from 'react-native';
import { BackgroundColor } from '../../src/components/buttonColors';
import { $storage, type TokenClaims } from '../../src/foundation/storage';
import { AppLocusActions, type AppStatus } from '../../src/lib/store/appLocus';
import { getStore } from '../../src/lib/store/core/holder';
import { SessionActions } from '../../src/lib/store/core/session';
import type { StreamInfo } from '../../src/lib/store/video/model';
import {
  AnnotationsContextProvider,
  useAnnotationsContext,
} from '../../src/views/Video/annotations';
import { ButtonWithCountdown } from '../../src/views/Video/ButtonWithCountdown';
import { EPGContentRow } from '../../src/views/Video/guide/EPGContentRow';
import type { SidebarProgramme } from '../../src/views/Video/guide/sidebarProgramme';
import { VideoOverlay } from '../../src/views/Video/prePlay/VideoOverlay';
import { TeaserOverlay } from '../../src/views/Video/TeaserOverlay';
import { VCIDManager } from '../../src/views/Video/viewerId/VCIDManager';
import { VCIDOverlay } from '../../src/views/Video/viewerId/VCIDOverlay';
import type { Content, VcidMessage } from '../../src/views/Video/viewerId/vcidMessage';
import { records, render } from './focus';

// Views that are displayed over or beside a video. Tests render them on the page `focus.tsx`.
export { records, render };

/**
 * Does nothing and returns undefined while there is no store.
 */
export const setAppLocus = (status: AppStatus) =>
  getStore()?.dispatch(AppLocusActions.setAppLocus({ status }));

export const countdownButton = (
  props: Omit<ComponentProps<typeof ButtonWithCountdown>, 'backgroundColor'>,
) => <ButtonWithCountdown key={props.focusKey} backgroundColor={BackgroundColor.DARK} {...props} />;
export const teaser = (props: ComponentProps<typeof TeaserOverlay>) => (
  <TeaserOverlay key="teaser" {...props} />
);
/** The page before a video, which records the callbacks that it calls. */
export const prePlay = (props: Partial<ComponentProps<typeof VideoOverlay>>) => {
  // The callback ignores its arguments and records just the name.
  const record = (name: string) => () => void records.push(name);
  // `props` is spread last, so a test can replace any default, including the recording callbacks.
  return (
    <VideoOverlay
      key="prePlay"
      data={undefined}
      videoEnded={false}
      videoIsLoading={false}
      loadVideo={record('begin')}
      loadAndSeekVideo={record('resume')}
      setAsFavourite={record('favourite')}
      {...props}
    />
  );
};
export const programmeRow = (event: SidebarProgramme) => (
  <EPGContentRow key={event.id} event={event} />
);

/**
 * Makes the chapters of the context readable as text: the first entry of each `part`, joined by
 * commas. Without chapters the text is empty.
 */
const Titles = () => (
  <Text testID="titles">
    {useAnnotationsContext()
      .chapters.map(({ part }) => part[0])
      .join()}
  </Text>
);
/**
 * `Titles` has to be inside the provider, because it reads the chapters from that context.
 */
export const chapters = (annotations: StreamInfo['annotations']) => (
  <AnnotationsContextProvider key="chapters" data={{ annotations }}>
    <Titles />
  </AnnotationsContextProvider>
);

export const viewerId = (content: Content) => <VCIDOverlay key="viewerId" {...content} />;
export const setViewer = (claims?: TokenClaims) =>
  getStore()?.dispatch(SessionActions.accountChanged(claims));

/**
 * Until something subscribes to the channel, `sendMessage` has no effect.
 */
export const vcid = {
  /** Sends a message of the service that requests to display the viewer's id. */
  sendMessage: (_: VcidMessage) => {},
  /** One function for each pending read of the session's token. It completes the read. */
  tokenReads: [] as ((claims: TokenClaims) => void)[],
};
// Each subscription replaces `sendMessage`, so a message reaches just the latest handler.
VCIDManager.subscribeToVCIDChannel = (handler) => {
  vcid.sendMessage = (message) => handler({ channel: 'vcid', message: JSON.stringify(message) });
};
// Every read stays pending until a test calls its function. Functions are kept in the order of the
// reads and are not removed after use.
$storage.getDecodedToken = () => new Promise((resolve) => void vcid.tokenReads.push(resolve));
