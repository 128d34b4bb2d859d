import { Picture } from '../platform/Picture';
import { getLogoUrl } from './getLogoUrl';

interface Props {
  logoUrl: string;
  /** Name of the channel, for screen readers. */
  name?: string;
  /** Maximum width of the logo. Its maximum height is half as much. */
  width: number;
}

export const ChannelLogo = ({ logoUrl, name, width }: Props) => (
  <Picture
    source={getLogoUrl(logoUrl, width)}
    accessibilityLabel={name}
    style={{ width, height: width / 2, objectFit: 'contain' }}
  />
);
