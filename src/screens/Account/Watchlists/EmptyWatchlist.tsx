import { StyleSheet } from 'react-native';
import { Icon } from '../../../components/icons/Icon';
import { IconName } from '../../../components/icons/iconNames';
import { Styles } from '../../../foundation/theme/metrics';
import { getTheme } from '../../../foundation/theme/theme';
import { useTranslate } from '../../../localisation/context';
import { NoContentPage } from './NoContentPage';

const { ICON_SIZE } = Styles;

/**
 * The message of an empty watchlist. It says how to add titles, and can contain the icon of the button
 * that adds them.
 */
export function EmptyWatchlist() {
  const { translate } = useTranslate();
  const [before, after] = translate('emptyWatchlist').split('{{icon}}');
  const icon = after !== undefined && (
    <Icon
      name={IconName.WATCHLIST_ADD}
      width={ICON_SIZE}
      height={ICON_SIZE}
      fill={getTheme().WHITE_COLOR}
      style={styles.icon}
    />
  );
  return (
    <NoContentPage
      message={
        <>
          {before}
          {icon}
          {after}
        </>
      }
    />
  );
}

// Lower the icon a little: next to capital letters, it would seem to be too high.
const styles = StyleSheet.create({ icon: { top: Styles.PADDING_SMALLEST } });
