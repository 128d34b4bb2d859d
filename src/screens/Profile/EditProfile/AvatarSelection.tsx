import { StyleSheet, View } from 'react-native';
import { Text } from '../../../components/Text';
import { ScreenContainer } from '../../../focus/ScreenContainer';
import { useRealmSettings } from '../../../foundation/realm/SettingsContext';
import { Styles } from '../../../foundation/theme/metrics';
import { useStore } from '../../../lib/store/useStore';
import { useTranslate } from '../../../localisation/context';
import { TRANSLATION_LABELS } from '../../../localisation/labelKeys';
import { goBack } from '../../../navigation/navigator';
import { ROUTE_NAMES } from '../../../navigation/routes';
import { SlidingRow } from '../../../platform/SlidingRow';
import { AvatarOption } from './AvatarOption';
import { changeDraft, getDraft } from './profileDraft';

/** The screen on which the viewer selects an avatar. The current one comes first. */
export function AvatarSelection({ id }: { id?: string }) {
  const { translate } = useTranslate();
  const { avatars = [] } = useRealmSettings()?.profileConfiguration ?? {};
  const current = useStore((state) => getDraft(state, id).avatar);
  const avatarsToDisplay = [...new Set([current, ...avatars])].filter(Boolean);
  /** All avatars in a fixed order, which defines their numbers for screen readers. */
  const numberedAvatars = [...new Set([...avatars, current])];
  return (
    <ScreenContainer screenName={ROUTE_NAMES.AvatarSelection}>
      <View style={styles.page}>
        <Text heading style={styles.heading}>
          {translate(TRANSLATION_LABELS.SELECT_AVATAR)}
        </Text>
        <SlidingRow position={0.2} first={0} contentContainerStyle={styles.row}>
          {avatarsToDisplay.map((source) => (
            <AvatarOption
              key={source}
              source={source}
              number={numberedAvatars.indexOf(source) + 1}
              isActiveAvatar={source === current}
              onEnterPress={() => {
                changeDraft(id, { avatar: source });
                goBack();
              }}
            />
          ))}
        </SlidingRow>
      </View>
    </ScreenContainer>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: 'center', gap: Styles.GUTTER_BIG },
  heading: { textAlign: 'center' },
  row: { gap: Styles.GUTTER_BIG, paddingHorizontal: Styles.GUTTER_XLARGE },
});
