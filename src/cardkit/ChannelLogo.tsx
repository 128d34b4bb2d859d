import { Picture } from '../platform/Picture';
import { getLogoUrl } from './getLogoUrl';

interface Props {
  logoUrl: string;
  /** Of the channel. */
  name?: string;
  /** The logo has room for half as much in height. */
  width: number;
}

export const ChannelLogo = ({ logoUrl, name, width }: Props) => (
  <Picture
    source={getLogoUrl(logoUrl, width)}
    accessibilityLabel={name}
    style={{ width, height: width / 2, objectFit: 'contain' }}
  />
);
