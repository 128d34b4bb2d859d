import { Picture } from '../platform/Picture';
import { logoOf } from './logoOf';

interface Props {
  logoUrl: string;
  /** Of the channel. */
  name?: string;
  /** The logo has room for half as much in height. */
  width: number;
}

export const ChannelLogo = ({ logoUrl, name, width }: Props) => (
  <Picture
    source={logoOf(logoUrl, width)}
    accessibilityLabel={name}
    style={{ width, height: width / 2, objectFit: 'contain' }}
  />
);
