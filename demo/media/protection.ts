import { box, u32 } from './boxes';
import type { TrackName } from './clips';
import type { Stream } from './streams';

/** The ids of the key systems that can decrypt the streams, as DASH manifests contain them. */
const keySystems = {
  widevine: 'edef8ba9-79d6-4ace-a3c8-27dcd51d21ed',
  playReady: '9a04f079-9840-4286-ab92-e65be0885f95',
};

const formatUuid = (id: Buffer) =>
  id.toString('hex').replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');

/**
 * Returns the part of a DASH manifest that describes the encryption of a track. Players request the
 * keys of all `licensedTracks` together, with one DRM licence.
 */
export function describeProtection(
  { keyOf }: Stream,
  track: TrackName,
  licensedTracks: TrackName[],
): string {
  if (!keyOf) return '';
  const ids = licensedTracks.map((one) => keyOf(one).id);
  const systems = Object.values(keySystems).map((system) => {
    const systemId = Buffer.from(system.replaceAll('-', ''), 'hex');
    const version = u32(0x1000000);
    const pssh = box('pssh', version, systemId, u32(ids.length), ...ids, u32(0));
    return `
      <ContentProtection schemeIdUri="urn:uuid:${system}"><cenc:pssh>${pssh.toString('base64')}</cenc:pssh></ContentProtection>`;
  });
  return `
      <ContentProtection schemeIdUri="urn:mpeg:dash:mp4protection:2011" value="cenc" cenc:default_KID="${formatUuid(keyOf(track).id)}"/>${systems.join('')}`;
}
