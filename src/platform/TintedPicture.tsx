import { type StyleProp, View, type ViewStyle } from 'react-native';

interface Props {
  /** A vector drawing; only its shape counts. */
  source: string;
  color: string;
  style?: StyleProp<ViewStyle>;
}

/** A drawing from the network in one colour. */
export function TintedPicture({ source, color, style }: Props) {
  // A quotation mark would end the address.
  const shape = `url("${source.replaceAll('"', '%22')}") center / contain no-repeat`;
  // By its older name, which engines of 2023 still ask for.
  return <View style={[style, { backgroundColor: color, WebkitMask: shape } as ViewStyle]} />;
}
