import { StyleSheet, View } from 'react-native';
import { ImageBackground } from '../../components/cards/ImageBackground';
import { getSourceUri } from '../../foundation/theme/imageUrls';
import { HeroGradient } from '../Hero/HeroGradient';
import { useVisibleContainerWidth } from '../Hero/useVisibleContainerWidth';

interface Props {
  source: string;
  height: number;
}

/** The background image of a row, darkened so that the cards are easy to see. */
export function RowBackground({ source, height }: Props) {
  const { visibleWidth: width } = useVisibleContainerWidth();
  return (
    <View style={styles.behind}>
      <ImageBackground source={getSourceUri(source)} width={width} height={height}>
        <View style={styles.shade} />
        <HeroGradient top right bottom left layerStyle={{ width, height }} />
      </ImageBackground>
    </View>
  );
}

const styles = StyleSheet.create({
  behind: { position: 'absolute', top: 0 },
  shade: { position: 'absolute', inset: 0, backgroundColor: 'rgba(0, 0, 0, 0.23)' },
});
