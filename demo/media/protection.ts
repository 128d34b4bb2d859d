import { box, u32 } from './boxes';
import type { TrackName } from './clips';
import type { Stream } from './streams';

/** The systems that may ask for the keys, by the names that manifests have for them. */
const keySystems = {
  widevine: 'edef8ba9-79d6-4ace-a3c8-27dcd51d21ed',
  playReady: '9a04f079-9840-4286-ab92-e65be0885f95',
};

const uuid = (id: Buffer) =>
  id.toString('hex').replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');

/** How a manifest names the key of a track, and all those that a player shall ask for together with it. */
export function protection({ keyOf }: Stream, track: TrackName, together: TrackName[]): string {
  if (!keyOf) return '';
  const ids = together.map((one) => keyOf(one).id);
  const systems = Object.values(keySystems).map((system) => {
    const systemId = Buffer.from(system.replaceAll('-', ''), 'hex');
    const version = u32(0x1000000);
    const pssh = box('pssh', version, systemId, u32(ids.length), ...ids, u32(0));
    return `
      <ContentProtection schemeIdUri="urn:uuid:${system}"><cenc:pssh>${pssh.toString('base64')}</cenc:pssh></ContentProtection>`;
  });
  return `
      <ContentProtection schemeIdUri="urn:mpeg:dash:mp4protection:2011" value="cenc" cenc:default_KID="${uuid(keyOf(track).id)}"/>${systems.join('')}`;
}
