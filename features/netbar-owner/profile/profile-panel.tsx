/*
 * Lets the owner edit a venue's public profile and send it in for approval. The form starts from
 * the owner's record; typed changes go in through patch, and uploaded pictures put their address
 * in when they are ready. On submit the form goes through finishProfile, which may refuse it, and
 * then to the service. An upload, a running submission, a pending review or a venue that isn't
 * active locks the whole form.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { createDeeds } from '@/core/deeds';
import { preloadPicker } from '@/core/platform/pick-picture';
import { getNetbarEnrollmentStatus } from '@/features/home-netbar/api';
import { NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS, uploadPublicPicture } from '@/features/home-netbar/public-picture';
import type { NetbarOwnerVenue } from '@/features/home-netbar/records';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { tellEnd, tellFailure } from '@/shell/access/failures';
import { useUploads } from '@/ui/media/use-uploads';
import { toastFailure } from '@/ui/overlay/failure-toast';
import { toastEnd, useDeeds } from '@/ui/page/use-deeds';
import { Text } from '@/ui/text';
import { TEXT } from '@/ui/text-sizes';

import { submitNetbarProfile } from '../api';
import { Form, formStyles } from '../form-pieces';
import { type PublicImageKey, NetbarPublicImages } from '../public-images';
import { NetbarTagEditor } from '../tag-editor';
import { NETBAR_PROFILE_LIMITS } from '../venue-profile';
import { Album } from './album';
import { type NetbarProfileSubmission, finishProfile, isSentProfile, profileFormOf } from './rules';

/**
 * Each key is used to read and patch the form, so it must name a text field of the submission. `as
 * const` keeps keys and icon names as literals, which `form[key]` needs to type-check.
 */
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

/**
 * Belongs to the module because the editor doesn't last: it is replaced with each new record.
 */
const submissions = createDeeds<'submit'>(toastEnd);

type ProfileProps = { owner: NetbarOwnerVenue; onSaved: () => Promise<void> };

/** Each record that was read gets an editor of its own, and a picture on its way into the one before is dropped. */
export function NetbarOwnerProfileLive({ owner, onSaved }: ProfileProps) {
  const [shown, setShown] = useState({ owner, generation: 0 });
  // Compares objects, not contents, so a record that was read again counts as new even if nothing
  // in it differs. Setting state while rendering makes React render this component again before
  // its children: generation 0 becomes 1, the key changes, and the editor starts over from the new
  // owner.
  if (shown.owner !== owner) setShown({ owner, generation: shown.generation + 1 });
  return <ProfileEditor key={shown.generation} owner={owner} onSaved={onSaved} />;
}

function ProfileEditor({ owner, onSaved }: ProfileProps) {
  // Runs once for each editor. A later owner reaches the form only through the new key above.
  const [form, setForm] = useState(() => profileFormOf(owner));
  const [isUploading, upload] = useUploads(tellFailure);
  // Nothing is read again into what is on show: that would take what was typed.
  const [submitting, run] = useDeeds(null, submissions);
  useEffect(preloadPicker, []);

  const isBusy = isUploading || submitting !== null;
  const isUnderReview = owner.profile_status === 'pending';
  const isLocked = isBusy || isUnderReview || owner.status !== 'active';
  // Merges into the form as it is at that moment, so two changes made before the next render both
  // survive.
  const patch = (change: Partial<NetbarProfileSubmission>) => setForm((now) => ({ ...now, ...change }));

  const chooseImage = (kind: PublicImageKey | 'album') =>
    upload({
      options: NETBAR_PUBLIC_IMAGE_PICKER_OPTIONS,
      send: uploadPublicPicture,
      // An album picture is added at the end, while a cover or avatar replaces the one before:
      // album a with address b becomes a, b. It reads `now` because the form of the render that
      // began the upload may be out of date when the address arrives.
      take: (address) => setForm((now) => ({ ...now, [kind]: kind === 'album' ? [...now.album, address] : address })),
      done: '图片已上传',
      failed: '图片上传失败，请稍后重试',
    });

  // Expects a profile that finishProfile has passed. The same object is sent and later compared,
  // so the test asks about exactly what went out.
  async function send(profile: NetbarProfileSubmission) {
    const end = await run('submit', {
      send: () => submitNetbarProfile(profile),
      // Fetches the record afresh, as the `owner` at hand was read before the submission and can't
      // show whether it arrived.
      isDone: async () => isSentProfile((await getNetbarEnrollmentStatus()).owner, profile),
      done: () => '资料已提交审核，通过后公开',
      failed: '资料提交失败，请重试',
    });
    tellEnd(end);
    // Comes after the end was told. An end without isSeen doesn't call onSaved, even if the
    // submission is done.
    if (end?.isSeen && end.is === 'done') await onSaved();
  }

  // The catch is for finishProfile, which throws its refusal before anything is sent. `send` isn't
  // awaited here and tells of its own end.
  function submit() {
    try {
      void send(finishProfile(form));
    } catch (refusal) {
      toastFailure(refusal, '');
    }
  }

  return (
    <Form.Card style={styles.card}>
      <View style={styles.venue}>
        <Form.Heading text={owner.venue_name} />
        <Text style={look.text}>{owner.address}</Text>
        <Text style={look.note}>主体名称与地址变更请联系平台客服</Text>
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

      <Form.Heading text="基础信息" />
      {FIELDS.map(({ key, icon, label, ...field }) => (
        <View key={key} style={formStyles.field}>
          <View style={look.row}>
            <Ionicons name={icon} size={16} color={Form.skin.onSoft} />
            <Text style={look.label}>{label}</Text>
          </View>
          <Form.Field
            accessibilityLabel={label}
            {...field}
            value={form[key]}
            editable={!isLocked}
            onChangeText={(text) => patch({ [key]: text })}
          />
        </View>
      ))}

      <Form.Heading text="其他设置" />
      <Album
        value={form.album}
        disabled={isLocked}
        onAdd={() => chooseImage('album')}
        onChange={(album) => patch({ album })}
      />
      <NetbarTagEditor value={form.tags} disabled={isLocked} onChange={(tags) => patch({ tags })} />

      <Form.Button
        label={isUnderReview ? '等待平台审核' : '提交资料审核'}
        busy={isBusy && '处理中…'}
        disabled={isLocked}
        onPress={submit}
      />
      <Text style={look.note}>横版封面、门店方图、联系电话、营业时间、相册、简介与标签通过平台审核后公开。</Text>
    </Form.Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 16 },
  venue: { gap: 4 },
  banner: { ...TEXT.small, padding: 12, borderRadius: 12 },
  waiting: { backgroundColor: '#FFF5D6', color: '#9A5A09' },
  rejected: { backgroundColor: '#FFECEB', color: Form.skin.danger },
});
