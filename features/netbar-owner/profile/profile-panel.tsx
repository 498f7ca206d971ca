import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { beginAccountSessionRead, isAccountSessionReadCurrent } from '@/core/account/guard';
import { preloadPicker } from '@/core/platform/pick-picture';
import { useAction } from '@/core/use-action';
import { submitNetbarProfile } from '@/features/home-netbar/api';
import { PanelButton } from '@/features/home-netbar/panel-button';
import { panelStyles } from '@/features/home-netbar/panel-styles';
import type { NetbarOwnerVenue } from '@/features/home-netbar/records';
import { NETBAR_PROFILE_LIMITS } from '@/features/home-netbar/venue-profile';
import { tellFailure } from '@/shell/access/failures';
import { showAppToast } from '@/ui/overlay/toast';
import { Text } from '@/ui/text';

import { FORM_ERROR_COLOR, FormField } from '../form-pieces';
import { OWNER_HUB, OwnerCard, OwnerHeading } from '../panel';
import { type PublicImageKey, NetbarPublicImages } from '../public-images';
import { choosePublicPicture } from '../public-picture';
import { NetbarTagEditor } from '../tag-editor';
import { Album } from './album';
import { type NetbarProfileSubmission, finishProfile, profileFormOf } from './rules';

const FIELDS = [
  {
    key: 'intro',
    icon: 'document-text-outline',
    label: '网吧简介',
    placeholder: '介绍门店环境、服务和特色',
    maxLength: NETBAR_PROFILE_LIMITS.introLength,
    multiline: true,
  },
  {
    key: 'contact_phone',
    icon: 'call-outline',
    label: '联系电话',
    placeholder: '请输入门店联系电话',
    maxLength: 40,
    keyboardType: 'phone-pad',
  },
  {
    key: 'business_hours',
    icon: 'time-outline',
    label: '营业时间',
    placeholder: '例如：周一至周日 09:00–24:00',
    maxLength: 100,
  },
] as const;

type ProfileProps = { owner: NetbarOwnerVenue; onSaved: () => Promise<void> };

/** Each record that was read gets an editor of its own: what still runs for the one before ends unheard. */
export function NetbarOwnerProfileLive({ owner, onSaved }: ProfileProps) {
  const [shown, setShown] = useState({ owner, generation: 0 });
  if (shown.owner !== owner) setShown({ owner, generation: shown.generation + 1 });
  return <ProfileEditor key={shown.generation} owner={owner} onSaved={onSaved} />;
}

function ProfileEditor({ owner, onSaved }: ProfileProps) {
  const [form, setForm] = useState(() => profileFormOf(owner));
  const [running, run] = useAction<'upload' | 'submit'>();
  useEffect(preloadPicker, []);

  const isUnderReview = owner.profile_status === 'pending';
  const isLocked = running !== null || isUnderReview || owner.status !== 'active';
  const patch = (change: Partial<NetbarProfileSubmission>) => setForm((now) => ({ ...now, ...change }));

  const attempt = (name: 'upload' | 'submit', fallback: string, work: (isCurrent: () => boolean) => Promise<void>) =>
    run(name, async (isHere) => {
      const ticket = beginAccountSessionRead();
      const isCurrent = () => isHere() && isAccountSessionReadCurrent(ticket);
      try {
        await work(isCurrent);
      } catch (error) {
        if (isCurrent()) tellFailure(error, fallback, OWNER_HUB);
      }
    });

  const chooseImage = (kind: PublicImageKey | 'album') =>
    attempt('upload', '图片上传失败，请稍后重试', async (isCurrent) => {
      const address = await choosePublicPicture(isCurrent);
      if (!address) return;
      setForm((now) => ({ ...now, [kind]: kind === 'album' ? [...now.album, address] : address }));
      showAppToast({ message: '图片已上传' });
    });

  const submit = () =>
    attempt('submit', '资料提交失败，请重试', async (isCurrent) => {
      await submitNetbarProfile(finishProfile(form));
      if (!isCurrent()) return;
      showAppToast({ message: '资料已提交审核，通过后公开' });
      await onSaved();
    });

  return (
    <OwnerCard style={styles.card}>
      <View style={styles.venue}>
        <OwnerHeading title={owner.venue_name} />
        <Text style={panelStyles.text}>{owner.address}</Text>
        <Text style={panelStyles.note}>主体名称与地址变更请联系平台客服</Text>
      </View>
      {isUnderReview && (
        <Text style={[styles.banner, styles.waiting]}>资料审核中，当前展示本次提交内容；通过前继续公开原资料。</Text>
      )}
      {owner.profile_status === 'rejected' && (
        <Text style={[styles.banner, styles.rejected]}>
          {`上次未通过：${owner.profile_reject_reason || '请调整后重新提交'}`}
        </Text>
      )}
      <NetbarPublicImages value={form} disabled={isLocked} onChoose={chooseImage} />

      <OwnerHeading title="基础信息" />
      {FIELDS.map(({ key, ...field }) => (
        <FormField
          key={key}
          {...field}
          value={form[key]}
          editable={!isLocked}
          onChangeText={(text) => patch({ [key]: text })}
        />
      ))}

      <OwnerHeading title="其他设置" />
      <Album
        value={form.album}
        disabled={isLocked}
        onAdd={() => chooseImage('album')}
        onChange={(album) => patch({ album })}
      />
      <NetbarTagEditor value={form.tags} disabled={isLocked} onChange={(tags) => patch({ tags })} />

      <PanelButton
        look="main"
        label={running ? '处理中…' : isUnderReview ? '等待平台审核' : '提交资料审核'}
        disabled={isLocked}
        onPress={submit}
      />
      <Text style={panelStyles.note}>横版封面、门店方图、联系电话、营业时间、相册、简介与标签通过平台审核后公开。</Text>
    </OwnerCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 16 },
  venue: { gap: 4 },
  banner: { padding: 12, borderRadius: 12, fontSize: 13, lineHeight: 19 },
  waiting: { backgroundColor: '#FFF5D6', color: '#A8620A' },
  rejected: { backgroundColor: '#FFECEB', color: FORM_ERROR_COLOR },
});
