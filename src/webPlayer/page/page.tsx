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
import { engine, isGalleryAsked, video } from './asked';
import { followBrowser } from './followBrowser';
import { describe } from './loadVideo';
import { PlayerPage } from './PlayerPage';
import { takeUpSession } from './session';

async function open() {
  Platform.setup();
  applyTextDirection();
  // Without a session the service refuses the video, and the player tells of that.
  await takeUpSession().catch(noop);
  // The built-in settings do as well.
  await $realm.fetch().catch(noop);
  await followBrowser();
  connectRemote();
  const root = createRoot(document.body.appendChild(document.createElement('main')));
  if (isGalleryAsked) {
    const { Gallery } = await import('./Gallery');
    root.render(<Gallery />);
    return;
  }
  const about = await describe(video);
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
  root.render(<PlayerPage player={player} about={about} />);
}
open();
