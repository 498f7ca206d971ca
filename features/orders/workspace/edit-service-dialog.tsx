import Ionicons from '@expo/vector-icons/Ionicons';
import { Image } from 'expo-image';
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { asText } from '@/core/api/readers';
import { pickFailureText, pickPicture, preloadPicker, releasePicked } from '@/core/platform/pick-picture';
import { useAction } from '@/core/use-action';
import { Dark } from '@/ui/kits';
import { AppConfirmDialog } from '@/ui/overlay/confirm-dialog';
import type { Opening } from '@/ui/overlay/use-opening';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { type ServiceEdit, uploadGameCertificationAsset } from '../api';
import { DIALOG_ACCENT } from '../kit/action-dialog';
import { filterPrice } from '../price-entries';
import { texts } from '../texts';
import { type ServiceDraft, findMissing } from './service-draft';

type EditServiceDialogProps = Opening<ServiceDraft> & { isSaving: boolean; onSave: (edit: ServiceEdit) => void };

/** Mounted for one editing. It stays open over a failure, with all that was entered. */
export function EditServiceDialog({ subject: draft, visible, isSaving, onSave, onClose }: EditServiceDialogProps) {
  const [intro, setIntro] = useState(draft.intro);
  const [prices, setPrices] = useState(draft.prices);
  const [pictures, setPictures] = useState<string[]>([]);
  const [error, setError] = useState('');
  const [uploading, run] = useAction();
  const isBusy = isSaving || uploading !== null;
  useEffect(preloadPicker, []);

  const setPrice = (place: number, typed: string) =>
    setPrices((rows) => rows.map((row, index) => (index === place ? { ...row, zhi: filterPrice(typed) } : row)));

  // Not busy while picking: a browser's file dialog may never answer.
  async function addPicture() {
    setError('');
    try {
      const [picked] = await pickPicture({ crop: true, quality: 0.82 });
      if (!picked) return;
      await run('upload', async () => {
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

  function submit() {
    const missing = findMissing(prices, intro);
    setError(missing);
    const { id, record } = draft;
    if (!missing) onSave({ ...record, id, images: pictures.join(','), moneyList: prices, dec: intro });
  }

  return (
    <AppConfirmDialog
      visible={visible}
      title={`修改${draft.title}服务`}
      icon="pencil-outline"
      iconBackgroundColor={DIALOG_ACCENT}
      confirmLabel="提交"
      isRunning={isSaving}
      mayConfirm={!isBusy}
      mayCancel={!isBusy}
      onCancel={onClose}
      onConfirm={submit}
    >
      <ScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.scroll}>
        <View style={styles.form}>
          <Dark.Field multiline label="介绍：" placeholder="请输入介绍" value={intro} onChangeText={setIntro} />
          {prices.map(({ body, zhi }, place) => (
            <View key={place} style={styles.price}>
              <Text numberOfLines={1} style={[texts.body, styles.unit]}>
                {body}
              </Text>
              <View style={styles.wide}>
                <Dark.Field
                  accessibilityLabel={body}
                  keyboardType="decimal-pad"
                  placeholder="填写价格"
                  value={asText(zhi)}
                  onChangeText={(typed) => setPrice(place, typed)}
                />
              </View>
            </View>
          ))}
          <Dark.Heading text="图片：" note={`最多${draft.pictureLimit}张`} />
          <View style={styles.pictures}>
            {pictures.map((address, place) => (
              <Thumbnail key={place} address={address} onRemove={() => removePicture(place)} />
            ))}
            {pictures.length < draft.pictureLimit && (
              <AddTile isUploading={uploading !== null} disabled={isBusy} onPress={addPicture} />
            )}
          </View>
          <Dark.ErrorLine text={error} />
          <Text style={texts.support}>修改后系统将重新审核，请谨慎修改。</Text>
        </View>
      </ScrollView>
    </AppConfirmDialog>
  );
}

const Thumbnail = ({ address, onRemove }: { address: string; onRemove: () => void }) => (
  <Press accessibilityLabel="移除图片" onPress={onRemove}>
    <Image accessibilityLabel="" source={address} contentFit="cover" style={styles.tile} />
    <View style={styles.remove}>
      <Ionicons name="close" size={12} color="#FFFFFF" />
    </View>
  </Press>
);

type AddTileProps = { isUploading: boolean; disabled: boolean; onPress: () => void };

const AddTile = ({ isUploading, disabled, onPress }: AddTileProps) => (
  <Press
    accessibilityLabel="选择图片"
    aria-busy={isUploading}
    disabled={disabled}
    style={[styles.tile, styles.add]}
    onPress={onPress}
  >
    {isUploading ? <Dark.Wait /> : <Ionicons name="add" size={22} color={Dark.skin.onSoft} />}
    <Text style={texts.support}>选择图片</Text>
  </Press>
);

const styles = StyleSheet.create({
  scroll: { alignSelf: 'stretch', maxHeight: 430, marginTop: 14 },
  form: { gap: 10 },
  price: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  unit: { width: 72 },
  wide: { flex: 1 },
  pictures: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  tile: { width: 76, height: 76, borderRadius: 12 },
  add: { alignItems: 'center', justifyContent: 'center', backgroundColor: Dark.skin.soft },
  remove: {
    position: 'absolute',
    top: 4,
    right: 4,
    padding: 3,
    borderRadius: 9,
    backgroundColor: 'rgba(0, 0, 0, 0.6)',
  },
});
