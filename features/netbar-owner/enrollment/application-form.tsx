import Ionicons from '@expo/vector-icons/Ionicons';
import { Pressable, StyleSheet, View } from 'react-native';

import { PanelButton } from '@/features/home-netbar/panel-button';
import { panelStyles } from '@/features/home-netbar/panel-styles';
import { NetbarRegionOptions, formatNetbarRegion } from '@/features/home-netbar/regions';
import { Text } from '@/ui/text';
import { HOME_COLORS, TournamentColors } from '@/ui/tokens';

import { FieldError, FormButton, FormField, formStyles } from '../form-pieces';
import { OwnerCard } from '../panel';
import { NetbarPublicImages } from '../public-images';
import { NetbarTagEditor } from '../tag-editor';
import type { SheetProps } from './enrollment';
import { ADDRESS_LENGTH, NETBAR_MATERIALS } from './rules';

const FIELDS = [
  { key: 'subjectName', label: '主体名称', placeholder: '营业执照上的登记名称' },
  { key: 'creditCode', label: '统一社会信用代码', placeholder: '18位统一社会信用代码', autoCorrect: false },
  { key: 'name', label: '门店名称', placeholder: '对外展示的网吧名称' },
  { key: 'phone', label: '联系电话', placeholder: '手机号或座机', keyboardType: 'phone-pad' },
  { key: 'description', label: '网吧简介', placeholder: '环境、设备与服务', multiline: true },
] as const;

export function ApplicationForm({ state, enrollment }: SheetProps) {
  const { form, errors, isBusy, status } = state;
  const bind = (key: (typeof FIELDS)[number]['key'] | 'address_detail') => ({
    value: form[key],
    error: errors[key],
    editable: !isBusy,
    onChangeText: (text: string) => enrollment.edit({ [key]: text }),
  });

  return (
    <>
      <OwnerCard title="主体与门店资料">
        {FIELDS.map(({ key, ...field }) => (
          <FormField key={key} {...field} {...bind(key)} />
        ))}
        <RegionField state={state} enrollment={enrollment} />
        <FormField
          label="详细地址"
          placeholder="街道、门牌号、楼栋及楼层"
          maxLength={ADDRESS_LENGTH}
          {...bind('address_detail')}
        />
      </OwnerCard>

      <OwnerCard title="门店展示资料">
        <NetbarPublicImages
          required
          value={form}
          errors={errors}
          disabled={isBusy}
          onChoose={enrollment.choosePublicImage}
        />
        <NetbarTagEditor value={form.tags} error={errors.tags} disabled={isBusy} onChange={enrollment.changeTags} />
      </OwnerCard>

      <Materials state={state} enrollment={enrollment} />

      <PanelButton
        look="main"
        label={status?.application ? '重新提交申请' : '提交入驻申请'}
        disabled={isBusy}
        style={styles.send}
        onPress={enrollment.submit}
      />
    </>
  );
}

function RegionField({ state, enrollment }: SheetProps) {
  const { form, errors, regions, isBusy, isRegionOpen, isRegionLoading } = state;
  const chosen = formatNetbarRegion(form);
  return (
    <View style={formStyles.field}>
      <Text style={formStyles.label}>所在地区</Text>
      <Pressable
        accessibilityRole="button"
        aria-expanded={isRegionOpen}
        disabled={isBusy || isRegionLoading}
        style={[panelStyles.field, panelStyles.row]}
        onPress={enrollment.openRegion}
      >
        <Ionicons name="location-outline" size={17} color={HOME_COLORS.primary} />
        <Text style={[panelStyles.text, panelStyles.grow, !chosen && styles.placeholder]}>
          {chosen || (isRegionLoading ? '正在加载地区…' : '请选择省 / 市 / 区')}
        </Text>
        <Ionicons name={isRegionOpen ? 'chevron-up' : 'chevron-down'} size={17} color={HOME_COLORS.secondary} />
      </Pressable>
      {isRegionOpen && !isBusy && <NetbarRegionOptions regions={regions} value={form} onChange={enrollment.edit} />}
      <FieldError text={errors.region} />
    </View>
  );
}

function Materials({ state: { form, errors, isBusy }, enrollment }: SheetProps) {
  return (
    <OwnerCard title="主体资质与授权">
      <Text style={panelStyles.note}>支持 JPEG、PNG，每份不超过10MB。资质仅申请人和平台授权审核人员可查看。</Text>
      {NETBAR_MATERIALS.map((material) => {
        const { kind, label, field } = material;
        const id = form[field];
        return (
          <View key={kind} style={formStyles.field}>
            <Text style={formStyles.label}>{label}</Text>
            <View style={[formStyles.wrap, styles.spread]}>
              <FormButton
                icon="cloud-upload-outline"
                label={`${id ? '重新上传' : '上传'}${label}`}
                disabled={isBusy}
                onPress={() => enrollment.chooseMaterial(material)}
              />
              {!!id && (
                <PanelButton
                  look="link"
                  label="查看已上传材料"
                  disabled={isBusy}
                  onPress={() => enrollment.previewMaterial(id)}
                />
              )}
            </View>
            <FieldError text={errors[kind]} />
          </View>
        );
      })}
      <PanelButton look="link" label="打开授权书模板（可打印）" style={styles.left} onPress={enrollment.openTemplate} />
      <Text style={panelStyles.note}>
        {
          '授权书需包含主体及信用代码、门店及地址、负责人实名和 Talvo ID、授权事项、签署日期、主体签章。法定代表人本人申请同样需要授权书。授权不设期限；争议或负责人变更请联系平台客服。无需重复上传身份证。'
        }
      </Text>
      <Text style={panelStyles.note}>
        授权范围包括门店资料、电竞师、奖品审核、核销及经营数据管理，不默认包含提现权限。
      </Text>
    </OwnerCard>
  );
}

const styles = StyleSheet.create({
  placeholder: { color: TournamentColors.textSoft },
  spread: { justifyContent: 'space-between' },
  left: { alignSelf: 'flex-start' },
  send: { minHeight: 50, borderRadius: 25 },
});
