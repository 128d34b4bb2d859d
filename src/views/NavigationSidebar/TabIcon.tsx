import { memo, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PlusIcon } from '../../components/icons/artwork/PlusIcon';
import type { IconName } from '../../components/icons/iconNames';
import { LazyComponent } from '../../components/LazyComponent';
import { generateImageUrlWithDimension, isSVGUrl } from '../../foundation/theme/imageUrls';
import { em, Styles } from '../../foundation/theme/metrics';
import { getTheme } from '../../foundation/theme/theme';
import { isEqual } from '../../foundation/values';
import { isWebBased } from '../../platform/detection';
import { Picture } from '../../platform/Picture';
import { TintedPicture } from '../../platform/TintedPicture';

interface Props {
  iconUrl?: string;
  iconName?: IconName;
  indicatorStyle?: StyleProp<ViewStyle>;
}

/** Load the client's own icons only when a tab needs one. The main menu uses images of the service. */
const Icon = LazyComponent(async () => ({
  default: (await import('../../components/icons/Icon')).Icon,
}));

const size = Styles.SIDEBAR_ICON_SIZE;

function Bitmap({ iconUrl }: { iconUrl: string }) {
  const [isLoading, setIsLoading] = useState(true);
  return (
    <>
      {isLoading && <PlusIcon width={em(1)} height={em(1)} />}
      <Picture
        source={generateImageUrlWithDimension(iconUrl, size, size)}
        onLoad={() => setIsLoading(false)}
        style={[styles.icon, isLoading && styles.loading]}
      />
    </>
  );
}

function IconImage({ iconUrl, iconName }: Props) {
  const { WHITE_COLOR } = getTheme();
  if (!iconUrl) {
    return iconName && <Icon name={iconName} width={size} height={size} fill={WHITE_COLOR} />;
  }
  if (isSVGUrl(iconUrl) && !isWebBased) {
    return <TintedPicture source={iconUrl} color={WHITE_COLOR} style={styles.icon} />;
  }
  return <Bitmap iconUrl={iconUrl} />;
}

/** The icon of a tab. If the tab is active, a bar is displayed below the icon. */
export const TabIcon = memo(
  function TabIcon(props: Props) {
    return (
      <>
        <IconImage {...props} />
        <View style={props.indicatorStyle} />
      </>
    );
  },
  (before, after) => isEqual(before.indicatorStyle, after.indicatorStyle),
);

const styles = StyleSheet.create({
  icon: { width: size, height: size },
  loading: { position: 'absolute', opacity: 0 },
});
