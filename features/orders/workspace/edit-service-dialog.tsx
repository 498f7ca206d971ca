import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, ScrollView, StyleSheet, View } from 'react-native';

import { asText } from '@/core/api/readers';
import { errorText } from '@/core/errors';
import { pickFailureText, pickPicture, preloadPicker, releasePicked } from '@/core/platform/pick-picture';
import { useAction } from '@/core/use-action';
import { COMPANION_COLORS as COLORS } from '@/features/companions/colors';
import { AppTextInput } from '@/ui/controls/text-input';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import { Text } from '@/ui/text';

import { DIALOG_ACCENT, DIALOG_DANGER } from '../action-dialog';
import { updatePeipeiService, uploadGameCertificationAsset } from '../api';
import { filterPrice } from '../prices';
import { shared } from '../styles';
import { type ServiceDraft, findMissing } from './service-draft';

type EditServiceDialogProps = {
  draft: ServiceDraft;
  onClose: () => void;
  onSaved: () => void;
  /** The editor stays open beneath the notice, with all that was entered. */
  onFailed: (message: string) => void;
};

/** Mounted for one editing. */
export function EditServiceDialog({ draft, onClose, onSaved, onFailed }: EditServiceDialogProps) {
  const [intro, setIntro] = useState(draft.intro);
  const [prices, setPrices] = useState(draft.prices);
  const [pictures, setPictures] = useState<string[]>([]);
  const [error, setError] = useState('');
  const [running, run] = useAction<'upload' | 'submit'>();
  useEffect(preloadPicker, []);

  const setPrice = (place: number, typed: string) =>
    setPrices((rows) => rows.map((row, index) => (index === place ? { ...row, zhi: filterPrice(typed) } : row)));

  // Not busy while picking: a browser's file dialog may never answer.
  async function addPicture() {
    setError('');
    try {
      const [picked] = await pickPicture({ crop: true, quality: 0.82 });
      if (!picked) return;
      await run('upload', async (isHere) => {
        if (!isHere()) return;
        const address = await uploadGameCertificationAsset(picked);
        setPictures((held) => [...held, address].slice(0, draft.pictureLimit));
      }).finally(() => releasePicked(picked));
    } catch (failure) {
      setError(pickFailureText(failure, '图片上传失败', '当前安装包暂不支持相册上传，请更新到最新版本后重试'));
    }
  }

  function removePicture(place: number) {
    setPictures((held) => held.filter((_, index) => index !== place));
    setError('');
  }

  const submit = () =>
    run('submit', async (isHere) => {
      const missing = findMissing(prices, intro);
      setError(missing);
      if (missing) return;
      try {
        const { id, record } = draft;
        await updatePeipeiService({ ...record, id, images: pictures.join(','), moneyList: prices, dec: intro });
        if (isHere()) onSaved();
      } catch (failure) {
        onFailed(errorText(failure, '服务修改失败'));
      }
    });

  return (
    <AppConfirmDialog
      visible
      title={`修改${draft.title}服务`}
      icon="pencil-outline"
      iconBackgroundColor={DIALOG_ACCENT}
      confirmLabel="提交"
      isRunning={running === 'submit'}
      mayConfirm={!running}
      mayCancel={!running}
      onCancel={onClose}
      onConfirm={submit}
    >
      <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.scroll}>
        <View style={styles.form}>
          <Text style={styles.label}>介绍：</Text>
          <AppTextInput
            multiline
            value={intro}
            placeholder="请输入介绍"
            placeholderTextColor={COLORS.muted}
            style={[shared.box, shared.body, styles.intro]}
            onChangeText={setIntro}
          />
          {prices.map(({ body, zhi }, place) => (
            <View key={place} style={shared.row}>
              <Text numberOfLines={1} style={[styles.label, styles.unit]}>
                {body}
              </Text>
              <AppTextInput
                accessibilityLabel={body}
                keyboardType="decimal-pad"
                value={asText(zhi)}
                placeholder="填写价格"
                placeholderTextColor={COLORS.muted}
                style={[shared.box, shared.body, shared.wide]}
                onChangeText={(typed) => setPrice(place, typed)}
              />
            </View>
          ))}
          <View style={shared.row}>
            <Text style={styles.label}>图片：</Text>
            <Text style={shared.support}>最多{draft.pictureLimit}张</Text>
          </View>
          <View style={styles.pictures}>
            {pictures.map((address, place) => (
              <Thumbnail key={place} address={address} onRemove={() => removePicture(place)} />
            ))}
            {pictures.length < draft.pictureLimit && (
              <AddTile isUploading={running === 'upload'} disabled={!!running} onPress={addPicture} />
            )}
          </View>
          {!!error && (
            <Text accessibilityRole="alert" style={[shared.support, styles.error]}>
              {error}
            </Text>
          )}
          <Text style={shared.support}>修改后系统将重新审核，请谨慎修改。</Text>
        </View>
      </ScrollView>
    </AppConfirmDialog>
  );
}

const Thumbnail = ({ address, onRemove }: { address: string; onRemove: () => void }) => (
  <Pressable accessibilityRole="button" accessibilityLabel="移除图片" onPress={onRemove}>
    <Image accessibilityLabel="" source={address} contentFit="cover" style={styles.tile} />
    <View style={styles.remove}>
      <Ionicons name="close" size={12} color="#FFFFFF" />
    </View>
  </Pressable>
);

type AddTileProps = { isUploading: boolean; disabled: boolean; onPress: () => void };

const AddTile = ({ isUploading, disabled, onPress }: AddTileProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel="选择图片"
    aria-busy={isUploading}
    disabled={disabled}
    style={[styles.tile, styles.add]}
    onPress={onPress}
  >
    {isUploading ? (
      <ActivityIndicator color={COLORS.accent} />
    ) : (
      <Ionicons name="add" size={22} color={COLORS.accent} />
    )}
    <Text style={shared.support}>选择图片</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  scroll: { alignSelf: 'stretch', maxHeight: 430, marginTop: 14 },
  form: { gap: 10 },
  label: { color: COLORS.text, fontSize: 14, lineHeight: 20, fontWeight: '700' },
  unit: { width: 72 },
  error: { color: DIALOG_DANGER },
  intro: { height: 84, textAlignVertical: 'top' },
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tile: { width: 76, height: 76, borderRadius: 12 },
  add: { alignItems: 'center', justifyContent: 'center', backgroundColor: COLORS.accentWash },
  remove: {
    position: 'absolute',
    top: 4,
    right: 4,
    padding: 3,
    borderRadius: 9,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
});
