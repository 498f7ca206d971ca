import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { keysOf } from '@/core/loading/rows';
import type { IoniconName } from '@/ui/icon-names';
import { Light } from '@/ui/kits';
import { Picture } from '@/ui/media/picture';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { registrationAmountText } from '../fees';
import { RegistrationFeeBreakdown } from '../kit/fee-breakdown';
import { look } from '../kit/look';
import { InfoRow } from '../kit/registration-page';
import type { SquadMember, SquadRegistrationPayment } from '../squad-records';

const { skin } = Light;

type Source = ComponentProps<typeof Picture>['source'];

type RecordCardProps = {
  project: { name: string; format: string; cover: Source };
  entrant: { name: string; logo?: Source; sign: IoniconName };
  /** Of a squad; whoever entered alone has none. */
  members?: SquadMember[];
  /** Without it an avatar is used as it came. */
  avatarOf?: (path: string) => Source;
  payment?: SquadRegistrationPayment | null;
  /** Where no payment tells it. */
  amount?: number | null;
  /** The rows beneath the fee. */
  children: ReactNode;
};

/** Who entered what, on the detail and on the success page. */
export function RecordCard({ project, entrant, members, avatarOf, payment, children, ...fee }: RecordCardProps) {
  const amount = payment?.amount_diamonds ?? fee.amount;
  return (
    <Light.Card>
      <Subject label="比赛项目" name={project.name} picture={project.cover} sign="game-controller">
        <Light.Tag text={project.format} />
      </Subject>
      <Subject label={members ? '参赛队伍' : '报名人'} name={entrant.name} picture={entrant.logo} sign={entrant.sign} />
      {members && <Members members={members} avatarOf={avatarOf} />}
      <RecordRow isAmount icon="diamond-outline" label="报名费用" value={registrationAmountText(amount, payment)} />
      <RegistrationFeeBreakdown snapshot={payment} members={members} />
      {children}
    </Light.Card>
  );
}

type SubjectProps = { label: string; name: string; picture: Source; sign: IoniconName; children?: ReactNode };

const Subject = ({ label, name, picture, sign, children }: SubjectProps) => (
  <View style={[look.row, styles.block]}>
    <Picture source={picture} style={look.picture} standIn={<Ionicons name={sign} size={26} color={skin.onSoft} />} />
    <View style={look.grow}>
      <Text style={look.muted}>{label}</Text>
      <Text numberOfLines={2} style={look.strong}>
        {name}
      </Text>
    </View>
    {children}
  </View>
);

function Members({ members, avatarOf }: { members: SquadMember[] } & Pick<RecordCardProps, 'avatarOf'>) {
  const keys = keysOf(members, (member) => member.user_id);
  return (
    <View style={styles.block}>
      <Text style={look.muted}>{`参赛成员 (${members.length ? `${members.length}人` : '已确认'})`}</Text>
      <View style={styles.members}>
        {members.map(({ nickname, avatar }, place) => (
          <View key={keys[place]} style={styles.member}>
            <Picture
              source={avatarOf ? avatarOf(avatar) : avatar}
              style={styles.avatar}
              standIn={<Text style={styles.initial}>{Array.from(nickname)[0] ?? '队'}</Text>}
            />
            <Text numberOfLines={1} style={styles.name}>
              {nickname || `成员${place + 1}`}
            </Text>
          </View>
        ))}
      </View>
    </View>
  );
}

export const RecordRow = ({ icon, ...row }: { icon: IoniconName } & ComponentProps<typeof InfoRow>) => (
  <View style={styles.row}>
    <Ionicons name={icon} size={16} color={skin.onSoft} />
    <View style={look.grow}>
      <InfoRow {...row} />
    </View>
  </View>
);

const styles = StyleSheet.create({
  block: { paddingBottom: 12, borderBottomWidth: 1, borderBottomColor: skin.line },
  members: { flexDirection: 'row', flexWrap: 'wrap' },
  member: { width: '20%', alignItems: 'center', gap: 4, paddingTop: 10, paddingHorizontal: 2 },
  avatar: { width: 42, height: 42, borderRadius: 21, backgroundColor: skin.soft },
  initial: { color: skin.onSoft, fontSize: 16, fontWeight: '800' },
  name: { ...TEXT.caption, color: skin.text },
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
