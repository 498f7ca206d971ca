import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { PanelButton } from '@/features/home-netbar/panel-button';
import { panelStyles } from '@/features/home-netbar/panel-styles';
import { Pill } from '@/features/home-netbar/pill';
import type { NetbarEnrollmentStatus, NetbarOwnerVenue } from '@/features/home-netbar/records';
import { Text } from '@/ui/text';

import { FieldError, formStyles } from '../form-pieces';
import { OwnerCard } from '../panel';
import { NetbarPublicImages } from '../public-images';
import type { SheetProps } from './enrollment';
import { NETBAR_MATERIALS, type NetbarApplication } from './rules';

const HEADINGS = new Map([
  ['pending', '申请审核中'],
  ['rejected', '申请未通过'],
  ['approved', '入驻已通过'],
]);

export function PrincipalCard({
  applicant,
  state,
  enrollment,
}: SheetProps & { applicant: NonNullable<NetbarEnrollmentStatus['applicant']> }) {
  return (
    <OwnerCard title="负责人身份">
      <Text selectable style={panelStyles.text}>
        {`Talvo ID：${applicant.talvo_id || '—'}\u3000${applicant.masked_name}`}
      </Text>
      <Text style={panelStyles.note}>
        {applicant.verified
          ? '实名认证已通过，负责人姓名将由系统自动带入；请在授权书中填写与当前实名账号一致的姓名。'
          : '请先完成实名认证，再申请网吧入驻。'}
      </Text>
      {!applicant.verified && (
        <PanelButton look="main" label="前往实名认证" disabled={state.isBusy} onPress={enrollment.goVerification} />
      )}
    </OwnerCard>
  );
}

function NameAndAddress({ venue }: { venue: { venue_name: string; address: string } }) {
  return (
    <View>
      <Text style={panelStyles.name}>{venue.venue_name}</Text>
      <Text style={panelStyles.note}>{venue.address}</Text>
    </View>
  );
}

export function ApplicationCard({ application, state, enrollment }: SheetProps & { application: NetbarApplication }) {
  const { status, intro, tags, reject_reason } = application;
  return (
    <OwnerCard title={HEADINGS.get(status) ?? '请联系平台确认申请状态'}>
      <NameAndAddress venue={application} />
      <NetbarPublicImages readOnly value={application} />
      {!!intro && <Text style={panelStyles.text}>{intro}</Text>}
      {tags.length > 0 && (
        <View style={formStyles.wrap}>
          {tags.map((tag, index) => (
            <Pill key={index} tone="violet" text={tag} />
          ))}
        </View>
      )}

      {status === 'rejected' && <FieldError text={reject_reason || '请联系平台了解驳回原因'} />}
      {status === 'rejected' && state.status?.applicant?.verified && (
        <PanelButton look="main" label="修改资料后重新提交" disabled={state.isBusy} onPress={enrollment.correct} />
      )}
      {status === 'pending' && (
        <Text style={panelStyles.note}>平台正在审核主体与负责人资料，请通过本页刷新查看结果。</Text>
      )}

      <View style={styles.links}>
        {NETBAR_MATERIALS.map(({ label, sentAs }) => {
          const id = application[sentAs];
          return id ? (
            <PanelButton
              key={sentAs}
              look="link"
              label={`查看${label}`}
              disabled={state.isBusy}
              onPress={() => enrollment.previewMaterial(id)}
            />
          ) : null;
        })}
      </View>
    </OwnerCard>
  );
}

export function VenueCard({ venue, onEnter }: { venue: NetbarOwnerVenue; onEnter: () => void }) {
  return (
    <OwnerCard title="我的网吧">
      <NameAndAddress venue={venue} />
      <Text style={panelStyles.note}>负责人权限已由平台确认。</Text>
      <PanelButton look="main" label="进入网吧管理" onPress={onEnter} />
    </OwnerCard>
  );
}

export function PreviewCard({ source, onClose }: { source: string; onClose: () => void }) {
  return (
    <OwnerCard title="私有材料预览">
      <Image
        source={source}
        cachePolicy="none"
        contentFit="contain"
        accessibilityLabel="私有材料"
        style={styles.paper}
      />
      <PanelButton look="link" label="关闭材料预览" onPress={onClose} />
    </OwnerCard>
  );
}

const styles = StyleSheet.create({
  links: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24 },
  paper: { width: '100%', height: 340 },
});
