import './page.css';
import '../controls/styles/controls.css';
import { createRoot } from 'react-dom/client';
import { $realm } from '../../foundation/realm/service';
import { noop } from '../../foundation/values';
import { Platform } from '../../platform/Platform';
import { connectRemote } from '../../platform/remote';
import { applyTextDirection } from '../../platform/textDirection';
import { Player } from '../engine/core/Player';
import { addBif } from '../engine/core/plugins/BifPlugin';
import { addVelmoraVodAnnotations } from '../engine/core/plugins/VelmoraVodAnnotationsPlugin';
import { addVelmoraSourceResolver } from '../engine/sourceResolver/addVelmoraSourceResolver';
import { applyBrowserLanguage } from './applyBrowserLanguage';
import { fetchMetadata } from './loadVideo';
import { PlayerPage } from './PlayerPage';
import { restoreSession } from './session';
import { engine, isGallery, video } from './urlParameters';

async function start() {
  Platform.setup();
  applyTextDirection();
  // Continue without a session: the service rejects the video, and the player reports the error.
  await restoreSession().catch(noop);
  // Use the built-in realm settings if the service doesn't answer.
  await $realm.fetch().catch(noop);
  await applyBrowserLanguage();
  connectRemote();
  const root = createRoot(document.body.appendChild(document.createElement('main')));
  if (isGallery) {
    const { Gallery } = await import('./Gallery');
    root.render(<Gallery />);
    return;
  }
  const metadata = await fetchMetadata(video);
  const player = new Player('videoplayer', [
    addVelmoraSourceResolver(),
    addBif(),
    addVelmoraVodAnnotations(),
    engine.config ?? {},
    video.config ?? {},
    {
      useHtmlTextTracks: true,
      debug: { enabled: true },
      localization: { displayLanguage: { audio: Platform.lang, text: Platform.lang } },
    },
  ]);
  root.render(<PlayerPage player={player} metadata={metadata} />);
}
start();
