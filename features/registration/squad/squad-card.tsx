import Ionicons from '@expo/vector-icons/Ionicons';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';

import { Light } from '@/ui/kits';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import type { SquadRegistrationAttempt } from '../attempts/squad-attempts';
import { isRegistrationRosterReady } from '../fees';
import { look } from '../kit/look';
import type { SquadMember, SquadRegistration } from '../squad-records';
import { isQualificationCancelled, squadPaymentText, squadPreviousPaymentText } from '../squad-rules';
import { Avatar, StateBox } from './pieces';
import { SQUAD_STATUS_TAGS, isEditable, membersOn, squadNameOf } from './signup-state';
import { rosterHintOf } from './signup-texts';
import { SquadActions } from './squad-actions';
import type { SignupProps } from './use-squad-signup';

const { skin } = Light;

type SquadProps = SignupProps & { squad: SquadRegistration };

export function SquadCard({ teamSummary, ...card }: SquadProps & { teamSummary: ReactElement }) {
  const { squad, view, signup } = card;
  const pending = view.pendingFor(squad);
  const setback = setbackOf(squad);
  const status = isQualificationCancelled(squad) ? '参赛资格已取消' : SQUAD_STATUS_TAGS.get(squad.status);

  return (
    <Light.Card>
      {teamSummary}
      <View style={look.line} />
      <View style={look.row}>
        <View style={look.grow}>
          <Text style={look.muted}>参赛小队</Text>
          <Text style={[look.strong, styles.name]}>{squadNameOf(squad)}</Text>
        </View>
        <Light.Tag text={status ?? squad.status} tone={setback ? 'danger' : 'soft'} />
        <SquadActions {...card} />
      </View>
      {setback && <ReviewBlock {...setback} />}
      <MemberBlock {...card} />
      {squad.payment && !setback && <Text style={styles.payment}>{squadPaymentText(squad.payment)}</Text>}
      {pending && (
        <PendingBox
          view={view}
          signup={signup}
          attempt={pending}
          message="上次报名结果尚未确认，请先查询原请求，避免重复付款。"
        />
      )}
    </Light.Card>
  );
}

type PendingBoxProps = SignupProps & { attempt: SquadRegistrationAttempt; message: string };

export function PendingBox({ view, signup, attempt, message }: PendingBoxProps) {
  return (
    <StateBox
      message={message}
      actionLabel="确认原报名结果"
      isWorking={view.busyKey === `recover-${attempt.squad_id}`}
      onAction={() => signup.resumeRegistration(attempt)}
    />
  );
}

type Setback = { heading: string; reason: string; footer: string | null };

function setbackOf(squad: SquadRegistration): Setback | null {
  const { payment } = squad;
  if (isQualificationCancelled(squad)) {
    const reason = squad.qualification_reason || '请联系赛事运营确认原因';
    return { heading: '参赛资格已取消', reason, footer: payment && squadPaymentText(payment) };
  }
  if (squad.status !== 'rejected') return null;
  const reason = squad.review_reason || '请联系赛事运营确认驳回原因';
  return { heading: '报名未通过', reason, footer: payment && squadPreviousPaymentText(payment) };
}

function ReviewBlock({ heading, reason, footer }: Setback) {
  return (
    <View style={[look.rejected, styles.review]}>
      <View style={styles.reviewHead}>
        <Ionicons name="alert-circle" size={18} color={skin.danger} />
        <Text style={[look.strong, styles.warning]}>{heading}</Text>
      </View>
      <Text selectable style={styles.reason}>
        {reason}
      </Text>
      {!!footer && <Text style={look.muted}>{footer}</Text>}
    </View>
  );
}

function MemberBlock({ squad, view, signup }: SquadProps) {
  const { perPersonPricing, teamMembers } = view;
  const size = squad.team_size;
  const roster = view.rosterFor(squad);
  const isFrozen = !isEditable(squad) || !!view.pendingFor(squad);
  const members = membersOn(roster, (isFrozen && squad.members) || teamMembers);
  const isReady = isRegistrationRosterReady(members.length, size, view.selectedCategory?.signup_pricing_mode);
  const slots = Array.from({ length: perPersonPricing ? Math.max(size, members.length) : size }, (_, i) => members[i]);

  return (
    <>
      <View style={look.row}>
        <Text style={[look.strong, look.grow]}>
          {`参赛成员 (${members.length} 人${perPersonPricing ? `，至少 ${size} 人` : ` / ${size}`})`}
        </Text>
        {view.captain && view.signupOpen && !isFrozen && (
          <Light.Button
            isSmall
            label={members.length > 0 ? '修改成员' : '选择成员'}
            disabled={view.busy || view.loading}
            onPress={() => signup.openMemberPicker(squad)}
          />
        )}
      </View>
      <View style={styles.slots}>
        {slots.map((member, place) => (
          <Slot key={place} member={member} isContact={member?.user_id === roster.contact_user_id} />
        ))}
      </View>
      <Text style={look.muted}>{rosterHintOf(view, squad, isReady)}</Text>
    </>
  );
}

const SLOT = 48;

function Slot({ member, isContact }: { member?: SquadMember; isContact: boolean }) {
  return (
    <View style={styles.slot}>
      {member ? (
        <Avatar member={member} size={SLOT} />
      ) : (
        <View style={styles.empty}>
          <Ionicons name="add" size={20} color={skin.muted} />
        </View>
      )}
      {isContact && <Text style={styles.badge}>队长</Text>}
      <Text numberOfLines={1} style={[look.muted, styles.nickname]}>
        {member?.nickname || '待选择'}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  name: TEXT.heading,
  payment: { ...TEXT.small, color: skin.onSoft, fontWeight: '700' },
  review: { gap: 6, padding: 12, borderWidth: 1, borderRadius: 12 },
  warning: { color: skin.danger },
  reviewHead: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  reason: { ...TEXT.small, color: skin.text },
  slots: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 12 },
  slot: { width: '20%', alignItems: 'center', gap: 8 },
  empty: {
    width: SLOT,
    height: SLOT,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: skin.muted,
    borderRadius: SLOT / 2,
  },
  badge: {
    ...TEXT.tiny,
    position: 'absolute',
    top: SLOT - 10,
    overflow: 'hidden',
    paddingHorizontal: 6,
    borderRadius: 8,
    backgroundColor: skin.onSoft,
    color: '#FFFFFF',
    fontWeight: '700',
  },
  nickname: { maxWidth: '94%' },
});
