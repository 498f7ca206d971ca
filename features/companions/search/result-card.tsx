import Ionicons from '@expo/vector-icons/Ionicons';
import { StyleSheet, View } from 'react-native';

import { asId, getText, recordOf } from '@/core/api/readers';
import { Home } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { openRoute } from '@/ui/page/open-route';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';
import { HOME_COLORS } from '@/ui/tokens';

export const readSearchUser = recordOf({
  id: asId,
  avatar: getText,
  nickname: getText,
  talvo_id: getText,
  dec: getText,
});
export type HomeSearchUser = ReturnType<typeof readSearchUser>;

function openUserProfile({ id }: HomeSearchUser) {
  if (id) openRoute({ pathname: '/home/user-profile', params: { id } });
}

export const SearchResultCard = ({ user }: { user: HomeSearchUser }) => (
  <Home.Card
    accessibilityLabel={`查看${user.nickname}的主页`}
    description={user.talvo_id && `Talvo号：${user.talvo_id}`}
    style={styles.card}
    onPress={() => openUserProfile(user)}
  >
    <Picture
      source={user.avatar}
      standIn={<Ionicons name="person" size={26} color={HOME_COLORS.secondary} />}
      style={styles.avatar}
    />
    <View style={styles.texts}>
      <Text numberOfLines={1} style={styles.nickname}>
        {user.nickname}
      </Text>
      {user.talvo_id !== '' && (
        <Text numberOfLines={1} style={[styles.detail, styles.number]}>{`Talvo号：${user.talvo_id}`}</Text>
      )}
      {user.dec !== '' && (
        <Text numberOfLines={2} style={styles.detail}>
          {user.dec}
        </Text>
      )}
    </View>
    <Ionicons name="chevron-forward" size={18} color={HOME_COLORS.secondary} />
  </Home.Card>
);

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center' },
  avatar: { width: 54, height: 54, borderRadius: 27, backgroundColor: HOME_COLORS.muted },
  texts: { flex: 1, gap: 2 },
  nickname: { ...TEXT.title, color: HOME_COLORS.text, fontWeight: '700' },
  detail: { ...TEXT.note, color: HOME_COLORS.secondary },
  number: { color: HOME_COLORS.primary },
});
