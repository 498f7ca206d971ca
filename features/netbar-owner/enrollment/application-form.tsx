/*
 * Lays out the application to be filled in: the text fields and region, the public pictures and
 * tags, then the private papers. It holds no values itself; they come from enrollment, and changes
 * go back through its methods. What it does hold is a map from error keys to the views on the
 * page, filled by refs, with which a refused submit scrolls to the first faulty part.
 */
import Ionicons from '@expo/vector-icons/Ionicons';
import { type RefObject, useRef } from 'react';
import { type ScrollViewInstance, StyleSheet, View, type ViewInstance } from 'react-native';

import { NetbarRegionOptions, formatNetbarRegion } from '@/features/home-netbar/regions';
import { netbarLotteryStyles as look } from '@/features/home-netbar/venue-look';
import { scrollToView } from '@/ui/page/scroll-to-view';
import { Press } from '@/ui/skinned/press';
import { Text } from '@/ui/text';

import { Form, formStyles } from '../form-pieces';
import { NetbarPublicImages } from '../public-images';
import { NetbarTagEditor } from '../tag-editor';
import { ADDRESS_LENGTH, type FieldErrors, NETBAR_MATERIALS } from './rules';
import type { Enrollment } from './use-enrollment';

/**
 * Each key is at once the name of a value in the form and of its error, so field() needs nothing
 * else to wire an input. as const keeps the keys literal, which the type of field() relies on.
 */
const FIELDS = [
  { key: 'subjectName', label: '主体名称', placeholder: '营业执照上的登记名称' },
  { key: 'creditCode', label: '统一社会信用代码', placeholder: '18位统一社会信用代码', autoCorrect: false },
  { key: 'name', label: '门店名称', placeholder: '对外展示的网吧名称' },
  { key: 'phone', label: '联系电话', placeholder: '手机号或座机', keyboardType: 'phone-pad' },
  { key: 'description', label: '网吧简介', placeholder: '环境、设备与服务', multiline: true },
] as const;

/** Sets the ref of the part of the form in which something may be wrong. */
type MarkPlace = (...keys: (keyof FieldErrors)[]) => (part: ViewInstance | null) => void;

type ApplicationFormProps = { enrollment: Enrollment; page: RefObject<ScrollViewInstance | null> };

export function ApplicationForm({ enrollment, page }: ApplicationFormProps) {
  const { form, errors, isBusy, status } = enrollment;
  /** In the order in which they stand, since a map keeps that. */
  const places = useRef(new Map<keyof FieldErrors, ViewInstance | null>());
  // Gives a new ref callback at each render, so React calls the old one with null and the new one
  // with the view. Setting a key that the map already has keeps its position, so the order of the
  // first mount survives.
  const placeOf: MarkPlace =
    (...keys) =>
    (part) => {
      // One view may stand for several keys: an error of cover_image or of avatar leads to the
      // same part.
      for (const key of keys) places.current.set(key, part);
    };

  // The button stands far below most fields, where everything in sight may look fine.
  async function submit() {
    const wrong = await enrollment.submit();
    // The map is searched in page order, not in that of the errors: with phone and tags both
    // wrong, phone is found, as it was mounted first.
    const first = [...places.current].find(([key]) => wrong[key]);
    if (first) scrollToView(page.current, first[1]);
  }

  // A plain function and not a component: a component defined in here would be a new type at each
  // render, so its input would be mounted anew and lose the focus while typing. rest is spread
  // first, so it can't override value or error.
  const field = (key: (typeof FIELDS)[number]['key'] | 'address_detail', rest: object) => (
    <View key={key} ref={placeOf(key)}>
      <Form.Field
        {...rest}
        value={form[key]}
        error={errors[key]}
        editable={!isBusy}
        onChangeText={(text) => enrollment.edit({ [key]: text })}
      />
    </View>
  );

  return (
    <>
      <Form.Card title="主体与门店资料">
        {FIELDS.map(({ key, ...rest }) => field(key, rest))}
        <View ref={placeOf('region')}>
          <RegionField enrollment={enrollment} />
        </View>
        {field('address_detail', {
          label: '详细地址',
          placeholder: '街道、门牌号、楼栋及楼层',
          maxLength: ADDRESS_LENGTH,
        })}
      </Form.Card>

      <Form.Card title="门店展示资料">
        <View ref={placeOf('cover_image', 'avatar')}>
          <NetbarPublicImages
            required
            value={form}
            errors={errors}
            disabled={isBusy}
            onChoose={enrollment.choosePublicImage}
          />
        </View>
        <View ref={placeOf('tags')}>
          <NetbarTagEditor value={form.tags} error={errors.tags} disabled={isBusy} onChange={enrollment.changeTags} />
        </View>
      </Form.Card>

      <Materials enrollment={enrollment} placeOf={placeOf} />

      <Form.Button label={status?.application ? '重新提交申请' : '提交入驻申请'} disabled={isBusy} onPress={submit} />
    </>
  );
}

function RegionField({ enrollment }: { enrollment: Enrollment }) {
  const { form, errors, regions, isBusy, isRegionOpen, isRegionLoading } = enrollment;
  const chosen = formatNetbarRegion(form);
  // The text falls from the chosen region to the loading notice to the prompt. The list is hidden
  // while busy even if isRegionOpen stays true, so a region can't be changed in it during a send.
  return (
    <Form.Field label="所在地区" error={errors.region}>
      <Press
        aria-expanded={isRegionOpen}
        disabled={isBusy || isRegionLoading}
        style={[look.row, styles.region, !!errors.region && styles.wrong]}
        onPress={enrollment.openRegion}
      >
        <Ionicons name="location-outline" size={17} color={Form.skin.onSoft} />
        <Text style={[look.text, look.grow, !chosen && styles.placeholder]}>
          {chosen || (isRegionLoading ? '正在加载地区…' : '请选择省 / 市 / 区')}
        </Text>
        <Ionicons name={isRegionOpen ? 'chevron-up' : 'chevron-down'} size={17} color={Form.skin.muted} />
      </Press>
      {isRegionOpen && !isBusy && <NetbarRegionOptions regions={regions} value={form} onChange={enrollment.edit} />}
    </Form.Field>
  );
}

function Materials({ enrollment, placeOf }: { enrollment: Enrollment; placeOf: MarkPlace }) {
  const { form, errors, isBusy } = enrollment;
  return (
    <Form.Card title="主体资质与授权">
      <Text style={look.note}>支持 JPEG、PNG，每份不超过10MB。资质仅申请人和平台授权审核人员可查看。</Text>
      {NETBAR_MATERIALS.map((material) => {
        // kind names the paper for its error and its place on the page, field the form entry that
        // holds the uploaded id.
        const { kind, label, field } = material;
        const id = form[field];
        // The id decides the wording of the button and whether the paper can be viewed. !!id
        // matters in React Native: a bare 0 would be rendered as text outside a Text and throw.
        return (
          <View key={kind} ref={placeOf(kind)} style={formStyles.field}>
            <Text style={look.label}>{label}</Text>
            <View style={look.heading}>
              <Form.Button
                isSmall
                look="soft"
                icon="cloud-upload-outline"
                label={`${id ? '重新上传' : '上传'}${label}`}
                disabled={isBusy}
                onPress={() => enrollment.chooseMaterial(material)}
              />
              {!!id && (
                <Form.Button
                  look="word"
                  label="查看已上传材料"
                  disabled={isBusy}
                  onPress={() => enrollment.previewMaterial(id)}
                />
              )}
            </View>
            <Form.ErrorLine text={errors[kind]} />
          </View>
        );
      })}
      <Form.Button look="word" label="打开授权书模板（可打印）" style={styles.left} onPress={enrollment.openTemplate} />
      <Text style={look.note}>
        {
          '授权书需包含主体及信用代码、门店及地址、负责人实名和 Talvo ID、授权事项、签署日期、主体签章。法定代表人本人申请同样需要授权书。授权不设期限；争议或负责人变更请联系平台客服。无需重复上传身份证。'
        }
      </Text>
      <Text style={look.note}>授权范围包括门店资料、电竞师、奖品审核、核销及经营数据管理，不默认包含提现权限。</Text>
    </Form.Card>
  );
}

const styles = StyleSheet.create({
  region: Form.fieldFrame,
  wrong: { borderColor: Form.skin.danger },
  placeholder: { color: Form.skin.muted },
  left: { alignSelf: 'flex-start' },
});
