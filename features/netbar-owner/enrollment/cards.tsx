/*
 * Shows what is already known of an enrollment: who applies, what was sent and how it stands, the
 * confirmed venue, and a private paper. The cards keep no state; they draw the records handed to
 * them, and their buttons call enrollment or a callback. A rejected application leads back to the
 * form from here, through enrollment.correct.
 */
import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { Pill } from '@/features/home-netbar/pill';
import type { NetbarEnrollmentStatus, NetbarOwnerVenue } from '@/features/home-netbar/records';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { Text } from '@/ui/text';

import { Form, formStyles } from '../form-pieces';
import { NetbarPublicImages } from '../public-images';
import { NETBAR_MATERIALS, type NetbarApplication } from './rules';
import type { Enrollment } from './use-enrollment';

type Part = { enrollment: Enrollment };

/**
 * A status outside this map still gets a card, with a heading that sends the applicant to the
 * platform.
 */
const HEADINGS = new Map([
  ['pending', '申请审核中'],
  ['rejected', '申请未通过'],
  ['approved', '入驻已通过'],
]);

/**
 * Without verified, mayApply refuses public pictures and a send, so the card offers the way to
 * verification instead.
 */
export function PrincipalCard({
  applicant,
  enrollment,
}: Part & { applicant: NonNullable<NetbarEnrollmentStatus['applicant']> }) {
  return (
    <Form.Card title="负责人身份">
      <Text selectable style={look.text}>
        {`Talvo ID：${applicant.talvo_id || '—'}\u3000${applicant.masked_name}`}
      </Text>
      <Text style={look.note}>
        {applicant.verified
          ? '实名认证已通过，负责人姓名将由系统自动带入；请在授权书中填写与当前实名账号一致的姓名。'
          : '请先完成实名认证，再申请网吧入驻。'}
      </Text>
      {!applicant.verified && (
        <Form.Button label="前往实名认证" disabled={enrollment.isBusy} onPress={enrollment.goVerification} />
      )}
    </Form.Card>
  );
}

/**
 * Takes just the two fields it shows, so an application and an owner's venue both fit.
 */
function NameAndAddress({ venue }: { venue: { venue_name: string; address: string } }) {
  return (
    <View>
      <Text style={look.label}>{venue.venue_name}</Text>
      <Text style={look.note}>{venue.address}</Text>
    </View>
  );
}

/**
 * The button for a correction needs a rejected status and a verified applicant, as mayApply does;
 * its press sets isCorrecting, the last condition there. Tags are keyed by index, so two equal
 * tags don't clash.
 */
export function ApplicationCard({ application, enrollment }: Part & { application: NetbarApplication }) {
  const { status, intro, tags, reject_reason } = application;
  return (
    <Form.Card title={HEADINGS.get(status) ?? '请联系平台确认申请状态'}>
      <NameAndAddress venue={application} />
      <NetbarPublicImages readOnly value={application} />
      {!!intro && <Text style={look.text}>{intro}</Text>}
      {tags.length > 0 && (
        <View style={formStyles.wrap}>
          {tags.map((tag, index) => (
            <Pill key={index} tone="violet" text={tag} />
          ))}
        </View>
      )}

      {status === 'rejected' && <Form.ErrorLine text={reject_reason || '请联系平台了解驳回原因'} />}
      {status === 'rejected' && enrollment.status?.applicant?.verified && (
        <Form.Button label="修改资料后重新提交" disabled={enrollment.isBusy} onPress={enrollment.correct} />
      )}
      {status === 'pending' && <Text style={look.note}>平台正在审核主体与负责人资料，请通过本页刷新查看结果。</Text>}

      <View style={styles.links}>
        {NETBAR_MATERIALS.map(({ label, sentAs }) => {
          // A sent application names its papers by sentAs, where the form uses field. A paper
          // without an id gets no button.
          const id = application[sentAs];
          return id ? (
            <Form.Button
              key={sentAs}
              look="word"
              label={`查看${label}`}
              disabled={enrollment.isBusy}
              onPress={() => enrollment.previewMaterial(id)}
            />
          ) : null;
        })}
      </View>
    </Form.Card>
  );
}

export function VenueCard({ venue, onEnter }: { venue: NetbarOwnerVenue; onEnter: () => void }) {
  return (
    <Form.Card title="我的网吧">
      <NameAndAddress venue={venue} />
      <Text style={look.note}>负责人权限已由平台确认。</Text>
      <Form.Button label="进入网吧管理" onPress={onEnter} />
    </Form.Card>
  );
}

/**
 * source is the paper as a data address. cachePolicy none keeps expo-image from caching the
 * private picture, and contain shows the whole page uncropped.
 */
export function PreviewCard({ source, onClose }: { source: string; onClose: () => void }) {
  return (
    <Form.Card title="私有材料预览">
      <Image
        source={source}
        cachePolicy="none"
        contentFit="contain"
        accessibilityLabel="私有材料"
        style={styles.paper}
      />
      <Form.Button look="word" label="关闭材料预览" onPress={onClose} />
    </Form.Card>
  );
}

const styles = StyleSheet.create({
  links: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24 },
  paper: { width: '100%', height: 340 },
});
