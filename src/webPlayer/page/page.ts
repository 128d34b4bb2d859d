import './page.css';
import { Player } from '../engine/core/Player';
new Player('videoplayer').load({ source: { url: '/media/clips/city.mp4' } });
